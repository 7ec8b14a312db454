import type { ShiftType, ShiftTypeSet } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'

export interface ShiftTypeSetFields extends Pick<ShiftTypeSet, 'title' | 'shift_filter'> {
  /** One with a known key is changed; those that are left out go. */
  shift_types: Pick<ShiftType, 'key' | 'code' | 'title' | 'days_of_week' | 'shift_attributes'>[]
}

export interface EditedShiftTypeSet extends ShiftTypeSetFields {
  id: RecordId
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_shift_type_set: (set: ShiftTypeSetFields) => void
    edit_shift_type_set: (set: EditedShiftTypeSet) => void
  }
}
