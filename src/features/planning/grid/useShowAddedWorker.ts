import { useEffectEvent, useLayoutEffect, useRef } from 'react'
import { usePlanning } from '../board/planningContext'
import { getDistance } from './useGridKeys'

/** Brings who has just been added by hand into view: the order may put them far down. */
export function useShowAddedWorker(scroller: HTMLElement | null): void {
  const { workers, manuallyAddedWorkerIds: addedIds, sections } = usePlanning()
  const lastCount = useRef(addedIds.length)

  const showLast = useEffectEvent(() => {
    const row = workers.findIndex(({ id }) => id === addedIds.at(-1))
    if (!scroller || row < 0) return
    const { rowHeight } = sections.workers
    scroller.scrollBy(0, getDistance(row * rowHeight, rowHeight, scroller.scrollTop, scroller.clientHeight))
  })
  useLayoutEffect(() => {
    if (addedIds.length > lastCount.current) showLast()
    lastCount.current = addedIds.length
  }, [addedIds])
}
