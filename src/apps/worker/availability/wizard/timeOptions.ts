import { sortBy, uniqBy } from 'es-toolkit'
import type { ShiftType } from '@/domain/records/rates'
import type { ApiTime } from '@/domain/records/values'
import type { AnsweredTimes } from './answers'

export interface TimeOption {
  /** "HH:mm", followed by "+1" for a time on the next day. */
  value: string
  label: string
}

const onNextDay = '+1'

const toValue = (time: ApiTime, isNextDay: boolean) => `${time}${isNextDay ? onNextDay : ''}`

/** The end of an answer among the options: one that isn't after the start is on the next day. */
export function toEndValue({ start_time, end_time, end_time_is_next_day }: AnsweredTimes): string | null {
  if (!end_time) return null
  return toValue(end_time, end_time_is_next_day || (start_time !== null && end_time <= start_time))
}

export const fromEndValue = (value: string): Pick<AnsweredTimes, 'end_time' | 'end_time_is_next_day'> => ({
  end_time: value.slice(0, 5),
  end_time_is_next_day: value.endsWith(onNextDay),
})

interface ShiftTimes {
  start: ApiTime
  end: ApiTime
  endsNextDay: boolean
}

/** By the clock: on the two nights a year that it is moved, a shift has the times that it always has. */
function readTimes({ shift_attributes: { start_time, end_time } }: ShiftType): ShiftTimes[] {
  if (!start_time || !end_time) return []
  const start = start_time.slice(0, 5)
  const end = end_time.slice(0, 5)
  return [{ start, end: end === '24:00' ? '00:00' : end, endsNextDay: end <= start || end === '24:00' }]
}

function readKnownTimes(known: AnsweredTimes | undefined): ShiftTimes[] {
  if (!known?.start_time || !known.end_time) return []
  return [{ start: known.start_time, end: known.end_time, endsNextDay: known.end_time_is_next_day }]
}

/**
 * The times of a set of shift types: all starts, and the ends that come after the chosen start. What the worker's
 * calendar says is among them, so that it can be seen and confirmed.
 */
export function listTimeOptions(
  shiftTypes: readonly ShiftType[],
  chosenStart: ApiTime | null,
  known?: AnsweredTimes,
): { starts: TimeOption[]; ends: TimeOption[] } {
  const times = shiftTypes.flatMap(readTimes)
  if (times.length) times.push(...readKnownTimes(known))
  const starts = times.map(({ start }) => ({ value: start, label: start }))
  const ends = times
    .filter(({ end, endsNextDay }) => chosenStart && (endsNextDay || end > chosenStart))
    .map(({ end, endsNextDay }) => ({
      value: toValue(end, endsNextDay),
      label: endsNextDay ? `${end} (+1d)` : end,
    }))
  const arrange = (options: TimeOption[]) =>
    sortBy(
      uniqBy(options, ({ value }) => value),
      [({ value }) => value.endsWith(onNextDay), ({ value }) => value],
    )
  return { starts: arrange(starts), ends: arrange(ends) }
}

/** Whether someone who ends at a time after the start may mean that of the next day. */
export const canEndNextDay = (start: ApiTime | null, end: ApiTime | null): boolean =>
  Boolean(start && end && end <= '12:00' && end > start)

const endsByNight = ({ start_time, end_time }: Pick<AnsweredTimes, 'start_time' | 'end_time'>): boolean =>
  Boolean(start_time && end_time && end_time <= start_time)

/**
 * Other times in an answer. A night ends on the next day by itself: who makes a day of it doesn't mean that of
 * the day after.
 */
export function changeTimes(
  before: AnsweredTimes,
  change: Partial<Pick<AnsweredTimes, 'start_time' | 'end_time'>>,
): AnsweredTimes {
  const after = { ...before, ...change }
  const isMeant = canEndNextDay(after.start_time, after.end_time) && !endsByNight(before)
  return { ...after, end_time_is_next_day: before.end_time_is_next_day && (endsByNight(after) || isMeant) }
}
