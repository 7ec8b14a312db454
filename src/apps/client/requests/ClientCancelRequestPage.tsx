import { Page } from '@/shell/page/Page'
import { CancelRequestShiftsForm } from './CancelRequestShiftsForm'
import { ClientRequestOfRoute } from './model/ClientRequestOfRoute'
import { RequestBreadcrumb } from './RequestBreadcrumb'

/** Calls off shifts of a request. */
export const ClientCancelRequestPage = () => (
  <ClientRequestOfRoute
    render={(request) => (
      <RequestBreadcrumb request={request}>
        <Page type="Form" scroll={false}>
          <CancelRequestShiftsForm request={request} />
        </Page>
      </RequestBreadcrumb>
    )}
  />
)
