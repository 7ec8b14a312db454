import type { DateMetaValue } from './metaValue'
import { readPattern } from './pattern'
import { fromWallClock, toWallClock } from './zone'

/** A date, or a text that stands for one: "yyyy-MM-dd", "yyyy-MM-dd HH:mm:ss" or a key of `DateMetaValue`. */
export type DateValue = Date | string

/** The texts that may stand in place of a date, with the days from today to theirs. */
const daysFromToday: Record<DateMetaValue, number> = { Today: 0, Tomorrow: 1, Yesterday: -1 }

export const isMetaValue = (text: string | null | undefined): text is DateMetaValue =>
  Boolean(text && Object.hasOwn(daysFromToday, text))

const apiForm = /^(\d{4})-(\d\d)-(\d\d)(?: (\d\d):(\d\d)(?::(\d\d))?)?$/

/** The instant of a clock time in Amsterdam; an invalid date when there is no such day or time. */
function buildDate(
  year: number,
  month: number,
  dayOfMonth: number,
  hours = 0,
  minutes = 0,
  seconds = 0,
): Date {
  const wallClock = new Date(0)
  wallClock.setUTCFullYear(year, month - 1, dayOfMonth)
  const exists = wallClock.getUTCMonth() === month - 1 && wallClock.getUTCDate() === dayOfMonth
  const isTime = (hours < 24 || (hours === 24 && minutes + seconds === 0)) && minutes < 60 && seconds < 60
  return new Date(
    exists && isTime ? fromWallClock(wallClock.setUTCHours(hours, minutes, seconds)) : Number.NaN,
  )
}

function startOfDay(daysOn: number): Date {
  const wallClock = toWallClock(Date.now())
  wallClock.setUTCDate(wallClock.getUTCDate() + daysOn)
  return new Date(fromWallClock(wallClock.setUTCHours(0, 0, 0, 0)))
}

function parsePattern(text: string, pattern: string): Date {
  const fields = readPattern(text, pattern)
  if (!fields) return new Date(Number.NaN)
  const { year = toWallClock(Date.now()).getUTCFullYear(), month = 1, day = 1 } = fields
  return buildDate(year, month, day, fields.hours, fields.minutes, fields.seconds)
}

function parseText(text: string, pattern?: string): Date {
  if (isMetaValue(text)) return startOfDay(daysFromToday[text])
  if (pattern) return parsePattern(text, pattern)
  const found = apiForm.exec(text)
  if (!found) return new Date(Number.NaN)
  const [, year, month, day, hours = 0, minutes = 0, seconds = 0] = found
  return buildDate(Number(year), Number(month), Number(day), Number(hours), Number(minutes), Number(seconds))
}

/**
 * Reads a text as a date in Amsterdam, in the platform's forms or in a pattern such as "dd LLLL yyyy";
 * an unreadable text gives an invalid date. Anything else is returned as it is.
 */
export function parseDate(value: DateValue, pattern?: string): Date
export function parseDate<Nothing extends null | undefined>(
  value: DateValue | Nothing,
  pattern?: string,
): Date | Nothing
export function parseDate(value: DateValue | null | undefined, pattern?: string) {
  return typeof value === 'string' ? parseText(value, pattern) : value
}

/** "yyyy-MM-ddTHH:mm:ss" on the clock in Amsterdam. */
function wallClockText(value: DateValue | null | undefined): string | undefined {
  const date = parseDate(value)
  if (!date || Number.isNaN(date.getTime())) return undefined
  // years past 9999 are written with a sign and zeros in front
  return toWallClock(date.getTime()).toISOString().replace(/^\+0*/, '').slice(0, -5)
}

/** "yyyy-MM-dd", or "yyyy-MM-dd HH:mm:ss" with the time, in Amsterdam; "INVALID" when there is no date. */
export function toApiDate(value: DateValue | null | undefined, withTime = false): string {
  const text = wallClockText(value)
  if (!text) return 'INVALID'
  return withTime ? text.replace('T', ' ') : text.slice(0, text.indexOf('T'))
}

/** "yyyy-MM-dd HH:mm:ss" in Amsterdam; "INVALID" when there is no date. */
export const toApiDateTime = (value: DateValue | null | undefined): string => toApiDate(value, true)

/** "HH:mm:ss" in Amsterdam; "INVALID" when there is no date. */
export const toApiTime = (value: DateValue | null | undefined): string =>
  wallClockText(value)?.slice(-8) ?? 'INVALID'

/** "yyyyMMdd_HHmmss" in Amsterdam, for file names. */
export const toFileTimestamp = (date: Date): string =>
  toApiDate(date, true).replace(/[-:]/g, '').replace(' ', '_')

/**
 * The same day in Amsterdam at another time, "HH:mm" or "HH:mm:ss"; "24:00" is the start of the next day.
 * `seconds` counts when the text has none.
 */
export function setTimeOfDay(value: DateValue, time: string, seconds = 0): Date {
  const found = /^([01]\d|2[0-4]):([0-5]\d)(?::([0-5]\d))?$/.exec(time)
  if (!found) throw new Error(`Invalid time string: "${time}"`)
  const wallClock = toWallClock(parseDate(value).getTime())
  wallClock.setUTCHours(Number(found[1]), Number(found[2]), Number(found[3] ?? seconds))
  return new Date(fromWallClock(wallClock.getTime()))
}
