import { UnsentWrite } from '@/core/actions/unsentWrite'
import { getErrorBody, isApiError } from '@/core/api/errors'
import { groupEqualRows, type ShiftImportRow } from './shiftImportRequest'

interface RowProblem {
  message: string
  /** None when it is about no row. */
  row?: ShiftImportRow
}

/** An error that the import shows at the rows it is about. */
export const refuseRows = (message: string, problems: readonly RowProblem[]): Error =>
  Object.assign(new UnsentWrite(message), {
    meta: {
      errors: problems.map((problem) => ({
        message: problem.message,
        error: { meta: { row_number: problem.row?.row_number } },
      })),
    },
  })

/** What is wrong when rows name no flow, as one of totals does: the batch has that of the others. */
export function findRowsWithoutFlow(rows: readonly ShiftImportRow[], message: string): Error | undefined {
  const refused = rows.filter(({ flow_configuration_id }) => !flow_configuration_id)
  const problems = refused.map((row) => ({ message, row }))
  return problems.length ? refuseRows(message, problems) : undefined
}

/** The platform says which shift of the batch it refuses; the import shows that at the row it came from. */
export function toRowErrors(error: unknown, rows: readonly ShiftImportRow[]): unknown {
  const texts = isApiError(error) && getErrorBody(error.requestFailure.response).errors
  if (!texts) return error
  const groups = groupEqualRows(rows)
  const problems = Object.entries(texts).flatMap(([path, messages]) => {
    const [, position, field = ''] = /^(?:shifts\.(\d+)|shift_attributes)\.(\w+)$/.exec(path) ?? []
    // what the batch lacks as a whole is missing in some row
    const refused = position ? groups[Number(position)] : [rows.find((each) => !each[field])]
    return (refused ?? [undefined]).map((row) => ({ message: messages.join(' '), row }))
  })
  return refuseRows(error.message, problems)
}
