import { groupBy } from 'es-toolkit'
import { compact } from '@/core/util/lists'
import type { BookingPreparationError } from '../createBookings'

/** One entry for each problem of a worker or client, with all shifts that have it. */
export const mergeErrors = (errors: readonly BookingPreparationError[]): BookingPreparationError[] =>
  Object.values(
    groupBy(errors, ({ type, code, workerId, clientId }) => `${type} ${code} ${workerId} ${clientId}`),
  ).flatMap((same) => {
    const shiftIds = compact(same.flatMap((error) => error.shiftIds))
    return same.slice(0, 1).map((first) => ({ ...first, shiftIds: shiftIds.length ? shiftIds : undefined }))
  })
