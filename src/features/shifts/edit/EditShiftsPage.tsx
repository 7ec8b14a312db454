/*
 * Shows the edit form for the shifts named in the route. After a save it opens the planning if all
 * saved records are open and have an address there in common, and goes back if either fails.
 */
import { useQueryParam } from '@/core/query/useQueryParam'
import { useGoBack } from '@/core/routes/useGoBack'
import { findCommonPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { isOpenShift } from '@/domain/shifts/rules'
import { ShiftsByRouteIds } from '../ShiftsByRouteIds'
import { EditShiftsForm } from './EditShiftsForm'

/** Changes the shifts in the address; open ones of one place are planned next. */
export function EditShiftsPage() {
  const goBack = useGoBack()
  const [boardDay] = useQueryParam({ name: 'datum' })
  return (
    <ShiftsByRouteIds
      render={(shifts) => (
        <EditShiftsForm
          shifts={shifts}
          redirectTo={null}
          onSuccess={({ records }) =>
            (records.every(isOpenShift) && findCommonPlanningUri(records, boardDay)) || goBack()
          }
        />
      )}
    />
  )
}
