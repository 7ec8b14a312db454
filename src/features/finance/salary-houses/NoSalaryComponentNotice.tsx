import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useSyncResource } from '@/core/store/readers'
import { CostComponentType } from '@/domain/enums/costs'

const neededTypes: readonly CostComponentType[] = ['SalaryBase', 'SalarySurcharge']

/** Nobody has a rate, and so nobody can be booked, until there is a cost component for wages and for surcharges. */
export function NoSalaryComponentNotice() {
  const t = useBundleTranslator('settings.cost-components')
  const nameType = useEnumLabel(CostComponentType)
  const components = useSyncResource('costComponents')
  const missing = neededTypes.filter((needed) => !components.some(({ type }) => type === needed))
  if (!missing.length) return null
  const [type, other] = missing.map(nameType)
  return (
    <NothingYetNotice
      icon="exclamation-triangle"
      variant="warning"
      resource="costComponents"
      message={t('no-salary', { count: missing.length, type, other })}
      label={t('add')}
    />
  )
}
