import { useLayoutEffect } from 'react'
import { useHistory } from '@/core/router/context'

/**
 * Sends everyone on with what the address asks for, such as the shift inspector, unless the new one asks for
 * something itself; the back button skips it.
 */
export function Redirect({ to }: { to: string }) {
  const history = useHistory()
  useLayoutEffect(() => {
    history.replace(to.includes('?') ? to : `${to}${history.location.search}`)
  }, [history, to])
  return null
}

/** The screen of a page that only sends on, which links to it can know beforehand. */
export const sendsOnTo = (redirectTo: string) =>
  Object.assign(() => <Redirect to={redirectTo} />, { redirectTo })
