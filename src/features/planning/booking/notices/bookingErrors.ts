import { groupBy } from 'es-toolkit'
import { compact } from '@/core/util/lists'
import type { BookingPreparationError } from '../createBookings'

/** What tells problems apart, whatever the shifts. */
export const getErrorKey = ({ type, code, workerId, clientId, placementId }: BookingPreparationError) =>
  [type, code, workerId, clientId, placementId].join(' ')

/** One entry for each problem of a worker, client or placement, with all shifts that have it. */
export const mergeErrors = (errors: readonly BookingPreparationError[]): BookingPreparationError[] =>
  Object.values(groupBy(errors, getErrorKey)).flatMap((same) => {
    const shiftIds = compact(same.flatMap((error) => error.shiftIds))
    return same.slice(0, 1).map((first) => ({ ...first, shiftIds: shiftIds.length ? shiftIds : undefined }))
  })
