/*
 * Calculates with dates and times kept as text, reading them as UTC so that the zone of the
 * machine does not matter and every day lasts 24 hours.
 */
import type { ApiDate, ApiDateTime, ApiTime } from '@/domain/records/values'

const dayInMilliseconds = 24 * 60 * 60 * 1000

/**
 * A bare date gets midnight; "2024-03-05 07:30:00" becomes "2024-03-05T07:30:00Z".
 */
const readAsUtc = (text: string): number => Date.parse(`${text.slice(0, 10)}T${text.slice(11) || '00:00'}Z`)

export const addDays = (date: ApiDate, days: number): ApiDate =>
  new Date(readAsUtc(date) + days * dayInMilliseconds).toISOString().slice(0, 10)

export const addHours = (at: ApiDateTime, hours: number): ApiDateTime =>
  new Date(readAsUtc(at) + hours * 60 * 60 * 1000).toISOString().slice(0, 19).replace('T', ' ')

/** Monday is 1, Sunday 7. */
export const weekday = (date: ApiDate): number => new Date(readAsUtc(date)).getUTCDay() || 7

export const atTime = (date: ApiDate, time: ApiTime): ApiDateTime => `${date} ${time}:00`

/** By the clock: on the two nights a year that it is moved, an hour off. */
export const hoursBetween = (from: ApiDateTime, until: ApiDateTime): number =>
  (readAsUtc(until) - readAsUtc(from)) / (60 * 60 * 1000)

/**
 * Text order is time order only while the arguments share one format.
 */
export const earliest = (first: string, ...others: string[]): string => [first, ...others].sort()[0] ?? first
