/*
 * Groups the owner's open shifts into requests and hands these to a provider, from which the list
 * inside the scroll box takes its records.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ScrollBox } from '@/ui/primitives/layout/ScrollBox'
import { ActiveRequestsList } from './ActiveRequestsList'
import { type RequestOwner, useActiveRequests } from './useActiveRequests'

/** What a client or a location still asks workers for. */
export function ActiveRequestsCard(owner: RequestOwner) {
  const { t } = useI18n('modules.requests.active-requests.grid-item')
  // Holds requests, not shifts: five open shifts for the same location, role and job add one to
  // the count in the title.
  const requests = useActiveRequests(owner)
  return (
    <DashboardGridItem title={t('title')} icon={modelIcons.request.icon} count={requests.length} unpadded>
      <ScrollBox height={400}>
        <DataProvider records={requests} disableFilters disableSorting>
          <ActiveRequestsList inline />
        </DataProvider>
      </ScrollBox>
    </DashboardGridItem>
  )
}
