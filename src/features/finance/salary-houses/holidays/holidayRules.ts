import { range } from 'es-toolkit'
import { sortBy } from 'es-toolkit/array'
import { randomKey } from '@/core/util/randomKey'
import type { PublicHoliday } from '@/domain/finance/publicHolidays'
import type { HolidaySurcharge } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import { runsPastMidnight } from '../surcharges/surchargeRules'
import type { ValueModes } from '../surcharges/surchargeValue'

const yearOf = ({ date }: Pick<HolidaySurcharge, 'date'>): number => Number(date.slice(0, 4))

/** From last year to four years ahead, and every year that has holidays. */
export const listHolidayYears = (holidays: readonly HolidaySurcharge[], thisYear: number): number[] =>
  [...new Set([...range(thisYear - 1, thisYear + 5), ...holidays.map(yearOf)])].sort()

export const listHolidaysOfYear = (holidays: readonly HolidaySurcharge[], year: number): HolidaySurcharge[] =>
  sortBy(
    holidays.filter((holiday) => yearOf(holiday) === year),
    ['date', 'from_time', 'until_time'],
  )

/** The first thing that is wrong, as the field that it is about and the key of its text. */
export function findHolidayProblem(
  holiday: Partial<HolidaySurcharge>,
  mode: ValueModes['mode'],
): { field: string; key: string } | undefined {
  const { title = '', date, from_time, until_time } = holiday
  if (title.trim().length < 3) return { field: 'title', key: 'error.missing-title' }
  if (!holiday[mode]) return { field: mode, key: `error.missing-${mode}` }
  if (!date) return { field: 'date', key: 'error.missing-date' }
  if (!from_time) return { field: 'from_time', key: 'error.missing-times' }
  if (!until_time) return { field: 'until_time', key: 'error.missing-times' }
  return runsPastMidnight(holiday) ? { field: 'until_time', key: 'error.time-order' } : undefined
}

/** What the generated days of a year have alike. */
export const sharedFields = [
  'from_time',
  'until_time',
  'percentage',
  'amount',
  'additional_rate_key',
  'is_cumulative',
  'on_call_percentage',
  'on_call_amount',
  'on_call_additional_rate_key',
] as const satisfies readonly (keyof HolidaySurcharge)[]

interface GeneratedDays {
  dates: readonly ApiDate[]
  publicHolidays: readonly PublicHoliday[]
  /** Those of the year: a day that is there already keeps its key and title. */
  existingHolidays: readonly HolidaySurcharge[]
  /** What all days have alike. */
  surcharge: Omit<HolidaySurcharge, 'key' | 'date' | 'title'>
}

export const generateHolidays = ({
  dates,
  publicHolidays,
  existingHolidays,
  surcharge,
}: GeneratedDays): HolidaySurcharge[] =>
  dates.flatMap((date) => {
    const known = existingHolidays.find((holiday) => holiday.date === date)
    if (known) return { ...surcharge, date, key: known.key, title: known.title }
    const day = publicHolidays.find((holiday) => holiday.date === date)
    return day ? { ...surcharge, date, key: `${day.key}-${date.slice(0, 4)}`, title: day.name } : []
  })

/** The days that are there already with another surcharge, or at other times, than they are about to get. */
export const listChangedHolidays = (
  existingHolidays: readonly HolidaySurcharge[],
  generated: readonly HolidaySurcharge[],
): HolidaySurcharge[] =>
  existingHolidays.filter((holiday) => {
    const next = generated.find(({ date }) => date === holiday.date)
    return next && sharedFields.some((field) => (next[field] || null) !== (holiday[field] || null))
  })

/** The days of the year that go when the generated ones take its place. */
export const listDroppedHolidays = (
  existingHolidays: readonly HolidaySurcharge[],
  generated: readonly HolidaySurcharge[],
): HolidaySurcharge[] =>
  existingHolidays.filter((holiday) => generated.every(({ date }) => date !== holiday.date))

/** Puts the generated days of a year in the list; with `replace` they are the only ones of that year. */
export function mergeHolidays(
  holidays: readonly HolidaySurcharge[],
  year: number,
  generated: readonly HolidaySurcharge[],
  replace: boolean,
): HolidaySurcharge[] {
  // a day can have several, each for some of its hours
  const isReplaced = ({ key, date }: HolidaySurcharge) =>
    replace || generated.some((day) => day.key === key || day.date === date)
  const isKept = (holiday: HolidaySurcharge) => yearOf(holiday) !== year || !isReplaced(holiday)
  const kept = holidays.filter(isKept)
  // a day that someone has moved to another year took its key along
  const hasFreeKey = ({ key }: HolidaySurcharge) => !kept.some((holiday) => holiday.key === key)
  return [...kept, ...generated.map((day) => (hasFreeKey(day) ? day : { ...day, key: randomKey(12) }))]
}
