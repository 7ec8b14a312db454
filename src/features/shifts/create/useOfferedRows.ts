import { useStore } from 'jotai'
import { useRef } from 'react'
import { useChange } from '@/core/util/useChange'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'
import type { OfferedChoices } from '@/domain/weekSchedule/shiftTypes'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import type { ShiftDayValues } from '../form/shiftDays'
import { useRowChoices } from '../form/useRowChoices'
import { followBasics, hasEmptied } from './shiftRows'

interface RowBasics {
  locationId?: RecordId
  roleId?: RecordId
  configuration: FlowConfiguration | null
}

/**
 * Takes out of the rows of new shifts what isn't offered after a change of their basics: types, on-call duties and
 * prices. It is back with the earlier basics. The handler gets what the first row can choose from.
 */
export function useOfferedRows(
  { locationId, roleId, configuration }: RowBasics,
  handleChange: (offered: OfferedChoices) => void,
): void {
  const { atoms, register } = useEnclosingForm('useOfferedRows')
  const store = useStore()
  const getChoices = useRowChoices()
  const basics = [locationId, roleId, configuration?.id].join()
  const last = useRef({ basics, configurationId: configuration?.id })
  /** By row: as it was left with each of its basics, and as it began with those that it has now. */
  const known = useRef(new Map<string, { left: Record<string, ShiftDayValues>; begin: ShiftDayValues }>())
  useChange(basics, () => {
    const { shift_attributes, shifts } = store.get(atoms.formDataSelector) as ShiftBatchRequest
    const { itemIds } = store.get(atoms.fieldArrayFamily('shifts'))
    const { basics: lastBasics, configurationId } = last.current
    last.current = { basics, configurationId: configuration?.id }
    const changes = shifts.flatMap((row, position) => {
      const id = itemIds[position] ?? ''
      const { left = {}, begin = row } = known.current.get(id) ?? {}
      const earlier = hasEmptied(begin, row) ? {} : left
      const fields = followBasics(row, {
        offered: getChoices(shift_attributes, row),
        configuration,
        isOtherConfiguration: configuration?.id !== configurationId,
        earlier: earlier[basics],
      })
      known.current.set(id, { left: { ...earlier, [lastBasics]: row }, begin: { ...row, ...fields } })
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
