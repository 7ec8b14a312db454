import { useLayoutEffect } from 'react'
import { useHistory } from '@/core/router/context'

/** Sends everyone on; the back button skips it. */
export function Redirect({ to }: { to: string }) {
  const history = useHistory()
  useLayoutEffect(() => history.replace(to), [history, to])
  return null
}
