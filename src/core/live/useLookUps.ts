import { useEffect, useEffectEvent, useRef } from 'react'
import { readUnasked } from '../api/request'
import { useIsResting } from '../store/storeValue'

/** Milliseconds before the first read. */
const firstPause = 5000
/** Of each next one: a file that is never made mustn't have thousands of invoices read all day. */
const growth = 1.2

/**
 * Reads now and then while something is underway, and once more after it: what the platform tells of it may come
 * late, in another order or not at all. Where nobody looks, it waits until somebody does.
 */
export function useLookUps(read: () => unknown, isUnderway: boolean): void {
  const lookUp = useEffectEvent(read)
  const isResting = useIsResting()
  const isDue = useRef(false)
  useEffect(() => {
    isDue.current ||= isUnderway
    if (isResting || !isDue.current) return
    let pause = firstPause
    let timer = setTimeout(readAndPlan, pause)
    let isCurrent = true
    async function readAndPlan() {
      if (!document.hidden) {
        isDue.current = isUnderway
        // another read would take the place of one that is slow
        await readUnasked(() => lookUp())
        pause *= growth
      }
      if (isCurrent && isDue.current) timer = setTimeout(readAndPlan, pause)
    }
    return () => {
      isCurrent = false
      clearTimeout(timer)
    }
  }, [isUnderway, isResting])
}
