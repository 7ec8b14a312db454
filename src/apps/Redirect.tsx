import { useLayoutEffect } from 'react'
import { useHistory } from '@/core/router/context'

/** Sends everyone on with what the address asks for, such as the shift inspector; the back button skips it. */
function Redirect({ to }: { to: string }) {
  const history = useHistory()
  useLayoutEffect(() => history.replace(`${to}${history.location.search}`), [history, to])
  return null
}

/** The screen of a page that only sends on, which links to it can know beforehand. */
export const sendsOnTo = (redirectTo: string) =>
  Object.assign(() => <Redirect to={redirectTo} />, { redirectTo })
