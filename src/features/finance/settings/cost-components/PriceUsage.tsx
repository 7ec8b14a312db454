import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { CostComponent } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { useAlikeTypes } from './useAlikeTypes'

/** Shifts that are priced with it, booked ones too, have no price without it. */
export function PriceUsage({ costComponent }: { costComponent: CostComponent }) {
  const t = useBundleTranslator('settings.cost-components')
  if (!useAlikeTypes(costComponent)) return null
  return <InfoMessage iconColor="warning" message={t('price-usage')} margin={[0, 0, 3]} />
}
