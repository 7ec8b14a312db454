import { useLogout } from '@/shell/sign-in/useLogout'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { CenteredContent } from '@/ui/primitives/CenteredContent'
import { NotImplementedNotice } from '@/ui/primitives/NotImplementedNotice'

export default function SignupApp() {
  const logout = useLogout()
  return (
    <CenteredContent>
      <NotImplementedNotice />
      <LinkButton label="Uitloggen" onClick={logout} />
    </CenteredContent>
  )
}
