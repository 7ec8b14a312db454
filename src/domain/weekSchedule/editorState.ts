import { atom, type PrimitiveAtom, type WritableAtom } from 'jotai'
import type { WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'
import { getScheduleDay } from './schedule'

export interface WeekScheduleRow {
  /** Sunday is 0. */
  weekday: number
  dayAtom: PrimitiveAtom<WeekScheduleDay>
}

/** What a week schedule editor holds: a row for each weekday, and one that may count for all of them. */
export interface WeekScheduleState {
  sameForAllDaysAtom: PrimitiveAtom<boolean>
  /** From Monday to Sunday. */
  rows: readonly WeekScheduleRow[]
  /** What counts when all days are the same. */
  rowOfAllDays: WeekScheduleRow
  /** The schedule that the rows make; writing it fills the rows. */
  scheduleAtom: WritableAtom<WeekSchedule, [WeekSchedule | null | undefined], void>
}

const fillDay = (schedule: WeekSchedule | null | undefined, weekday: number): WeekScheduleDay => ({
  start_time: '08:00',
  end_time: '17:00',
  minutes_breaktime: 0,
  number_of_workers: 1,
  ...getScheduleDay(schedule, weekday),
  day_of_week: weekday,
})

/** What a new schedule starts from. */
export const usualWeek: WeekSchedule = { same_for_all_days: true, days: [fillDay(null, 1)] }

/** Days that become the same take over the first one, unless it is known what they have in common. */
export function createWeekScheduleState(
  initial: WeekSchedule | null | undefined,
  commonDay?: WeekScheduleDay,
): WeekScheduleState {
  const createRow = (weekday: number): WeekScheduleRow => ({
    weekday,
    dayAtom: atom(fillDay(initial, weekday)),
  })
  const sameForAllDaysAtom = atom(initial?.same_for_all_days ?? true)
  const monday = createRow(1)
  const rows = [monday, ...[2, 3, 4, 5, 6, 0].map(createRow)]
  const rowOfAllDays = commonDay
    ? { weekday: 1, dayAtom: atom<WeekScheduleDay>({ ...commonDay, day_of_week: 1 }) }
    : monday
  const scheduleAtom = atom(
    (get): WeekSchedule => {
      const same_for_all_days = get(sameForAllDaysAtom)
      const counting = same_for_all_days ? [rowOfAllDays] : rows
      return { same_for_all_days, days: counting.map(({ dayAtom }) => get(dayAtom)) }
    },
    (_, set, schedule: WeekSchedule | null | undefined) => {
      set(sameForAllDaysAtom, schedule?.same_for_all_days ?? true)
      for (const { weekday, dayAtom } of [...rows, rowOfAllDays]) set(dayAtom, fillDay(schedule, weekday))
    },
  )
  return { sameForAllDaysAtom, rows, rowOfAllDays, scheduleAtom }
}
