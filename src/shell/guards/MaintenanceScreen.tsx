import { useI18n } from '@/core/i18n/useI18n'
import { Paragraph, Text } from '@/ui/primitives/text/Text'
import { GuardPage } from './GuardPage'

/** Stands in place of an app that can't start while the platform is being updated. */
export function MaintenanceScreen() {
  const { t } = useI18n('errors.maintenance')
  return (
    <GuardPage title={t('title')} icon="shovel" image="WorkInProgress">
      <Paragraph>{t('message')}</Paragraph>
      <Text muted>Zodra het kan, gaat deze pagina vanzelf verder.</Text>
    </GuardPage>
  )
}
