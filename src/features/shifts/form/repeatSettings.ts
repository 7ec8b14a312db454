/*
 * Keeps how a shift was last repeated, so that the next repeat starts from the same choices. What
 * was stored counts only if it passes the check; otherwise the first settings apply. The end date
 * is worked out anew from the given date at each reading.
 */
import { daysFrom } from '@/core/dates/days'
import { isObject } from '@/core/util/isObject'
import { readStored, writeStored } from '@/core/util/persistentValue'
import type { ApiDate } from '@/domain/records/values'
import type { RepeatSettings } from './repeatDates'

const storageKey = 'repeat-shifts-settings'

const firstSettings = {
  period_type: 'Day',
  period_value: 1,
  until_type: 'Occurences',
  until_occurrences: 1,
} as const

const isCount = (value: unknown) => Number.isInteger(value) && Number(value) > 0

/**
 * A stored end date isn't checked, as readRepeatSettings puts its own over it.
 */
const isSettings = (value: unknown): value is RepeatSettings =>
  isObject(value) &&
  value.period_type === 'Day' &&
  isCount(value.period_value) &&
  (value.until_type === 'Date' || value.until_type === 'Occurences') &&
  isCount(value.until_occurrences)

/** The settings that were used last, ending the day after the date at the earliest. */
export const readRepeatSettings = (date: ApiDate): RepeatSettings => ({
  ...(readStored(storageKey, isSettings) ?? firstSettings),
  until_date: daysFrom(date, 1),
})

export const keepRepeatSettings = (settings: RepeatSettings): void => writeStored(storageKey, settings)
