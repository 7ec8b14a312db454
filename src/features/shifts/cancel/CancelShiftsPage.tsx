import { useGoBack } from '@/core/routes/useGoBack'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import type { Shift } from '@/domain/records/shifts'
import { ShiftsByRouteIds } from '../ShiftsByRouteIds'
import { CancelShiftsForm } from './CancelShiftsForm'

/** Where shifts are planned, when that is one and the same place for all. */
function findCommonPlanning(shifts: readonly Shift[]): string | undefined {
  const [uri, ...others] = new Set(shifts.map((shift) => getShiftPlanningUri(shift)))
  return others.length ? undefined : uri
}

/** Calls off the shifts in the address; those that open again are planned next. */
export function CancelShiftsPage() {
  const goBack = useGoBack()
  return (
    <ShiftsByRouteIds
      render={(shifts) => (
        <CancelShiftsForm
          shifts={shifts}
          redirectTo={null}
          onSuccess={(_response, { copy_shifts }) => (copy_shifts && findCommonPlanning(shifts)) || goBack()}
        />
      )}
    />
  )
}
