import { z } from 'zod/v3'
import type { CancellationByUserType } from '@/domain/enums/cancellations'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift, isOpenShift } from '@/domain/shifts/rules'

/** What about the shifts decides how they can be cancelled. */
export const describeShifts = (shifts: readonly Pick<Shift, 'location_id' | 'status'>[]) => ({
  hasSeveralLocations: new Set(shifts.map(({ location_id }) => location_id)).size > 1,
  hasOpenShifts: shifts.some(isOpenShift),
  hasBookedShifts: shifts.some(isBookedShift),
})

/** Key of the text that says why the shifts can't be cancelled on someone's behalf. */
export function findObstacle(
  userType: CancellationByUserType | undefined,
  { hasSeveralLocations, hasOpenShifts }: ReturnType<typeof describeShifts>,
): string | undefined {
  if (userType === 'Client' && hasSeveralLocations) return 'multiple-locations-not-possible'
  if (userType === 'Worker' && hasOpenShifts) return 'unbooked-shifts-by-worker'
  return undefined
}

export const createCancelSchema = (commentRequired: string) =>
  z
    .object({ by_user_type: z.string().min(1), reason: z.string().min(1), comments: z.string() })
    .refine(({ reason, comments }) => reason !== 'Other' || comments.trim(), {
      path: ['comments'],
      message: commentRequired,
    })
