import { useStore } from 'jotai'
import { useRef } from 'react'
import { useChange } from '@/core/util/useChange'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import type { OfferedChoices } from '@/domain/weekSchedule/shiftTypes'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { followOffered } from '../form/offeredChoices'
import { useRowChoices } from '../form/useRowChoices'

/**
 * Takes out of the rows of new shifts the types and on-call duties that aren't offered after a change of their
 * basics, which `basics` names; after a look at another role they are back. The handler gets what the first row can
 * choose from.
 */
export function useOfferedRows(basics: string, handleChange: (offered: OfferedChoices) => void): void {
  const { atoms, register } = useEnclosingForm('useOfferedRows')
  const store = useStore()
  const getChoices = useRowChoices()
  const lostByRow = useRef(new Map<string, ReturnType<typeof followOffered>['lost']>())
  useChange(basics, () => {
    const { shift_attributes, shifts } = store.get(atoms.formDataSelector) as ShiftBatchRequest
    const { itemIds } = store.get(atoms.fieldArrayFamily('shifts'))
    const changes = shifts.flatMap((row, position) => {
      const offered = getChoices(shift_attributes, row)
      if (!offered) return []
      const id = itemIds[position]!
      const { changes: fields, lost } = followOffered(row, lostByRow.current.get(id) ?? {}, offered)
      lostByRow.current.set(id, lost)
      return Object.entries(fields).map(([field, value]) => [`shifts.${position}.${field}`, value] as const)
    })
    register(
      changes.map(([path]) => path),
      changes.map(([, value]) => value),
    )
    const offered = getChoices(shift_attributes, shifts[0])
    if (offered) handleChange(offered)
  })
}
