/*
 * Shows one availability request as a dashboard tile: what was sent, how many have answered, and a
 * link to the roster if it went to a pool. The counting is left to countAnswers, which sets the
 * request beside the recipients of other requests.
 */
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useOptionalSyncResource } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import { Percentage } from '@/domain/display/values/Percentage'
import type { AvailabilityRequest } from '@/domain/records/planning'
import { Button } from '@/ui/buttons/Button'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Text } from '@/ui/primitives/text/Text'
import { countAnswers } from './latestRequest'

/** A request for availability, and how many have answered it. */
export function AvailabilityRequestSummary({ request }: { request: AvailabilityRequest }) {
  const { t, word } = useI18n('modules.availability-requests.grid-items.summary')
  const { formatDateRange } = useLocale()
  const { pool_id, shift_type_set, created_by_user, from_date, through_date, recipients = [] } = request
  // Without a sender or a set of shift types the entry itself is undefined or null, so this list
  // can have gaps that PropertyGrid gets as they are.
  const basics = [
    { key: 'sent_at', value: request.created_at },
    created_by_user && { key: 'sent_by', value: formatPersonName(created_by_user) },
    { key: 'period', icon: 'calendar' as const, value: formatDateRange(from_date, through_date) },
    shift_type_set && {
      key: 'shift_type_set_id',
      icon: modelIcons.shiftTypeSet.icon,
      value: shift_type_set.title,
    },
  ]
  // The number of those asked comes from the request alone; the answers also need the recipients
  // in the store, which is why Responses is a component that reads them itself.
  const response = [
    { key: 'number_of_recipients', value: word('x-workers', { count: recipients.length }) },
    { key: 'responses', label: t('responses'), value: <Responses request={request} /> },
  ]
  return (
    <DashboardGridItem title={t('title')} icon={modelIcons.availabilityRequest.icon}>
      <PropertyGrid
        margin={[0, 0, 2]}
        properties={[
          { key: 'basics', properties: basics },
          { key: 'response', properties: response },
        ]}
      />
      {pool_id && (
        <Button
          plain
          icon={modelIcons.roster.icon}
          label={t('view-roster')}
          linkTo={`${staffRoutes.pools.roster(pool_id)}?datum=${from_date}`}
        />
      )}
    </DashboardGridItem>
  )
}

function Responses({ request }: { request: AvailabilityRequest }) {
  // A request without its recipients loaded counts as zero asked. The percentage is then left out,
  // as there is nothing to divide by: "0 / 0", against "3 / 8 (38%)".
  const total = request.recipients?.length ?? 0
  // Workers who gave their answer to another request for the same dates are included, so this can
  // exceed the number of recipients with a responded_at of their own.
  const responded = countAnswers(request, useOptionalSyncResource('availabilityRequestRecipients'))
  return (
    <>
      {responded} / {total}{' '}
      {total > 0 && (
        <Text muted>
          (<Percentage value={responded} total={total} format="0" />)
        </Text>
      )}
    </>
  )
}
