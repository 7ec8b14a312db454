/*
 * Finds what the address asks for and shows it. ClientRequestOfRoute supplies the request, and
 * OptationOfRoute looks up the worker and then that worker's entry among those who answered. A
 * lookup that fails leads on to another page. The details are wrapped in a provider for the rates
 * of this worker on the request's shifts.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useSyncModel } from '@/core/store/readers'
import { Page } from '@/shell/page/Page'
import { ServerShiftRatesProvider } from '../booking/ServerShiftRatesProvider'
import { ClientRequestOfRoute, LeadOn } from '../requests/model/ClientRequestOfRoute'
import type { ClientRequest } from '../requests/model/clientRequest'
import { useNameOfCandidate } from '../requests/model/useNameOfCandidate'
import { ClientOptationDetails } from './ClientOptationDetails'

/** What one worker answered to a request. */
export const ClientOptationPage = () => (
  <ClientRequestOfRoute render={(request) => <OptationOfRoute request={request} />} />
)

function OptationOfRoute({ request }: { request: ClientRequest }) {
  const { t } = useI18n('client.page-titles')
  const nameOf = useNameOfCandidate(request.location)
  // A missing or malformed parameter becomes NaN, which equals no id, so it ends like an unknown
  // worker.
  const worker = useSyncModel('workers', Number(usePageRoute()?.match.params.worker))
  if (!worker) return <LeadOn to={clientRoutes.requests.index} />
  const optated = request.optatedWorkers.find(({ id }) => id === worker.id)
  // The request does exist here, so the client goes there and not to the list of requests.
  if (!optated) return <LeadOn to={request.clientUri.show} />
  return (
    <Page type="Content" scroll={false} title={t('requests>optation', { worker: nameOf(worker) })}>
      <ServerShiftRatesProvider shifts={request.shifts} workers={[worker]}>
        <ClientOptationDetails request={request} worker={worker} optations={optated.optations} />
      </ServerShiftRatesProvider>
    </Page>
  )
}
