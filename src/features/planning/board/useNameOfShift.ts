/*
 * Gives a function that names a shift by date and times, with its role and location added when the
 * board shows those per shift.
 */
import { useCallback } from 'react'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { compact } from '@/core/util/lists'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { type PlanningShift, usePlanning } from './planningContext'

/** Tells a shift from the others on the board. */
export function useNameOfShift(): (shift: PlanningShift) => string {
  const { showRolePerShift, showLocationPerShift } = usePlanning()
  const { formatDate } = useLocale()
  const titleOfRole = useTitleOfRole()
  const nameOfLocation = useNameOfLocation()
  // The function stays the same until a setting or formatter changes, so callers can depend on it.
  // Parts that are off are dropped before joining, which leaves no stray comma.
  return useCallback(
    (shift) =>
      compact([
        `${formatDate(shift.date, 'cccc d MMMM')} ${formatShiftTimes(shift)}`,
        showRolePerShift && shift.role && titleOfRole(shift.role),
        showLocationPerShift && shift.location && nameOfLocation(shift.location),
      ]).join(', '),
    [showRolePerShift, showLocationPerShift, formatDate, titleOfRole, nameOfLocation],
  )
}
