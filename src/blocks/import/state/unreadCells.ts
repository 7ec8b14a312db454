import { labelled } from '@/core/text/labelled'
import { getAtPath } from '@/ui/forms/engine/paths'
import { type ImportRow, isUnreadCell, type ResolvedImportColumn } from '../importTypes'

/** Throws while cells wait for the user, with what is wrong at their rows, as the platform would. */
export function refuseUnreadCells(
  rows: readonly ImportRow[],
  columns: readonly ResolvedImportColumn[],
  explain: (column: ResolvedImportColumn, text: string) => string,
): void {
  const errors = rows.flatMap((row) => {
    const problems = columns.flatMap((column) => {
      const value = getAtPath(row, column.name)
      return isUnreadCell(value) ? labelled(column.label, explain(column, value.unread)) : []
    })
    const error = { meta: { row_number: row.row_number } }
    return problems.length ? { message: problems.join('\n\n'), error } : []
  })
  if (errors.length) throw Object.assign(new Error(errors[0]?.message), { meta: { errors } })
}
