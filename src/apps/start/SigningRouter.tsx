import type { ReactNode } from 'react'
import { getAppBrowserHistory } from '@/core/router/appHistory'
import { Router, useRouteMatch } from '@/core/router/context'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { createScreenOnDemand } from '@/shell/screenOnDemand'

/** Who has such an address can sign: it is for nobody else. */
export const signingPattern = commonRoutes.signing.sign(':c', ':secret')

const signingPage = createScreenOnDemand(
  async () => (await import('@/apps/signing/PublicSigningPage')).default,
)

/** Opens the page where contracts are signed, for which nobody has to sign in; every other address is the app's. */
export const SigningRouter = ({ children }: { children: ReactNode }) => (
  <Router history={getAppBrowserHistory()}>
    <SigningRoute>{children}</SigningRoute>
  </Router>
)

function SigningRoute({ children }: { children: ReactNode }) {
  const match = useRouteMatch(signingPattern)
  if (!match) return children
  const { c = '', secret = '' } = match.params
  return (
    <>
      <meta name="referrer" content="no-referrer" />
      <signingPage.Screen c={c} secret={secret} />
    </>
  )
}
