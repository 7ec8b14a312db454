import { type ReactNode, useLayoutEffect } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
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
  const { t } = useI18n('client.create-bookings.no-longer-open')
  if (request) return render(request)
  // a new request is there after the next sync that succeeds
  return isOutdated ? <LoadingScreen /> : <LeadOn to={clientRoutes.requests.index} reason={t('message')} />
}

interface LeadOnProps {
  to: string
  /** Told to whoever is led away. */
  reason?: string
}

/** Takes the place of a page whose records are gone. Whoever is leaving it already goes where they go. */
export function LeadOn({ to, reason }: LeadOnProps) {
  const history = useHistory()
  const feedback = useFeedback()
  const { pathname } = useLocation()
  useLayoutEffect(() => {
    if (history.location.pathname !== pathname) return
    history.replace(to)
    if (reason) feedback?.toast.info(reason)
  }, [history, feedback, pathname, to, reason])
  return null
}
