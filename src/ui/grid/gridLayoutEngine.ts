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

/**
 * On paper a card grows where the edge of a sheet moves its rows on. The next one gives way, as cards at a place of
 * their own wouldn't; those whose widths were each rounded up fit beside each other.
 */
const floating = { position: 'static', transform: 'none', marginRight: '-1px' }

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
  let isOnPaper = false

  function layOut() {
    isWaiting = false
    if (isOnPaper) return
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
      const left = container.getBoundingClientRect().left
      const onScreen = cards.map((card) => ({
        card,
        width: card.offsetWidth,
        isBeside: card.getBoundingClientRect().left > left + card.offsetWidth / 10,
        css: card.style.cssText,
      }))
      isOnPaper = true
      Object.assign(container.style, {
        width: `${container.offsetWidth}px`,
        height: 'auto',
        display: 'flow-root',
      })
      for (const { card, width, isBeside } of onScreen) {
        const float = isBeside ? 'right' : 'left'
        Object.assign(card.style, { ...floating, float, width: `${width}px` })
      }
      return () => {
        container.style.cssText = ''
        for (const { card, css } of onScreen) card.style.cssText = css
        isOnPaper = false
        // nothing moves back
        wasHidden = true
        layOut()
      }
    },
    destroy: () => observer.disconnect(),
  }
}
