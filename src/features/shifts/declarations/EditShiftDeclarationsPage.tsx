/*
 * Loads declared shifts along with their declarations and components, then opens them in the
 * declaration form in edit mode. A successful save goes back instead of following a redirect.
 */
import { DeclareShiftsForm } from '@/blocks/declarations/DeclareShiftsForm'
import { useGoBack } from '@/core/routes/useGoBack'
import type { Shift } from '@/domain/records/shifts'
import { ShiftsByRouteIds } from '../ShiftsByRouteIds'

/**
 * Kept outside the component, so these props are the same objects on every render.
 */
const declared = { status: 'Declared' }
const include = ['declarations.components']
const resources = ['shifts', 'declarations']

/** Declares the shifts in the address again. */
export const EditShiftDeclarationsPage = () => (
  <ShiftsByRouteIds
    apiUri="/compositions/shifts/shift_inspector"
    simpleFilter={declared}
    include={include}
    resources={resources}
    render={(shifts) => <EditShiftDeclarationsForm shifts={shifts} />}
  />
)

function EditShiftDeclarationsForm({ shifts }: { shifts: readonly Shift[] }) {
  const goBack = useGoBack()
  // A shift without declarations adds nothing to the flat list.
  return (
    <DeclareShiftsForm
      editMode
      shifts={shifts}
      existingDeclarations={shifts.flatMap(({ declarations }) => declarations ?? [])}
      redirectTo={null}
      onSuccess={() => goBack()}
    />
  )
}
