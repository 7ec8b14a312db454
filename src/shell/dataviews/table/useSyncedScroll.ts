import { type PrimitiveAtom, useStore } from 'jotai'
import { useLayoutEffect } from 'react'
import { compact } from '@/core/util/lists'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'

type Pane = HTMLElement | null

export interface ScrollPosition {
  left: number
  top: number
}

interface SyncedScrollOptions {
  /** Follow the source sideways. */
  horizontal?: readonly Pane[]
  /** Follow the source up and down. */
  vertical?: readonly Pane[]
  /** Gets every position of the source. */
  scrollPositionAtom?: PrimitiveAtom<ScrollPosition>
}

const noPanes: readonly Pane[] = []

type Side = 'scrollLeft' | 'scrollTop'

/**
 * Two panes that take each other along one way: a finger or the focus may move either. A pane that tells of a scroll
 * but is where it was known to be only answers, or went the other way: by then the other pane may have moved on.
 */
function linkPanes(source: HTMLElement, pane: HTMLElement, side: Side) {
  let known = { source: Number.NaN, pane: Number.NaN }
  return {
    pane,
    follow() {
      const position = source[side]
      // a pane that had too little room before gets there now
      if (known.source === position && known.pane === position) return
      pane[side] = position
      known = { source: position, pane: pane[side] }
    },
    lead() {
      if (pane[side] === known.pane) return
      source[side] = pane[side]
      // some have more room at their end
      if (pane[side] > source[side]) pane[side] = source[side]
      known = { source: source[side], pane: pane[side] }
    },
  }
}

/** Keeps panes in step with the one that holds most, whichever the user scrolls, without drawing anything anew. */
export function useSyncedScroll(source: Pane, options: SyncedScrollOptions): void {
  const horizontal = useSteadyValue(options.horizontal ?? noPanes, hasSameMembers)
  const vertical = useSteadyValue(options.vertical ?? noPanes, hasSameMembers)
  const { scrollPositionAtom } = options
  const store = useStore()

  useLayoutEffect(() => {
    if (!source) {
      if (scrollPositionAtom) store.set(scrollPositionAtom, { left: 0, top: 0 })
      return
    }
    const links = [
      ...compact(horizontal).map((pane) => linkPanes(source, pane, 'scrollLeft')),
      ...compact(vertical).map((pane) => linkPanes(source, pane, 'scrollTop')),
    ]
    function follow() {
      const { scrollLeft: left, scrollTop: top } = source!
      for (const link of links) link.follow()
      if (scrollPositionAtom) store.set(scrollPositionAtom, { left, top })
    }
    function handleSize() {
      // they lose as much room as the source does to its scrollbar, so that all end at the same row
      const scrollbar = source!.offsetHeight - source!.clientHeight
      for (const pane of compact(vertical)) pane.style.borderBottom = `${scrollbar}px solid transparent`
      // some browsers show at its top what was hidden, and don't tell of it
      follow()
    }
    const observer = globalThis.ResizeObserver && new ResizeObserver(handleSize)
    if (observer) observer.observe(source)
    else handleSize()
    // before others draw what comes into view: positions are dear to read after that
    source.addEventListener('scroll', follow, { capture: true, passive: true })
    for (const { pane, lead } of links) pane.addEventListener('scroll', lead, { passive: true })
    return () => {
      observer?.disconnect()
      source.removeEventListener('scroll', follow, { capture: true })
      for (const { pane, lead } of links) pane.removeEventListener('scroll', lead)
    }
  }, [source, horizontal, vertical, scrollPositionAtom, store])
}
