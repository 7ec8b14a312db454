import { type ReactNode, useEffect, useLayoutEffect, useRef } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory, useLocation } from '@/core/router/context'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useIsStoreOutdated } from '@/core/store/context'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { useClientOpenShifts } from '@/domain/clients/currentClient'
import { useHasLocationRole } from '@/domain/shifts/permissions'
import { shiftViewerRoles } from '@/domain/shifts/rules'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import type { ClientRequest } from './clientRequest'
import { useClientRequest } from './useClientRequest'

interface ClientRequestOfRouteProps {
  render: (request: ClientRequest) => ReactNode
  /** Stays with shifts that someone else gives another place, role, job or flow: what is filled in would be lost. */
  keepsShifts?: boolean
}

/**
 * A page of the request in its address. Once that has no open shifts any more, it leads to the request that has
 * them now, or else to all requests.
 */
export function ClientRequestOfRoute({ render, keepsShifts }: ClientRequestOfRouteProps) {
  const request = useClientRequest()
  const isOutdated = useIsStoreOutdated()
  const changed = useChangedRequest(request)
  // a colleague of another location may have sent the link
  const mayView = useHasLocationRole(shiftViewerRoles, Number(usePageRoute()?.match.params.location))
  const { t } = useI18n('client')
  if (request) return render(request)
  if (changed && keepsShifts) return render(changed.shown)
  // a new request is there after the next sync that succeeds
  if (isOutdated) return <LoadingScreen />
  return changed ? (
    <LeadOn to={changed.uri} reason={t('requests.changed')} />
  ) : (
    <LeadOn
      to={clientRoutes.requests.index}
      reason={mayView ? t('create-bookings.no-longer-open.message') : t('requests.no-access')}
    />
  )
}

/**
 * The request as it was shown, and where its shifts are since someone gave them another place, role, job or flow.
 * The way back from its pages leads there too.
 */
function useChangedRequest(request: ClientRequest | undefined) {
  const address = usePageRoute()?.match.url
  const openShifts = useClientOpenShifts()
  const last = useRef<{ address?: string; shown: ClientRequest }>(undefined)
  useEffect(() => {
    if (request) last.current = { address, shown: request }
  }, [request, address])
  if (request || last.current?.address !== address) return undefined
  const shown = last.current?.shown
  const changed = openShifts.find(({ id }) => shown?.shifts.some((shift) => shift.id === id))
  if (!shown || !changed) return undefined
  const uri = getShiftPlanningUri(changed, 'Client')
  return { shown: { ...shown, clientUri: { ...shown.clientUri, show: uri } }, uri }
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
