import { cannotHover } from '../layout/breakpoints'

/** The last click that stood on its own, and what it hit: a layer, or none for the page below. */
let first: { event?: MouseEvent; layer: Element | null } = { layer: null }

/** In milliseconds and pixels: within them nobody has read what has appeared under their finger. */
const [quick, near] = [300, 25]

function isSecondClick({ detail, timeStamp, clientX, clientY }: MouseEvent): boolean {
  const { event } = first
  if (!event) return detail > 1
  // a disabled button makes no click, but the press on it counts: this may be the first that is heard there
  if (Math.hypot(clientX - event.clientX, clientY - event.clientY) >= near) return false
  // a touch screen may count each tap of a double one as the first
  return detail > 1 || (timeStamp - event.timeStamp <= quick && cannotHover())
}

/**
 * The second click of a double one lands on what the first has opened or laid bare: without this it would answer
 * a question that nobody has read, or send the form below a window that has just closed.
 */
export function dropStrayClick(event: MouseEvent): void {
  // those of keys, and of the app itself, have no count
  if (!event.detail) return
  const layer = event.target instanceof Element ? event.target.closest('#layers > *') : null
  if (!isSecondClick(event)) first = { event, layer }
  if (layer === first.layer) return
  event.preventDefault()
  event.stopPropagation()
}
