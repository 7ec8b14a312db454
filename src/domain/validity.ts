import { toApiDate } from '@/core/dates/parse'
import type { ApiDate } from './records/values'

/** The days on which a record holds; either date may be open. */
export interface ValidityPeriod {
  valid_from?: ApiDate | null
  /** This day included. */
  valid_through?: ApiDate | null
  /** How documents end, which have rules of their own: with this alone, all of them would be valid. */
  valid_until?: never
}

export const dayOf = (date: string): ApiDate => date.slice(0, 10)

/** A period ends on its first day at the earliest. */
export const endsAfterStart = ({ valid_from, valid_through }: ValidityPeriod): boolean =>
  !valid_from || !valid_through || dayOf(valid_through) >= dayOf(valid_from)

export const isValidOnDay = ({ valid_from, valid_through }: ValidityPeriod, day: ApiDate): boolean =>
  !(valid_from && day < dayOf(valid_from)) && !(valid_through && day > dayOf(valid_through))

export const isValidToday = (period: ValidityPeriod): boolean => isValidOnDay(period, toApiDate(new Date()))

/** The day itself, or else the first or last one of a period that begins later or is over. */
export function findNearestDay(day: ApiDate, { valid_from, valid_through }: ValidityPeriod = {}): ApiDate {
  if (valid_from && dayOf(valid_from) > day) return dayOf(valid_from)
  return valid_through && dayOf(valid_through) < day ? dayOf(valid_through) : day
}

/** Whether a period holds on all days of another. */
export const coversPeriod = (period: ValidityPeriod, other: ValidityPeriod): boolean =>
  dayOf(period.valid_from || '') <= dayOf(other.valid_from || '') &&
  dayOf(period.valid_through || '~') >= dayOf(other.valid_through || '~')
