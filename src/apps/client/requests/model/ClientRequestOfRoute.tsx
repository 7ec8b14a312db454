import { type ReactNode, useLayoutEffect } from 'react'
import { useHistory, useLocation } from '@/core/router/context'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useIsStoreOutdated } from '@/core/store/context'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import type { ClientRequest } from './clientRequest'
import { useClientRequest } from './useClientRequest'

interface ClientRequestOfRouteProps {
  render: (request: ClientRequest) => ReactNode
}

/** A page of the request in its address; once that has no open shifts any more, it leads to all requests. */
export function ClientRequestOfRoute({ render }: ClientRequestOfRouteProps) {
  const request = useClientRequest()
  const isOutdated = useIsStoreOutdated()
  if (request) return render(request)
  // a new request is there after the next sync that succeeds
  return isOutdated ? <LoadingScreen /> : <LeadOn to={clientRoutes.requests.index} />
}

/** Takes the place of a page whose records are gone. Whoever is leaving it already goes where they go. */
export function LeadOn({ to }: { to: string }) {
  const history = useHistory()
  const { pathname } = useLocation()
  useLayoutEffect(() => {
    if (history.location.pathname === pathname) history.replace(to)
  }, [history, pathname, to])
  return null
}
