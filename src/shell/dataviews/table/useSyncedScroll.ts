import { type PrimitiveAtom, useStore } from 'jotai'
import { useLayoutEffect } from 'react'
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

/** Keeps other panes in step with one that the user scrolls, without drawing anything anew. */
export function useSyncedScroll(source: Pane, options: SyncedScrollOptions): void {
  const horizontal = useSteadyValue(options.horizontal ?? noPanes, hasSameMembers)
  const vertical = useSteadyValue(options.vertical ?? noPanes, hasSameMembers)
  const { scrollPositionAtom } = options
  const store = useStore()

  useLayoutEffect(() => {
    function follow() {
      const { scrollLeft: left, scrollTop: top } = source ?? { scrollLeft: 0, scrollTop: 0 }
      for (const pane of horizontal) if (pane) pane.scrollLeft = left
      for (const pane of vertical) if (pane) pane.scrollTop = top
      if (scrollPositionAtom) store.set(scrollPositionAtom, { left, top })
    }
    if (!source) return follow()
    const callOff = whenLaidOut(source, follow)
    // before others draw what comes into view: positions are dear to read after that
    source.addEventListener('scroll', follow, { capture: true, passive: true })
    return () => {
      callOff()
      source.removeEventListener('scroll', follow, { capture: true })
    }
  }, [source, horizontal, vertical, scrollPositionAtom, store])
}
