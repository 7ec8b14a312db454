import { Page } from '@/shell/page/Page'
import { CancelRequestShiftsForm } from './CancelRequestShiftsForm'
import { ClientRequestOfRoute } from './model/ClientRequestOfRoute'
import { RequestBreadcrumb } from './RequestBreadcrumb'
import { RequestEditorsOnly } from './RequestEditorsOnly'

/** Calls off shifts of a request. */
export const ClientCancelRequestPage = () => (
  <ClientRequestOfRoute
    render={(request) => (
      <RequestBreadcrumb request={request}>
        <Page type="Form" scroll={false}>
          <RequestEditorsOnly locationId={request.location.id} requestPath={request.clientUri.show}>
            <CancelRequestShiftsForm request={request} />
          </RequestEditorsOnly>
        </Page>
      </RequestBreadcrumb>
    )}
  />
)
