/*
 * Picks a check by the type of the signed-in user, and that check draws the children only when it
 * finds a profile. Staff pass without one, and so does a visitor who isn't signed in. Anyone else
 * without a profile gets a page with the agency's contacts and a button to log out.
 */
import { Fragment, type ReactNode } from 'react'
import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { useCurrentClientContact } from '@/domain/shifts/permissions'
import { useCurrentWorker } from '@/domain/workers/currentWorker'
import { Button } from '@/ui/buttons/Button'
import { Paragraph } from '@/ui/primitives/text/Text'
import { TenantHelpContacts } from '../help/TenantHelpContacts'
import { useConfirmedLogout } from '../sign-in/useConfirmedLogout'
import { GuardPage } from './GuardPage'

interface ProfileCheckProps {
  children: ReactNode
}

/** Opens a portal only to who has a profile there: an account may outlast it. */
export function ProfileCheck({ children }: ProfileCheckProps) {
  const { user } = useAuth()
  // A component is chosen rather than a hook, as hooks may not be called by condition. When the
  // type changes, React mounts another check, and the children start anew with it.
  const Check = user ? checks[user.type] : Fragment
  return <Check>{children}</Check>
}

const WorkerCheck = ({ children }: ProfileCheckProps) => (useCurrentWorker() ? children : <MissingProfile />)

const ClientCheck = ({ children }: ProfileCheckProps) =>
  useCurrentClientContact(true) ? children : <MissingProfile />

/**
 * Each user type needs an entry: a missing one would leave Check undefined, which React can't
 * draw.
 */
const checks = { Worker: WorkerCheck, Client: ClientCheck, Staff: Fragment }

function MissingProfile() {
  const { t } = useI18n('auth.no-profile')
  const { name } = useTenant().tenant
  const logout = useConfirmedLogout()
  return (
    <GuardPage title={t('title')} icon="address-card" image="NotFound">
      <Paragraph>{t('message', { agency: name })}</Paragraph>
      <TenantHelpContacts wrap />
      <Button icon="sign-out" label={t('logout')} onClick={logout} />
    </GuardPage>
  )
}
