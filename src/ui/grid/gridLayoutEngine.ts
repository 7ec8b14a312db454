import { packCards } from './packCards'

/** Places the cards of one container, and moves them when a card or the container changes size. */
export interface GridLayoutEngine {
  /** Adds a card at a position in the order; without one at its end. */
  add: (element: HTMLElement, index?: number) => void
  remove: (element: HTMLElement) => void
  /** Keeps the columns of the window, as paper is narrower; gives the way back. */
  layOutOnPaper: () => () => void
  destroy: () => void
}

const movement = { duration: 150, easing: 'cubic-bezier(0.215, 0.61, 0.355, 1)' }

function moveCard(element: HTMLElement, x: number, y: number, isAnimated: boolean) {
  const transform = `translate(${x}px, ${y}px)`
  if (element.style.transform === transform) return
  const from = isAnimated && getComputedStyle(element).transform
  element.style.transform = transform
  if (from) element.animate([{ transform: from }, { transform }], movement)
}

export function createGridLayoutEngine(container: HTMLElement): GridLayoutEngine {
  const cards: HTMLElement[] = []
  const placed = new WeakSet<HTMLElement>()
  const movesLess = window.matchMedia('(prefers-reduced-motion: reduce)')
  let isWaiting = false
  let wasHidden = true

  function layOut() {
    isWaiting = false
    const gridWidth = container.clientWidth
    // in a hidden tab nothing has a size: the cards fall into place when it shows
    if (!gridWidth) {
      wasHidden = true
      return
    }
    const sizes = cards.map(({ offsetWidth, offsetHeight }) => ({ width: offsetWidth, height: offsetHeight }))
    const { places, height } = packCards(sizes, gridWidth)
    cards.forEach((card, index) => {
      const { x, y } = places[index]!
      moveCard(card, x, y, placed.has(card) && !wasHidden && !movesLess.matches)
      placed.add(card)
    })
    container.style.height = `${height}px`
    wasHidden = false
  }

  /** Once for all cards that come or go together, and before they are painted. */
  function layOutSoon() {
    if (isWaiting) return
    isWaiting = true
    queueMicrotask(layOut)
  }

  const observer = new ResizeObserver(layOut)
  observer.observe(container)

  return {
    add(element, index = cards.length) {
      cards.splice(index, 0, element)
      observer.observe(element)
      layOutSoon()
    },
    remove(element) {
      const index = cards.indexOf(element)
      if (index < 0) return
      cards.splice(index, 1)
      observer.unobserve(element)
      layOutSoon()
    },
    layOutOnPaper() {
      // nothing moves there
      wasHidden = true
      layOut()
      const elements = [container, ...cards]
      const widths = elements.map(({ offsetWidth }) => offsetWidth)
      elements.forEach((element, index) => {
        element.style.width = `${widths[index]}px`
      })
      return () => {
        for (const element of elements) element.style.width = ''
      }
    },
    destroy: () => observer.disconnect(),
  }
}
