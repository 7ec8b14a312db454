import { partition } from 'es-toolkit'
import type { ImportRow } from '@/blocks/import/importTypes'
import { readRowErrors } from '@/blocks/import/state/rowErrors'
import { ApiError, getErrorMessage, isApiError } from '@/core/api/errors'
import { isObject } from '@/core/util/isObject'
import { compact } from '@/core/util/lists'

const writeDay = ({ worker_id, date }: ImportRow) => `${worker_id} ${date}`

/**
 * Clocks make a row of each part of a shift, which is declared once. Whoever left out the row that is refused would lose
 * its hours, so it also tells of the other one of that day.
 */
export function explainParts(
  error: unknown,
  rows: readonly ImportRow[],
  explain: (otherRow: number) => string,
): unknown {
  const problems = readRowErrors(error)
  const [refused, accepted] = partition(rows, ({ row_number }) => problems.has(row_number))
  const rowOfDay = new Map(accepted.map((row) => [writeDay(row), row.row_number]))
  const otherRows = new Map(refused.map((row) => [row.row_number, rowOfDay.get(writeDay(row))]))
  if (!isApiError(error) || !compact([...otherRows.values()]).length) return error
  const errors = [...problems].map(([row, problem]) => {
    const other = otherRows.get(row)
    return other && isObject(problem)
      ? { ...problem, message: `${getErrorMessage(problem)} ${explain(other)}` }
      : problem
  })
  return new ApiError(error.requestFailure, error.message, { ...error.error, meta: { errors } })
}
