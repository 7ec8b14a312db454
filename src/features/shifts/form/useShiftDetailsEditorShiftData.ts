import { useMemo } from 'react'
import { useSyncModel } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'
import type { FormApi } from '@/ui/forms/engine/form'
import { useFormData } from '@/ui/forms/useFormData'
import type { ShiftDayValues } from './shiftDays'
import { buildShiftOfRow, type ShiftBatchFields, type ShiftDetailsEditorShiftData } from './shiftOfRow'

/** Where, what and under which rules the shift of a row is; null while that isn't chosen. */
export function useShiftParties(shift: Shift | undefined, form?: FormApi) {
  const attributes = useFormData<ShiftBatchFields | undefined>('shift_attributes', form)
  const source = attributes ?? shift
  const location = useSyncModel('locations', source?.location_id)
  const role = useSyncModel('roles', source?.role_id)
  const flowConfiguration = useSyncModel('flowConfigurations', source?.flow_configuration_id)
  return { attributes, location, role, flowConfiguration }
}

interface RowOfShift {
  /** Where the row stands in the form; by default the form is about one shift. */
  name?: string
  /** The one that is edited. */
  shift?: Shift
}

/** The shift that a row stands for. Fails while location, role or flow configuration aren't chosen. */
export function useShiftDetailsEditorShiftData(
  { name, shift }: RowOfShift,
  form?: FormApi,
): ShiftDetailsEditorShiftData {
  const row = useFormData<ShiftDayValues | undefined>(name, form)
  const { attributes, location, role, flowConfiguration } = useShiftParties(shift, form)
  const placement = useSyncModel('placements', shift?.placement_id)
  const worker = useSyncModel('workers', shift?.worker_id)
  return useMemo(
    () => buildShiftOfRow({ row, shift, attributes, location, role, flowConfiguration, placement, worker }),
    [row, shift, attributes, location, role, flowConfiguration, placement, worker],
  )
}
