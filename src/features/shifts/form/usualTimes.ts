import { omitBy, uniq } from 'es-toolkit'
import type { WeekSchedule } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { getScheduleDay } from '@/domain/weekSchedule/schedule'
import { noOnCallDuty } from './offeredChoices'
import type { ShiftDayValues } from './shiftDays'

interface TimedRow extends ShiftDayValues {
  date: ApiDate
  isBooked?: boolean
}

const fields = [
  ...(['start_time', 'end_time', 'minutes_breaktime', 'number_of_workers', 'shift_type_id'] as const),
  ...(['on_call_shift_type', 'on_call_start_time', 'on_call_end_time'] as const),
]

/**
 * The usual times as the rows have them now. What differs between the rows of a day is left open: whoever changes
 * only their break keeps the rest of each.
 */
export function readSchedule(schedule: WeekSchedule, rows: readonly TimedRow[]): WeekSchedule {
  const days = schedule.days.map((day) => {
    const ofDay = rows.filter(({ date }) => getScheduleDay(schedule, date) === day)
    const readCommon = (field: (typeof fields)[number]) => {
      // a booked row has its one worker, whatever the others need
      const counting = field === 'number_of_workers' ? ofDay.filter(({ isBooked }) => !isBooked) : ofDay
      const values = uniq(counting.map((row) => row[field] ?? null))
      return values.length > 1 ? undefined : counting.length ? values[0] : day[field]
    }
    return { ...day, ...Object.fromEntries(fields.map((field) => [field, readCommon(field)])) }
  })
  return { ...schedule, days }
}

/** Every shift has these: one that was emptied is left open too. */
const lastingFields = ['start_time', 'end_time', 'number_of_workers']

const isLeftOpen = (value: unknown, field: string) =>
  value === undefined || (value === null && lastingFields.includes(field))

/** With the earlier times where it leaves them open: these may still differ by day. */
export function fillSchedule(schedule: WeekSchedule, earlier: WeekSchedule): WeekSchedule {
  const isOpen = ([field, value]: [string, unknown]) => isLeftOpen(value, field)
  const staysByDay =
    schedule.same_for_all_days &&
    !earlier.same_for_all_days &&
    schedule.days.some((day) => Object.entries(day).some(isOpen))
  const { days } = staysByDay ? earlier : schedule
  return {
    same_for_all_days: schedule.same_for_all_days && !staysByDay,
    days: days.map(({ day_of_week }) => ({
      ...getScheduleDay(earlier, day_of_week),
      ...omitBy(getScheduleDay(schedule, day_of_week) ?? {}, isLeftOpen),
      day_of_week,
    })),
  }
}

/** The type or duty that someone has taken away from what was shown for a date. */
export function listTakenAway(
  chosen: WeekSchedule,
  shown: WeekSchedule,
  date: ApiDate,
): [field: string, value: unknown][] {
  const [day, earlier] = [getScheduleDay(chosen, date), getScheduleDay(shown, date)]
  // another type of shift brings its own duty
  const isSameType = !day?.shift_type_id || day.shift_type_id === earlier?.shift_type_id
  const comparable = isSameType ? earlier : undefined
  return Object.entries({
    ...(comparable?.shift_type_id && day?.shift_type_id === null && { shift_type_id: null }),
    ...(comparable?.on_call_shift_type && day?.on_call_shift_type === null && noOnCallDuty),
  })
}
