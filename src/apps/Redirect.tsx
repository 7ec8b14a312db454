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
