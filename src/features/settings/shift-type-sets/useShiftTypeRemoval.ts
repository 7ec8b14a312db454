import { useStore } from 'jotai'
import { useRemovalQuestion } from '@/blocks/settings/useRemovalQuestion'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import { compact } from '@/core/util/lists'
import type { RateAgreement, ShiftTypeSet } from '@/domain/records/rates'
import { isEditableShift, isOpenShift } from '@/domain/shifts/rules'
import { useShiftTypeRates } from './useShiftTypeRates'

/** Gives what asks before a type is taken out of a set while shifts that are still to come have it. */
export function useShiftTypeRemoval(set: ShiftTypeSet | undefined) {
  const namespace = 'modules.shift-types.form.in-use'
  const { t } = useI18n(namespace)
  const store = useStore()
  const shifts = useSyncContext()?.resources?.shifts
  const agreed = useShiftTypeRates(set !== undefined)
  const confirm = useRemovalQuestion(namespace)
  return (key: string | undefined): Promise<boolean> => {
    const type = set?.shift_types?.find((one) => one.key === key)
    const holders = (shifts && type ? store.get(shifts.state.all) : []).filter(
      (shift) => shift.shift_type_id === type?.id && isEditableShift(shift),
    )
    // rates that were filled in before another kind was chosen are stored too, but out of sight
    const isByType = (rate: RateAgreement) =>
      rate.type === 'ShiftTypeSet' && type && rate.shift_type_rates?.[type.key]
    const losesRate = holders.some(isOpenShift) && agreed.some((rates) => rates.some(isByType))
    return confirm(
      type?.title,
      compact([holders.length > 0 && t('shifts', { count: holders.length }), losesRate && t('rates')]),
    )
  }
}
