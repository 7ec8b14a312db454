import { useAuth } from '@/core/auth/context'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { CenteredContent } from '@/ui/primitives/CenteredContent'
import { NotImplementedNotice } from '@/ui/primitives/NotImplementedNotice'

export default function SignupApp() {
  const { logout } = useAuth()
  return (
    <CenteredContent>
      <NotImplementedNotice />
      <LinkButton label="Uitloggen" onClick={() => logout()} />
    </CenteredContent>
  )
}
