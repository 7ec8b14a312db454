import { type QueryKey, useQueryClient } from '@tanstack/react-query'
import { type Atom, atom } from 'jotai'
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react'
import { useIsActionRunning } from '@/core/actions/vanishingRecords'
import { readUnasked } from '@/core/api/request'
import { toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useLookUps } from '@/core/live/useLookUps'
import { useSyncContext } from '@/core/store/context'
import { useStoreValue } from '@/core/store/storeValue'
import { isObject } from '@/core/util/isObject'
import { compact } from '@/core/util/lists'
import { isBatchUnderway, isFileUnderway } from '@/domain/finance/underway'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { useIsOnScreen } from './useIsOnScreen'
import { readEvery } from './useLatestRecord'

/** Milliseconds from one read to the next, however often the store changes. */
const restTime = 3000
/** From one look to the next at older work that a screen only shows. */
const lookEvery = 60_000
/** After failures it grows until here. */
const longestRest = 60_000

interface ReadAfterChanges<Answer> {
  /** As `useQuery` has it. */
  read: { queryKey: QueryKey; queryFn: () => Promise<Answer> }
  /** What the answer shows, by the names that the store has for it. */
  resources: readonly string[]
  /** There is nothing to read, or it is being read already. */
  isPaused: boolean
  /** What else makes the answer old when it becomes another value: time passes without a change in the store. */
  moment?: unknown
  /** In milliseconds: until then the answer does, whatever changes. */
  notBefore?: number
  /** A form starts from the answer: older work, of which nobody tells, is looked up more often. */
  isEdited?: boolean
}

/** What the answer was read for. */
interface SeenState {
  key: string
  records?: readonly unknown[]
  moment?: unknown
  today: string
}

function listRecords(answer: unknown) {
  const records = isObject(answer) && 'records' in answer ? answer.records : answer
  return Array.isArray(records) ? records : []
}

/** Whether an answer shows shifts of before a day, or what was declared for them. */
const showsWorkBefore = (answer: unknown, firstDate: string): boolean =>
  listRecords(answer).some(({ date, shift }) => (date ?? shift?.date) < firstDate)

/** Whether the platform is still working on something that an answer shows. */
const showsUnderway = (answer: unknown): boolean =>
  listRecords(answer).some((record) => isBatchUnderway(record) || isFileUnderway(record))

/**
 * Reads a cached answer again once a sync has changed what it shows, and on each new day; of what isn't synced, when
 * it is back on screen, and older work and what is still being made now and then while it shows. Nobody notices but
 * by what is new: nothing spins, and a read that fails is tried again later. While it isn't on screen it waits.
 */
export function useReadAfterChanges<Answer>({
  read,
  resources,
  isPaused,
  moment,
  notBefore = 0,
  isEdited = false,
}: ReadAfterChanges<Answer>): void {
  const cache = useQueryClient()
  const isOnScreen = useIsOnScreen()
  const records = useStoredRecords(resources)
  const key = JSON.stringify(read.queryKey)
  // filters may say "today"
  const today = useToday()
  // another read is new by itself
  const [seen, setSeen] = useState<SeenState>({ key, records, moment, today })
  if (seen.key !== key) setSeen({ key, records, moment, today })
  const state = cache.getQueryState(read.queryKey)
  const firstDate = toApiDate(useShiftSyncCutoffDate())
  const shown = state?.data
  const showsOlderWork = useMemo(() => showsWorkBefore(shown, firstDate), [shown, firstDate])
  // nobody tells of what the store doesn't hold: it may be old when the page comes back
  const isToldOfAll = records.length === resources.length && !showsOlderWork
  if (!isOnScreen && !isToldOfAll && seen.records) setSeen({ key, records: undefined, moment, today })
  const [isReading, setIsReading] = useState(false)
  /** One that fails at once may begin and end between two drawings. */
  const [readCount, setReadCount] = useState(0)
  const rest = useRef({ length: restTime, end: 0 })
  // what the form's own save takes from its list would seem to have gone by itself
  const isSaving = useIsActionRunning(isEdited)
  const isOvertaken = useRef(false)
  useEffect(() => {
    if (isSaving) isOvertaken.current = true
  }, [isSaving])

  const readAgain = useEffectEvent(async () => {
    const findReadTime = () => cache.getQueryState(read.queryKey)?.dataUpdatedAt
    setIsReading(true)
    isOvertaken.current = false
    try {
      const readAt = findReadTime()
      const answer = await readUnasked(read.queryFn)
      // what was read meanwhile is newer: whether it has all changes, the next read tells
      if (findReadTime() === readAt && !isOvertaken.current) {
        // nothing is kept any more for a user who has signed out
        cache.setQueryData<Answer>(read.queryKey, (earlier) => earlier && answer)
        setSeen((current) => (current.key === key ? { key, records, moment, today } : current))
      }
      rest.current.length = restTime
    } catch {
      rest.current.length = Math.min(rest.current.length * 2, longestRest)
    }
    // not by the device's clock, which may be set back
    rest.current.end = performance.now() + rest.current.length
    setReadCount((count) => count + 1)
    setIsReading(false)
  })

  const isBusy = isReading || isPaused || isSaving
  const isUnderway = useMemo(() => showsUnderway(shown), [shown])
  useLookUps(() => (isBusy ? undefined : readAgain()), isUnderway)

  // what was saved just before may be missing from the answer that stays
  const hasFailed = state?.status === 'error' && state.data !== undefined
  const isOld = hasFailed || seen.records !== records || seen.moment !== moment || seen.today !== today
  const isDue = (isOld || showsOlderWork) && isOnScreen && !isBusy
  // biome-ignore lint/correctness/useExhaustiveDependencies: after each read the next one is planned
  useEffect(() => {
    if (!isDue) return
    const restLeft = rest.current.end - performance.now()
    const wait = Math.max(restLeft, notBefore - Date.now(), isOld ? 0 : isEdited ? readEvery : lookEvery)
    const timer = setTimeout(() => readAgain(), wait)
    return () => clearTimeout(timer)
  }, [isDue, isOld, readCount])
}

/** What the store holds of some resources: another list after each change. */
function useStoredRecords(names: readonly string[]): readonly unknown[] {
  const resources = useSyncContext()?.resources
  // biome-ignore lint/correctness/useExhaustiveDependencies: the names may be a new list at every render
  const recordsAtom = useMemo(() => {
    const wanted = compact(Object.values(resources ?? {})).filter(({ name }) => names.includes(name))
    const stored = wanted.map(({ state }): Atom<unknown> => state.allById)
    return atom((get) => stored.map((each) => get(each)))
  }, [resources, names.join()])
  return useStoreValue(recordsAtom)
}
