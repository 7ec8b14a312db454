import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Callout } from '@/ui/primitives/notices/Callout'

/** Without a cost component for it, there is nothing in the formula to enter a margin in. */
export function NoMediationNotice() {
  const { t } = useI18n('settings.cost-components')
  return (
    <Callout
      icon="exclamation-triangle"
      variant="warning"
      margin={[2, 0]}
      message={t('no-mediation')}
      actions={[
        {
          key: 'create',
          icon: modelIcons.costComponent.icon,
          label: t('add'),
          uri: staffRoutes.settings('costComponents').create,
          openLinkInNewTab: true,
        },
      ]}
    />
  )
}
