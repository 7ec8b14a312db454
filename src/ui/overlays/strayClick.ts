import { cannotHover } from '../layout/breakpoints'

/** What a click hits: a layer, or none for the page below, and the step that a wizard showed there ("data-step"). */
interface Place {
  layer: Element | null
  step?: string
}

/** The last click that stood on its own. */
let first: Place & { event?: MouseEvent } = { layer: null }

/** In milliseconds and pixels: within them nobody has read what has appeared under their finger. */
const [quick, near] = [300, 25]

/** Older browsers don't say what made a click. */
type Click = MouseEvent & { pointerType?: string }

function isSecondClick({ detail, timeStamp, clientX, clientY, pointerType }: Click): boolean {
  const { event } = first
  if (!event) return detail > 1
  // a disabled button makes no click, but the press on it counts: this may be the first that is heard there
  if (Math.hypot(clientX - event.clientX, clientY - event.clientY) >= near) return false
  // a mouse counts its clicks, a touch screen may take each tap of a double one for the first
  return detail > 1 || (timeStamp - event.timeStamp <= quick && cannotHover() && pointerType !== 'mouse')
}

function findPlace({ target }: MouseEvent): Place {
  if (!(target instanceof Element)) return { layer: null }
  return {
    layer: target.closest('#layers > *'),
    step: target.closest<HTMLElement>('[data-step]')?.dataset.step,
  }
}

/** Whoever knows the steps may click through them quickly. */
const isNextStep = ({ layer, step }: Place, { timeStamp }: MouseEvent): boolean =>
  layer === first.layer && step !== first.step && timeStamp - (first.event?.timeStamp ?? 0) > quick

/**
 * The second click of a double one lands on what the first has opened or laid bare: without this it would answer
 * a question that nobody has read, or send the form below a window that has just closed.
 */
export function dropStrayClick(event: Click): void {
  // those of keys, and of the app itself, have no count
  if (!event.detail) return
  const place = findPlace(event)
  if (!isSecondClick(event) || isNextStep(place, event)) first = { event, ...place }
  if (place.layer === first.layer && place.step === first.step) return
  event.preventDefault()
  event.stopPropagation()
}
