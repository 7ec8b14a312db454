import { type RefObject, useEffect } from 'react'
import { useHistory } from '@/core/router/context'
import { type RouterLocation, toHref } from '@/core/router/location'
import { getTrail, type ScrollPositions } from './trail'

/** How long a page gets to grow to the height at which it was left, in milliseconds. */
const patience = 3000

const userActions = ['wheel', 'touchstart', 'pointerdown', 'keydown'] as const

/** The place of an element in the tree, which is the same when the same page is drawn again. */
function describePlace(element: Element, container: Element): string {
  const steps: number[] = []
  for (let each = element; each !== container && each.parentElement; each = each.parentElement) {
    steps.unshift([...each.parentElement.children].indexOf(each))
  }
  return steps.join('/')
}

const findPlace = (place: string, container: Element): Element | undefined =>
  place.split('/').reduce<Element | undefined>((element, step) => element?.children[Number(step)], container)

/** Scrolls back as soon as the content is there, unless the user gets ahead. Returns what stops it. */
function restore(positions: ScrollPositions, container: Element): () => void {
  const waiting = new Map(positions)
  const start = performance.now()
  let frame = requestAnimationFrame(tryAgain)

  function tryAgain() {
    for (const [place, top] of waiting) {
      const element = findPlace(place, container)
      if (!element || element.scrollHeight - element.clientHeight < top) continue
      element.scrollTop = top
      waiting.delete(place)
    }
    if (waiting.size && performance.now() - start < patience) frame = requestAnimationFrame(tryAgain)
    else stop()
  }
  function stop() {
    cancelAnimationFrame(frame)
    for (const action of userActions) window.removeEventListener(action, stop, true)
  }
  for (const action of userActions) window.addEventListener(action, stop, true)
  return stop
}

/** Remembers how far everything in the container is scrolled, and scrolls back there on the way back. */
export function useScrollMemory(
  container: RefObject<HTMLElement | null>,
  { pathname, search }: RouterLocation,
): void {
  const history = useHistory()
  // the fragment only tells what is selected
  const href = toHref({ pathname, search })
  useEffect(() => {
    const element = container.current
    if (!element) return
    const { arrival, scrollPositions } = getTrail(history)
    const before = arrival === 'pop' ? scrollPositions.get(href) : undefined
    const positions: ScrollPositions = new Map()
    scrollPositions.set(href, positions)

    function handleScroll({ target }: Event) {
      if (element && target instanceof Element)
        positions.set(describePlace(target, element), target.scrollTop)
    }
    element.addEventListener('scroll', handleScroll, { capture: true, passive: true })
    const stopRestoring = before?.size ? restore(before, element) : undefined
    return () => {
      element.removeEventListener('scroll', handleScroll, { capture: true })
      stopRestoring?.()
    }
  }, [container, history, href])
}
