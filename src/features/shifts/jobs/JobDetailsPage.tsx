/*
 * Lays out a job's properties in one tile and a worker's view of it in another. The job passed in
 * supplies both, except for the number of shifts: that is asked of the server, with the stored
 * shifts as a stopgap. The worker's view is rendered within a find-work context, which needs a
 * worker from the store.
 */
import { FindWorkPreviewProvider } from '@/blocks/find-work/FindWorkPreviewProvider'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { PropertyList } from '@/domain/display/properties/PropertyList'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { RoleLabel } from '@/domain/labels/RoleLabel'
import { UserLabel } from '@/domain/labels/UserLabel'
import type { Job } from '@/domain/records/shifts'
import { useRandomModel } from '@/domain/store/useRandomModel'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { YesNoLabel } from '@/ui/primitives/YesNoLabel'
import { JobPreview } from './form/JobPreview'

/** What a job is about, and how workers see it. */
export function JobDetailsPage({ job }: { job: Job }) {
  const { t, tt, word } = useI18n('modules.job.details')
  // The preview needs some worker to be shown as. When the store yields none, its tile is left out
  // and the properties stand alone.
  const anyWorker = useRandomModel('workers')
  // Title, role and cost center keep their row when empty, the latter two with a placeholder.
  // Internal title, client, location and creator give a falsy entry instead of a row.
  const { internal_title, can_have_shifts, role, client, location, created_by_user } = job
  return (
    <DashboardGrid>
      <DashboardGridItem title={t('info.title')} icon="info" unpadded>
        <PropertyList
          properties={[
            { key: 'title', value: tt(job.title) },
            internal_title && { key: 'internal_title', value: internal_title },
            { key: 'can_have_shifts', value: <YesNoLabel value={can_have_shifts} /> },
            { key: 'role_id', value: role ? <RoleLabel role={role} /> : '-' },
            client && { key: 'client_id', value: <ClientLabel client={client} link /> },
            location && { key: 'location_id', value: <LocationLabel location={location} link /> },
            can_have_shifts && {
              key: 'shifts',
              label: word('shifts'),
              value: <ShiftCount job={job} />,
            },
            created_by_user && { key: 'created_by_user_id', value: <UserLabel user={created_by_user} /> },
            { key: 'cost_center', value: job.cost_center || <EmptyValue /> },
          ]}
        />
      </DashboardGridItem>
      {anyWorker && (
        <DashboardGridItem title={t('preview-as-worker')} icon={modelIcons.worker.icon}>
          <FindWorkPreviewProvider worker={anyWorker}>
            <JobPreview job={job} />
          </FindWorkPreviewProvider>
        </DashboardGridItem>
      )}
    </DashboardGrid>
  )
}

/** As many as the job's table lists: the store lacks those of long ago. */
function ShiftCount({ job: { id, shifts = [] } }: { job: Job }) {
  // A component of its own, so the query runs only for jobs that can have shifts.
  const { word } = useI18n()
  // Only the total is used, so a page of one record is enough, however many shifts there are.
  const { pageInfo } = useUpToDateApiQuery(
    '/compositions/shifts/shift_table',
    { filter: filterFromObject({ job_id: id }), pageSize: 1 },
    ['shifts'],
    { isSilent: true },
  )
  // A total of 0 is an answer and must stand, which is why this tests for a missing value rather
  // than a falsy one: with total 0 and three stored shifts it shows 0. Without a total and without
  // stored shifts it is 0 as well.
  return word('x-shifts', { count: pageInfo?.totalRecords ?? shifts.length })
}
