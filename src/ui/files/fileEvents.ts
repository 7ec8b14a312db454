/** A drop, a drag, or a change of a file input. */
interface FileEvent {
  dataTransfer?: DataTransfer | null
  target: EventTarget | null
}

const isFileInput = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLInputElement && target.files !== null

/** Whether an event is about files, and not about dragged text. */
export function eventHasFiles({ dataTransfer, target }: FileEvent): boolean {
  if (!dataTransfer) return isFileInput(target)
  return dataTransfer.types.includes('Files') || dataTransfer.types.includes('application/x-moz-file')
}

export function readEventFiles(event: FileEvent): File[] {
  if (!eventHasFiles(event)) return []
  const list = event.dataTransfer?.files ?? (isFileInput(event.target) ? event.target.files : null)
  return Array.from(list ?? [])
}

/** Keeps the browser, and what lies around the element, from acting on an event too. */
export function consume(event: Pick<Event, 'preventDefault' | 'stopPropagation'>): void {
  event.preventDefault()
  event.stopPropagation()
}

/** These browsers open a file picker only after the click has been handled. */
export const isOldMicrosoftBrowser = (userAgent = navigator.userAgent): boolean =>
  /MSIE|Trident\/|Edge\//.test(userAgent)
