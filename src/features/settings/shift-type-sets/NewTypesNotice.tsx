import { useI18n } from '@/core/i18n/useI18n'
import type { ShiftTypeSet } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useFormData } from '@/ui/forms/useFormData'
import { useShiftTypeRates } from './useShiftTypeRates'

/** Where a rate is agreed for each type of the set, a new type has none yet: its shifts can't be booked there. */
export function NewTypesNotice({ shiftTypeSet }: { shiftTypeSet: ShiftTypeSet }) {
  const { t } = useI18n('modules.shift-types.form.types')
  const types = useFormData<ShiftTypeSet['shift_types']>('shift_types')
  const isKnown = (key: string) => shiftTypeSet.shift_types?.some((type) => type.key === key)
  const hasNew = types?.some(({ key }) => !isKnown(key)) === true
  const { length: count } = useShiftTypeRates(hasNew).filter((rates) =>
    rates.some((rate) => rate.type === 'ShiftTypeSet' && rate.shift_type_set_id === shiftTypeSet.id),
  )
  if (!count) return null
  return <InfoMessage iconColor="warning" message={t('without-rate', { count, title: shiftTypeSet.title })} />
}
