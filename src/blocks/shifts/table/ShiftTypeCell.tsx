/*
 * Looks up the type of a shift in the store and draws its code as a muted label; a shift whose
 * type isn't found there gets an empty cell.
 */
import { useSyncModel } from '@/core/store/readers'
import { TooltipLabel } from '@/domain/labels/TooltipLabel'
import type { Shift } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'

/** The code of a shift's type; its title shows on hover. */
export function ShiftTypeCell({ row: shift }: { row: Pick<Shift, 'shift_type_id'> }) {
  const type = useSyncModel('shiftTypes', shift.shift_type_id)
  const { icon } = modelIcons.shiftType
  return (
    type && (
      <TooltipLabel
        icon={icon}
        color="muted"
        labelColor="muted"
        label={type.code}
        tooltip={{ title: type.title }}
      />
    )
  )
}
