import { type PrimitiveAtom, useStore } from 'jotai'
import { useLayoutEffect } from 'react'
import { compact } from '@/core/util/lists'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { whenLaidOut } from '@/ui/layout/whenLaidOut'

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

/** Gives the position of which the pane will tell; none where it was there already. */
function scrollPane(pane: HTMLElement, side: Side, position: number): number | undefined {
  const before = pane[side]
  pane[side] = position
  return pane[side] === before ? undefined : pane[side]
}

/**
 * Two panes that take each other along one way: a finger or the focus may move either. What one tells of where the
 * other has put it doesn't go back, for by then that one has moved on.
 */
function linkPanes(source: HTMLElement, pane: HTMLElement, side: Side) {
  let ledTo: number | undefined
  let followedTo: number | undefined
  return {
    pane,
    follow() {
      const isAnswer = source[side] === ledTo
      ledTo = undefined
      if (!isAnswer) followedTo = scrollPane(pane, side, source[side])
    },
    lead() {
      const isAnswer = pane[side] === followedTo
      followedTo = undefined
      if (isAnswer) return
      ledTo = scrollPane(source, side, pane[side])
      // some have more room at their end
      if (pane[side] > source[side]) pane[side] = source[side]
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
    const callOff = whenLaidOut(source, follow)
    // before others draw what comes into view: positions are dear to read after that
    source.addEventListener('scroll', follow, { capture: true, passive: true })
    for (const { pane, lead } of links) pane.addEventListener('scroll', lead, { passive: true })
    return () => {
      callOff()
      source.removeEventListener('scroll', follow, { capture: true })
      for (const { pane, lead } of links) pane.removeEventListener('scroll', lead)
    }
  }, [source, horizontal, vertical, scrollPositionAtom, store])
}
