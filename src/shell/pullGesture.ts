type PullEvent = TouchEvent | MouseEvent

interface Point {
  x: number
  y: number
}

interface PullHandlers {
  /** The way that the content has been pulled by now, in pixels; tells whether letting go would refresh. */
  onPull: (travel: number) => boolean
  /** Runs after letting go far enough; no other pull begins before it settles. */
  onRefresh: () => Promise<void>
  /** Everything goes back to its place. */
  onRest: () => void
}

/** Follows fingers and the mouse that pull an element down from its top. Gives the function that stops it. */
export function watchPull(content: HTMLElement, { onPull, onRefresh, onRest }: PullHandlers): () => void {
  let start: Point | null = null
  let hasDirection = false
  /** Once it was pulled far enough, going back a little doesn't take that back. */
  let isPending = false
  let isRefreshing = false

  function rest() {
    start = null
    isPending = false
    onRest()
  }

  function handleStart(event: PullEvent) {
    if (isRefreshing) return
    start = canPull(content, event) ? readPoint(event) : null
    hasDirection = false
  }

  function handleMove(event: PullEvent) {
    // something in the content moves along already, such as a list with a pull of its own
    if (event.defaultPrevented) start = null
    if (!start) return
    const point = readPoint(event)
    const [x, y] = [point.x - start.x, point.y - start.y]
    if (x === 0 && y === 0) return
    const isSideways = !hasDirection && Math.abs(x) > Math.abs(y)
    hasDirection = true
    if (y < 0 || isSideways) {
      start = null
      if (!isPending) rest()
      return
    }
    if (event.cancelable) event.preventDefault()
    if (onPull(y)) isPending = true
  }

  async function handleEnd() {
    if (isRefreshing || !(start || isPending)) return
    if (!isPending) return rest()
    start = null
    isRefreshing = true
    await onRefresh()
    isRefreshing = false
    rest()
  }

  const listeners = new AbortController()
  const { signal } = listeners
  content.addEventListener('touchstart', handleStart, { passive: true, signal })
  content.addEventListener('mousedown', handleStart, { signal })
  // not passive: it keeps the browser from scrolling along
  content.addEventListener('touchmove', handleMove, { passive: false, signal })
  content.addEventListener('mousemove', handleMove, { signal })
  content.addEventListener('touchend', handleEnd, { signal })
  content.addEventListener('touchcancel', () => isRefreshing || rest(), { signal })
  window.addEventListener('mouseup', handleEnd, { signal })
  document.body.addEventListener('mouseleave', handleEnd, { signal })
  return () => {
    listeners.abort()
    rest()
  }
}

function readPoint(event: PullEvent): Point {
  const { pageX, pageY } = ('touches' in event ? event.touches[0] : event) ?? { pageX: 0, pageY: 0 }
  return { x: pageX, y: pageY }
}

/** Pulling is for the top of the content, and for what has no other use for the same movement. */
function canPull(content: HTMLElement, event: PullEvent): boolean {
  const { target } = event
  if (!(target instanceof Element)) return false
  const isOther =
    'touches' in event ? event.touches.length > 1 : event.button !== 0 || Boolean(target.closest(textFields))
  return (
    !isOther &&
    !handlesTouches(target, content) &&
    !pullToRefreshScrollable(target, 'up') &&
    content.getBoundingClientRect().top >= 0
  )
}

/** In these a mouse selects text. */
const textFields = 'input, textarea, [contenteditable]'

/** Maps, sliders and whatever else can be dragged keep the browser's own gestures off. */
function handlesTouches(element: Element | null, within: Element): boolean {
  if (!element || element === within) return false
  return getComputedStyle(element).touchAction === 'none' || handlesTouches(element.parentElement, within)
}

/** Whether an element or something around it can still scroll in a direction. */
function pullToRefreshScrollable(element: Element | null, direction: 'up' | 'down'): boolean {
  if (direction !== 'up' && direction !== 'down') throw new Error('unsupported direction')
  if (!element) return false
  return canScroll(element, direction) || pullToRefreshScrollable(element.parentElement, direction)
}

function canScroll(element: Element, direction: 'up' | 'down'): boolean {
  const { overflowY } = getComputedStyle(element)
  const isScroller =
    ['scroll', 'auto'].includes(overflowY) ||
    (overflowY === 'visible' && element === document.scrollingElement)
  const { scrollTop, clientHeight, scrollHeight } = element
  return isScroller && (direction === 'up' ? scrollTop > 0 : scrollTop + clientHeight < scrollHeight)
}
