import { useGoBack } from '@/core/routes/useGoBack'
import { findCommonPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { isBookedShift } from '@/domain/shifts/rules'
import { ShiftsByRouteIds } from '../ShiftsByRouteIds'
import { CancelShiftsForm } from './CancelShiftsForm'

/** Calls off the shifts in the address; those that open again are planned next. */
export function CancelShiftsPage() {
  const goBack = useGoBack()
  return (
    <ShiftsByRouteIds
      render={(shifts) => (
        <CancelShiftsForm
          shifts={shifts}
          redirectTo={null}
          onSuccess={(_response, { copy_shifts }) =>
            (copy_shifts && findCommonPlanningUri(shifts.filter(isBookedShift))) || goBack()
          }
        />
      )}
    />
  )
}
