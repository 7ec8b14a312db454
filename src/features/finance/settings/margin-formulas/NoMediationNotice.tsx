import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import { useI18n } from '@/core/i18n/useI18n'

/** Without a cost component for it, there is nothing in the formula to enter a margin in. */
export function NoMediationNotice() {
  const { t } = useI18n('settings.cost-components')
  return (
    <NothingYetNotice
      icon="exclamation-triangle"
      variant="warning"
      resource="costComponents"
      message={t('no-mediation')}
      label={t('add')}
      margin={[2, 0]}
    />
  )
}
