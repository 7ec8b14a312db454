import { differenceInYears } from 'date-fns/differenceInYears'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { type DateValue, parseDate } from '@/core/dates/parse'
import { now } from '@/domain/store/now'

/** Whole years from a date of birth to now. */
export const ageInYears = (date: DateValue): number =>
  differenceInYears(new AmsterdamDate(now().getTime()), new AmsterdamDate(parseDate(date).getTime()))
