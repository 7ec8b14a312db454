import { useCallback, useMemo } from 'react'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useQueryParam } from '@/core/query/useQueryParam'

/** The day around which a board shows, kept in the address. Today goes on with the days, also when it was chosen. */
export function useShownDate(): [date: Date, show: (date: Date) => void] {
  const todayKey = useToday()
  const today = useMemo(() => parseDate(todayKey), [todayKey])
  const [date, setDate] = useQueryParam({ name: 'datum', castAs: 'Date' })
  const show = useCallback(
    (next: Date) => setDate(toApiDate(next) === todayKey ? undefined : next),
    [setDate, todayKey],
  )
  return [date ?? today, show]
}
