import { Page } from '@/shell/page/Page'
import { ServerShiftRatesProvider } from '../booking/ServerShiftRatesProvider'
import { ClientRequestDetails } from './ClientRequestDetails'
import { ClientRequestOfRoute } from './model/ClientRequestOfRoute'
import { ClientRequestProvider } from './model/ClientRequestProvider'

/** One request, with who wants to work and, for those who may, the choice of whom to book. */
export const ClientRequestPage = () => (
  <ClientRequestOfRoute
    render={(request) => (
      <Page type="Content" scroll={false} title={request.title}>
        <ClientRequestProvider request={request}>
          <ServerShiftRatesProvider shifts={request.shifts} workers={request.optatedWorkers}>
            <ClientRequestDetails />
          </ServerShiftRatesProvider>
        </ClientRequestProvider>
      </Page>
    )}
  />
)
