import { differenceInYears } from '@/core/dates/calendar'
import type { DateValue } from '@/core/dates/parse'

/** Whole years from a date of birth to now. */
export const ageInYears = (date: DateValue): number => differenceInYears(new Date(), date)
