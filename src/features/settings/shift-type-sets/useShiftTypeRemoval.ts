import { useStore } from 'jotai'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import type { ShiftTypeSet } from '@/domain/records/rates'
import { isEditableShift } from '@/domain/shifts/rules'

/** Gives what asks before a type is taken out of a set while shifts that are still to come have it. */
export function useShiftTypeRemoval(set: ShiftTypeSet | undefined) {
  const { t } = useI18n('modules.shift-types.form.in-use')
  const store = useStore()
  const shifts = useSyncContext()?.resources?.shifts
  const feedback = useFeedback()
  return async (key: string | undefined): Promise<boolean> => {
    const type = set?.shift_types?.find((one) => one.key === key)
    const holders = shifts && type ? store.get(shifts.state.all) : []
    const count = holders.filter((shift) => shift.shift_type_id === type?.id && isEditableShift(shift)).length
    if (!type || !count) return true
    const answer = await feedback?.showDialog({
      title: t('title', { title: type.title }),
      message: [t('shifts', { count }), t('question')].join('\n\n'),
      buttons: ['Yes', 'No'],
    })
    return answer === true
  }
}
