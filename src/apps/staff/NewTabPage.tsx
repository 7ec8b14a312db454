/*
 * Shows a fixed page with a translated title, an illustration and one button that leads back to
 * the dashboard; it takes no props and keeps no state of its own.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { Page } from '@/shell/page/Page'
import { Button } from '@/ui/buttons/Button'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'

/** What a new tab of the workspace opens on. */
export function NewTabPage() {
  const { t } = useI18n('errors.new-tab')
  return (
    <Page type="Graphic" title={t('title')} icon="plus-circle">
      <IllustrationMessage image="WorkInProgress">
        <Button icon="arrow-left" linkTo={staffRoutes.dashboard} label={t('back-to-dashboard')} />
      </IllustrationMessage>
    </Page>
  )
}
