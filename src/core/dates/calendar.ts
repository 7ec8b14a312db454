// The calendar of date-fns on the clock in Amsterdam: its own functions count on that of the device.
import { add as addOnDevice } from 'date-fns/add'
import { addBusinessDays as addBusinessDaysOnDevice } from 'date-fns/addBusinessDays'
import { addDays as addDaysOnDevice } from 'date-fns/addDays'
import { addMonths as addMonthsOnDevice } from 'date-fns/addMonths'
import { differenceInCalendarISOWeeks as differenceInCalendarISOWeeksOnDevice } from 'date-fns/differenceInCalendarISOWeeks'
import { differenceInYears as differenceInYearsOnDevice } from 'date-fns/differenceInYears'
import { endOfDay as endOfDayOnDevice } from 'date-fns/endOfDay'
import { endOfISOWeek as endOfISOWeekOnDevice } from 'date-fns/endOfISOWeek'
import { endOfMonth as endOfMonthOnDevice } from 'date-fns/endOfMonth'
import { isMonday as isMondayOnDevice } from 'date-fns/isMonday'
import { isSameISOWeek as isSameISOWeekOnDevice } from 'date-fns/isSameISOWeek'
import { isWeekend as isWeekendOnDevice } from 'date-fns/isWeekend'
import { nextMonday as nextMondayOnDevice } from 'date-fns/nextMonday'
import { setISODay as setISODayOnDevice } from 'date-fns/setISODay'
import { setMonth as setMonthOnDevice } from 'date-fns/setMonth'
import { setYear as setYearOnDevice } from 'date-fns/setYear'
import { startOfDay as startOfDayOnDevice } from 'date-fns/startOfDay'
import { startOfISOWeek as startOfISOWeekOnDevice } from 'date-fns/startOfISOWeek'
import { startOfMonth as startOfMonthOnDevice } from 'date-fns/startOfMonth'
import { sub as subOnDevice } from 'date-fns/sub'
import { AmsterdamDate } from './amsterdamDate'
import { type DateValue, parseDate } from './parse'

export type { Duration } from 'date-fns'

/**
 * A text is read on the clock in Amsterdam. A Date comes back from `parseDate` as it is, and the
 * constructor then copies its instant, so the caller's own object isn't touched by what follows.
 */
const toAmsterdam = (date: DateValue) => new AmsterdamDate(parseDate(date))

/**
 * Only the first argument is converted; the others, such as a number of days, pass through.
 * date-fns makes its result through the symbol on `AmsterdamDate`, so getters like `getHours` on a
 * resulting date give Amsterdam parts too, though its type says plain Date. `addDays('2026-10-25
 * 00:30:00', 1)` goes from 22:30Z on the 24th to 23:30Z on the 25th: the same clock time, 25 hours
 * on.
 */
const inAmsterdam =
  <Rest extends unknown[], Result>(calculate: (date: Date, ...rest: Rest) => Result) =>
  (date: DateValue, ...rest: Rest): Result =>
    calculate(toAmsterdam(date), ...rest)

/**
 * Both sides need the conversion, because the parts of each decide. 22:30Z on Sunday 18 October
 * 2026 is 00:30 on Monday in Amsterdam and so falls in the new ISO week, whatever the device's
 * zone says.
 */
const compareInAmsterdam =
  <Result>(compare: (one: Date, other: Date) => Result) =>
  (one: DateValue, other: DateValue): Result =>
    compare(toAmsterdam(one), toAmsterdam(other))

export const add = inAmsterdam(addOnDevice)
export const addBusinessDays = inAmsterdam(addBusinessDaysOnDevice)
export const addDays = inAmsterdam(addDaysOnDevice)
export const addMonths = inAmsterdam(addMonthsOnDevice)
export const endOfDay = inAmsterdam(endOfDayOnDevice)
export const endOfISOWeek = inAmsterdam(endOfISOWeekOnDevice)
export const endOfMonth = inAmsterdam(endOfMonthOnDevice)
export const isMonday = inAmsterdam(isMondayOnDevice)
export const isWeekend = inAmsterdam(isWeekendOnDevice)
export const nextMonday = inAmsterdam(nextMondayOnDevice)
export const setISODay = inAmsterdam(setISODayOnDevice)
/**
 * Months count from 0 here, as in Date: 2 is March.
 */
export const setMonth = inAmsterdam(setMonthOnDevice)
export const setYear = inAmsterdam(setYearOnDevice)
export const startOfDay = inAmsterdam(startOfDayOnDevice)
export const startOfISOWeek = inAmsterdam(startOfISOWeekOnDevice)
export const startOfMonth = inAmsterdam(startOfMonthOnDevice)
export const sub = inAmsterdam(subOnDevice)

export const differenceInCalendarISOWeeks = compareInAmsterdam(differenceInCalendarISOWeeksOnDevice)
/**
 * The later date goes first for a positive result, and only full years count.
 */
export const differenceInYears = compareInAmsterdam(differenceInYearsOnDevice)
export const isSameISOWeek = compareInAmsterdam(isSameISOWeekOnDevice)
