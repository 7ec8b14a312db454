import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { EditShiftsForm } from '@/features/shifts/edit/EditShiftsForm'
import { Page } from '@/shell/page/Page'
import { ClientRequestOfRoute } from './model/ClientRequestOfRoute'
import { RequestBreadcrumb } from './RequestBreadcrumb'

/** Changes all shifts of a request. */
export const ClientEditRequestPage = () => (
  <ClientRequestOfRoute
    render={(request) => (
      <RequestBreadcrumb request={request}>
        <Page type="Form">
          <EditShiftsForm
            shifts={request.shifts}
            redirectTo={null}
            // another place or role makes it another request
            onSuccess={({ records: [shift] }) => shift && getShiftPlanningUri(shift, 'Client')}
          />
        </Page>
      </RequestBreadcrumb>
    )}
  />
)
