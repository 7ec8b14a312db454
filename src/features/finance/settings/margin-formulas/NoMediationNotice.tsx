import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import { useI18n } from '@/core/i18n/useI18n'
import type { MarginFormulaSourceRate } from '@/domain/records/enumKeys'

/**
 * Without a cost component for it, there is nothing in the formula to enter a margin in, and what a rate of the
 * client leaves can't be booked.
 */
export function NoMediationNotice({ sourceRate }: { sourceRate: MarginFormulaSourceRate }) {
  const { t } = useI18n('settings.cost-components')
  return (
    <NothingYetNotice
      icon="exclamation-triangle"
      variant="warning"
      resource="costComponents"
      message={t(sourceRate === 'ClientRate' ? 'no-mediation-amount' : 'no-mediation')}
      label={t('add')}
      margin={[2, 0]}
    />
  )
}
