import { getIsoWeekNumber } from '@/core/dates/format'
import type { ApiDate } from '@/domain/records/values'

/** A stretch of columns with one label. */
export interface HeaderStretch {
  date: ApiDate
  firstColumn: number
  columns: number
}

/** Columns one after the other with the same key share a label. */
function listStretches(dates: readonly ApiDate[], getKey: (date: ApiDate) => string): HeaderStretch[] {
  const stretches: HeaderStretch[] = []
  for (const [index, date] of dates.entries()) {
    const last = stretches.at(-1)
    if (last && getKey(last.date) === getKey(date)) last.columns++
    else stretches.push({ date, firstColumn: index, columns: 1 })
  }
  return stretches
}

export const listMonths = (dates: readonly ApiDate[]) => listStretches(dates, (date) => date.slice(0, 7))

/** A week is cut where the year ends. */
export const listWeeks = (dates: readonly ApiDate[]) =>
  listStretches(dates, (date) => `${date.slice(0, 4)} ${getIsoWeekNumber(date)}`)
