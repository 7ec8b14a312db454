import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory, useLocation } from '@/core/router/context'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useIsStoreOutdated } from '@/core/store/context'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { useClientOpenShifts } from '@/domain/clients/currentClient'
import type { RecordId } from '@/domain/records/values'
import { useHasLocationRole } from '@/domain/shifts/permissions'
import { shiftViewerRoles } from '@/domain/shifts/rules'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import type { ClientRequest } from './clientRequest'
import { useClientRequest } from './useClientRequest'

interface ClientRequestOfRouteProps {
  render: (request: ClientRequest) => ReactNode
}

/**
 * A page of the request in its address. Once that has no open shifts any more, it leads to the request that has
 * them now, or else to all requests.
 */
export function ClientRequestOfRoute({ render }: ClientRequestOfRouteProps) {
  const request = useClientRequest()
  const isOutdated = useIsStoreOutdated()
  const changedUri = useChangedRequestUri(request)
  // a colleague of another location may have sent the link
  const mayView = useHasLocationRole(shiftViewerRoles, Number(usePageRoute()?.match.params.location))
  const { t } = useI18n('client')
  if (request) return render(request)
  // a new request is there after the next sync that succeeds
  if (isOutdated) return <LoadingScreen />
  return changedUri ? (
    <LeadOn to={changedUri} reason={t('requests.changed')} />
  ) : (
    <LeadOn
      to={clientRoutes.requests.index}
      reason={mayView ? t('create-bookings.no-longer-open.message') : t('requests.no-access')}
    />
  )
}

/** Where the shown shifts are since someone gave them another place, role, job or flow. */
function useChangedRequestUri(request: ClientRequest | undefined): string | undefined {
  const address = usePageRoute()?.match.url
  const openShifts = useClientOpenShifts()
  const shown = useRef<{ address?: string; ids: readonly RecordId[] }>(undefined)
  useEffect(() => {
    if (request) shown.current = { address, ids: request.shifts.map(({ id }) => id) }
  }, [request, address])
  if (request || shown.current?.address !== address) return undefined
  const changed = openShifts.find(({ id }) => shown.current?.ids.includes(id))
  return changed && getShiftPlanningUri(changed, 'Client')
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
    if (history.location.pathname !== pathname || pathname === to) return
    history.replace(to)
    if (reason) feedback?.toast.info(reason)
  }, [history, feedback, pathname, to, reason])
  return null
}
