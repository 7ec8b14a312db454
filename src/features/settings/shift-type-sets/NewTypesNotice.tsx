import { useAgreedRates } from '@/blocks/rates/useAgreedRates'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { RateAgreement, ShiftTypeSet } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useFormData } from '@/ui/forms/useFormData'

/** Where a rate is agreed for each type of the set, a new type has none yet: its shifts can't be booked there. */
export function NewTypesNotice({ shiftTypeSet }: { shiftTypeSet: ShiftTypeSet }) {
  const { t } = useI18n('modules.shift-types.form.types')
  const types = useFormData<ShiftTypeSet['shift_types']>('shift_types')
  const isKnown = (key: string) => shiftTypeSet.shift_types?.some((type) => type.key === key)
  const hasNew = types?.some(({ key }) => !isKnown(key)) === true
  const agreed = useAgreedRates(hasNew)
  const houses = useOptionalSyncResource(hasNew ? 'salaryHouses' : null)
  const isByType = (rate: RateAgreement | null | undefined) =>
    rate?.type === 'ShiftTypeSet' && rate.shift_type_set_id === shiftTypeSet.id
  const count = [
    ...agreed.filter((rates) => rates.some(isByType)),
    ...houses.filter(
      ({ rate_type, versions }) =>
        rate_type === 'ShiftTypeSet' && versions.some(({ rate_agreement }) => isByType(rate_agreement)),
    ),
  ].length
  if (!count) return null
  return <InfoMessage iconColor="warning" message={t('without-rate', { count, title: shiftTypeSet.title })} />
}
