import { type ApiErrorDetails, apiErrorTypes } from '@/core/api/errors'

/** What an error tells of a shift. */
export interface ShiftOfError {
  id: number
  date: string
  starts_at: string
  ends_at: string
  location_id?: number | null
  worker_id?: number | null
}

const isShift = (value: unknown): value is ShiftOfError =>
  typeof value === 'object' && value !== null && 'id' in value && 'starts_at' in value

/** The shift that the server refused, if it tells. */
export const readRefusedShift = ({ shift }: ApiErrorDetails): ShiftOfError | undefined =>
  isShift(shift) ? shift : undefined

/** The shifts that already hold the worker at that time. */
export function readConflictingShiftIds(details: ApiErrorDetails | undefined): number[] {
  const ids = details?.meta?.conflicting_shift_ids
  const isConflict = details?.type === apiErrorTypes.BookShifts_ConflictingBooking
  return isConflict && Array.isArray(ids) ? ids.filter((id) => typeof id === 'number') : []
}
