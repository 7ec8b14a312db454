/*
 * Turns the five fields of a cron expression into a pattern and works out its next three moments
 * on the Amsterdam clock. A pattern that can't be parsed doesn't throw but comes back as invalid
 * without moments, so findNextRun simply passes over it.
 */
import { Cron } from 'croner'
import type { CronExpressionFields } from '@/domain/records/messages'

/** Every hour, on the hour. */
export const firstCronExpression: CronExpressionFields = {
  ...{ minute: 0, hour: '*', dayOfMonth: '*', month: '*', dayOfWeek: '*' },
}

interface CronCheck {
  pattern: string
  isValid: boolean
  /** The next three moments. */
  futureMatches: Date[]
}

/**
 * Zero isn't empty: it is a valid minute, hour and Sunday, and a plain falsy check would turn it
 * into a star.
 */
const isEmpty = (value: unknown) => value === '' || value === null || value === undefined

export function checkCronExpression(fields: CronExpressionFields): CronCheck {
  const { minute, hour, dayOfMonth, month, dayOfWeek } = fields
  const parts = [minute, hour, dayOfMonth, month, dayOfWeek]
  const pattern = parts.map((part) => (isEmpty(part) ? '*' : part)).join(' ')
  try {
    const futureMatches = new Cron(pattern, { mode: '5-part', timezone: 'Europe/Amsterdam' }).nextRuns(3)
    // 30 February never comes
    return { pattern, isValid: futureMatches.length > 0, futureMatches }
  } catch {
    // Croner throws on a value out of range, such as minute 75.
    return { pattern, isValid: false, futureMatches: [] }
  }
}

/** The first moment of any of the expressions. */
export const findNextRun = (expressions: readonly CronExpressionFields[]): Date | undefined =>
  expressions
    .flatMap((fields) => checkCronExpression(fields).futureMatches)
    .sort((one, other) => one.getTime() - other.getTime())[0]
