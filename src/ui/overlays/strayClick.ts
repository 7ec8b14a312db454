import { cannotHover } from '../layout/breakpoints'

/** The last click that stood on its own, and what it hit: a layer, or none for the page below. */
let first: { event?: MouseEvent; layer: Element | null } = { layer: null }

/** In milliseconds and pixels: within them nobody has read what has appeared under their finger. */
const [quick, near] = [300, 25]

/** A touch screen may count each tap of a double one as the first. */
function isSecondTap({ detail, timeStamp, clientX, clientY }: MouseEvent): boolean {
  const { event } = first
  // keys make clicks without a count
  if (!event?.detail || !detail || timeStamp - event.timeStamp > quick) return false
  return Math.hypot(clientX - event.clientX, clientY - event.clientY) < near && cannotHover()
}

/**
 * The second click of a double one lands on what the first has opened or laid bare: without this it would answer
 * a question that nobody has read, or send the form below a window that has just closed.
 */
export function dropStrayClick(event: MouseEvent): void {
  const layer = event.target instanceof Element ? event.target.closest('#layers > *') : null
  if (event.detail < 2 && !isSecondTap(event)) first = { event, layer }
  if (layer === first.layer) return
  event.preventDefault()
  event.stopPropagation()
}
