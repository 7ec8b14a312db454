/*
 * Lets a client change the shifts of one request together, in the shared form for editing shifts.
 * Above the form stand the notices that depend on the request as it is now; those in placeNotice
 * stand inside the form, as one of them reads what is filled in there. After saving, the form has
 * no fixed page to go to: the path is made from the first shift that comes back, and there is none
 * if no record does.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import type { CommonShiftAttributes } from '@/domain/actions/shifts'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { useClientOpenShifts } from '@/domain/clients/currentClient'
import { followClientMove } from '@/features/shifts/edit/clientMove'
import { EditShiftsForm } from '@/features/shifts/edit/EditShiftsForm'
import { findCommonAttributes } from '@/features/shifts/edit/editRequest'
import { Page } from '@/shell/page/Page'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { BookedNotice } from './BookedNotice'
import { ClientRequestOfRoute } from './model/ClientRequestOfRoute'
import { type ClientRequest, isOfRequest } from './model/clientRequest'
import { RequestBreadcrumb } from './RequestBreadcrumb'
import { RequestEditorsOnly } from './RequestEditorsOnly'

/** Changes all shifts of a request. */
export const ClientEditRequestPage = () => (
  <ClientRequestOfRoute
    keepsShifts
    render={(request) => (
      <RequestBreadcrumb request={request}>
        <Page type="Form">
          <RequestEditorsOnly locationId={request.location.id} requestPath={request.clientUri.show}>
            <Flex vertical gap={2}>
              <ReactionsNotice request={request} />
              <BookedNotice request={request} deed="edit" />
              <EditShiftsForm
                shifts={request.shifts}
                placeNotice={
                  <>
                    <AllShiftsNotice request={request} />
                    <JoinedShiftsNotice request={request} />
                  </>
                }
                redirectTo={null}
                // another place or role makes it another request
                onSuccess={({ records: [shift] }) => shift && getShiftPlanningUri(shift, 'Client')}
              />
            </Flex>
          </RequestEditorsOnly>
        </Page>
      </RequestBreadcrumb>
    )}
  />
)

/** Whoever comes from one shift may want to move that one only. */
function AllShiftsNotice({ request: { shifts } }: { request: ClientRequest }) {
  const { t } = useI18n('client.requests.edit')
  // With a single shift there is nothing else that could move along. From two on, the message
  // gives the total, the shift the user came from included.
  if (shifts.length < 2) return null
  return <Callout icon="info-circle" message={t('all-shifts', { total: shifts.length })} />
}

/** Shifts that come among others are one request with them, and can't be moved back by themselves. */
function JoinedShiftsNotice({ request: { shifts } }: { request: ClientRequest }) {
  const { t } = useI18n('client.requests.edit')
  const openShifts = useClientOpenShifts()
  const records = useSyncResources('flowConfigurations', 'jobs', 'locations', 'pools')
  const chosen = useFormData<CommonShiftAttributes>('common_attributes')
  // Works out where the shifts would end up if the form were saved now: from what they have in
  // common today, what is filled in, and the records that the two refer to. As it reads unsaved
  // values, the notice follows each change of place, role or job.
  const { location_id, role_id, job_id, flow_preset } = followClientMove(
    findCommonAttributes(shifts),
    chosen,
    records,
  )
  // The test is for the request as it would be after the move, the way of booking included: shifts
  // at the same place and role but with another flow are not joined. A job that is undefined
  // becomes null, the value for having none.
  const isJoined = isOfRequest({
    locationId: location_id,
    roleId: role_id,
    jobId: job_id ?? null,
    clientCanBook: flow_preset === 'ClientCanBook',
  })
  // The request's own shifts are left out by id, because without a move they pass the test
  // themselves. Moving 2 shifts to a request that has 3 open ones gives a count of 3, not 5.
  const others = openShifts.filter((shift) => isJoined(shift) && !shifts.some(({ id }) => id === shift.id))
  if (!others.length) return null
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      message={t('joined-shifts', { count: others.length })}
    />
  )
}

/** Workers respond to a shift as it is. */
function ReactionsNotice({ request }: { request: ClientRequest }) {
  const { t } = useI18n('client.requests.edit')
  // Only reactions that still stand matter here, so a request with nothing but withdrawn ones
  // gives no warning.
  const count = request.activeOptatedWorkers.length
  // from the others the agency chooses
  if (!count || !request.flowPreset.clientCanBook) return null
  return <Callout icon={modelIcons.optation.icon} variant="warning" message={t('reactions', { count })} />
}
