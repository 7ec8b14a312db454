import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { Shift } from '@/domain/records/shifts'
import type { MetaEntry } from '@/ui/lists/MetaList'

/** Gives what a list tells of a shift that is no ordinary one: that it is a sleeping or stand-by duty. */
export function useOnCallMeta(): (shift: Pick<Shift, 'on_call_shift_type'>) => MetaEntry {
  const getLabel = useEnumLabel(OnCallShiftType)
  return ({ on_call_shift_type: type }) =>
    type && { key: 'on-call', ...OnCallShiftType.enum[type], label: getLabel(type) }
}
