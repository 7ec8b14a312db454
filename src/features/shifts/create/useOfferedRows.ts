import { useStore } from 'jotai'
import { useChange } from '@/core/util/useChange'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import type { OfferedChoices } from '@/domain/weekSchedule/shiftTypes'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { listUnofferedChoices } from '../form/offeredChoices'
import { useRowChoices } from '../form/useRowChoices'

/**
 * Takes out of the rows of new shifts the types and on-call duties that aren't offered after a change of their
 * basics, which `basics` names. The handler gets what the first row can choose from.
 */
export function useOfferedRows(basics: string, handleChange: (offered: OfferedChoices) => void): void {
  const { atoms, register } = useEnclosingForm('useOfferedRows')
  const store = useStore()
  const getChoices = useRowChoices()
  useChange(basics, () => {
    const { shift_attributes, shifts } = store.get(atoms.formDataSelector) as ShiftBatchRequest
    const changes = shifts.flatMap((row, position) => {
      const offered = getChoices(shift_attributes, row)
      const fields = offered ? Object.entries(listUnofferedChoices(row, offered)) : []
      return fields.map(([field, value]) => [`shifts.${position}.${field}`, value] as const)
    })
    register(
      changes.map(([path]) => path),
      changes.map(([, value]) => value),
    )
    const offered = getChoices(shift_attributes, shifts[0])
    if (offered) handleChange(offered)
  })
}
