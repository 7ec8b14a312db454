/*
 * Finds the message for a text that a column could not take. Texts with more than one meaning or
 * value are told first, in words of the import itself; after that the type of the column decides
 * which checks are done and which input's words are used.
 */
import { useCallback } from 'react'
import { parseDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { findDayMistake } from '@/ui/dates/typedDate'
import { findNumberProblem, writeNumber } from '@/ui/inputs/typing/numberText'
import type { ImportColumnRules } from '../importTypes'
import {
  hasSeveralDays,
  isMoneyForCount,
  isOfNextDay,
  readDateCell,
  readNumberCell,
} from '../mapping/readCell'
import { hasEitherDay } from '../mapping/turnedDays'

/** Says why a column can't take a text, in the words of its input. */
export function useUnreadMessage() {
  const number = useBundleTranslator('components.number-input')
  const date = useBundleTranslator('components.dates.date-input')
  const time = useBundleTranslator('components.time-input')
  const grid = useBundleTranslator('modules.imports.data-grid')
  const { formatDate } = useLocale()
  return useCallback(
    (column: ImportColumnRules, text: string): string => {
      const { type, minValue: min, maxValue: max } = column
      // Stands before the checks by type, so this answer goes for a column of whichever type.
      if (hasEitherDay(text)) return grid('either-day')
      // "07:00 + 17:00" comes from two columns
      if (text.includes(' + ') || (type === 'date' && hasSeveralDays(text))) return grid('several-values')
      if (type === 'number') {
        if (isMoneyForCount(text, column)) return number('no-money')
        // "30?" stands in a cell that is merged with the one above
        if (column.unit === 'minutes' && text.endsWith('?')) return grid('unclear-break')
        // When the number reads well and keeps to its limits, no problem is found and the form of
        // the text is blamed.
        const problem = findNumberProblem(readNumberCell(text, column), { min, max }) ?? 'format'
        // With a minimum of 5 and a maximum of 60, "too-low" is told with 5 and every other
        // problem with 60.
        const limit = writeNumber(problem === 'too-low' ? min : max)
        return number(problem, { limit, example: writeNumber(column.unit === 'minutes' ? 30 : 1234.5) })
      }
      // Whatever is neither a number nor a date is told as a time.
      if (type !== 'date') return time(column.isOnDate && isOfNextDay(text) ? 'next-day' : 'incomplete')
      const day = readDateCell(text)
      const bounds = { minDate: parseDate(column.minDate), maxDate: parseDate(column.maxDate) }
      // Both a text without a day and a day without a mistake end up as "invalid", with an empty
      // limit.
      const { reason, limit } = (day && findDayMistake(day, bounds)) || {
        reason: 'invalid',
        limit: undefined,
      }
      return date(reason, { limit: limit ? formatDate(limit) : '' })
    },
    [number, date, time, grid, formatDate],
  )
}
