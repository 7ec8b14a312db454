import { useAuthContext } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { useLogout } from './useLogout'

/** Where the app of who is signed in can't start: nobody else could use the device without it. */
export const LogoutOffer = () => useAuthContext()?.user && <LogoutButton />

function LogoutButton() {
  const { t } = useI18n('auth.layout')
  return <LinkButton muted label={t('not-me')} onClick={useLogout({ isOther: true })} />
}
