import { useSyncExternalStore } from 'react'
import { toApiDate, toApiDateTime } from './parse'

/** Looks often: on a device that slept, a timer until midnight would come hours late. */
function listen(onChange: () => void) {
  const timer = setInterval(onChange, 60_000)
  return () => clearInterval(timer)
}

/** Today in Amsterdam. What is left open past midnight is drawn anew. */
export const useToday = (): string => useSyncExternalStore(listen, () => toApiDate('Today'))

/** "yyyy-MM-dd HH:mm" in Amsterdam: what comes before it in a record's time is over. */
export const useThisMinute = (): string =>
  useSyncExternalStore(listen, () => toApiDateTime(new Date()).slice(0, 16))
