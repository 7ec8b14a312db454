/*
 * Renders the page a contact gets stuck on without a role: a message that names the tenant, the
 * tenant's help contacts, and two ways on, to the contact's own profile or out of the session. The
 * page keeps no state and reads nothing itself but the tenant, whose name goes into the message.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { useTenant } from '@/core/tenant/context'
import { TenantHelpContacts } from '@/shell/help/TenantHelpContacts'
import { Page } from '@/shell/page/Page'
import { useConfirmedLogout } from '@/shell/sign-in/useConfirmedLogout'
import { Button } from '@/ui/buttons/Button'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Paragraph } from '@/ui/primitives/text/Text'

/** Tells a contact without a role at any location who can give them one. */
export function NoRolePage() {
  const { t } = useI18n('client.no-role')
  const { tenant } = useTenant()
  // The hook only hands over the handler; nothing happens until the button is clicked.
  const logout = useConfirmedLogout()
  return (
    <Page type="Graphic">
      <IllustrationMessage image="WorkInProgress" title={t('title')}>
        <Paragraph>{t('message', { agency: tenant.name })}</Paragraph>
        <TenantHelpContacts wrap justifyContent="center" />
        <Flex wrap gap={2}>
          <Button icon="address-card" label={t('account')} linkTo={commonRoutes.myProfile.index} />
          <Button plain icon="sign-out" label={t('logout')} onClick={logout} />
        </Flex>
      </IllustrationMessage>
    </Page>
  )
}
