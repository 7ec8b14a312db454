/*
 * Registers the reasons for copying a shift, giving each key from the records an icon and a colour
 * for display.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { reasonForCopyingShiftKeys } from '@/domain/records/enumKeys'

export const ReasonForCopyingShift = registerEnum('ReasonForCopyingShift', reasonForCopyingShiftKeys, {
  OriginalShiftWasCancelled: { icon: 'trash', color: 'danger' },
  MultipleWorkersRequired: { icon: 'users', color: 'success' },
})
export type ReasonForCopyingShift = KeyOf<typeof ReasonForCopyingShift>
