import { getErrorBody, isApiError } from '@/core/api/errors'
import { groupEqualRows, type ShiftImportRow } from './shiftImportRequest'

/** The platform says which shift of the batch it refuses; the import shows that at the row it came from. */
export function toRowErrors(error: unknown, rows: readonly ShiftImportRow[]): unknown {
  const texts = isApiError(error) && getErrorBody(error.requestFailure.response).errors
  if (!texts) return error
  const groups = groupEqualRows(rows)
  const errors = Object.entries(texts).map(([path, messages]) => {
    const [, position, field = ''] = /^(?:shifts\.(\d+)|shift_attributes)\.(\w+)$/.exec(path) ?? []
    // what the batch lacks as a whole is missing in some row
    const row = position ? groups[Number(position)]?.[0] : rows.find((each) => !each[field])
    return { message: messages.join(' '), error: { meta: { row_number: row?.row_number } } }
  })
  return Object.assign(new Error(error.message), { meta: { errors } })
}
