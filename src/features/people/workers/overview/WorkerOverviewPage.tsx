/*
 * Brings the main facts about one worker together in a grid: profile, signup, documents, coming
 * and past shifts, and placements. Most cards get the worker and find their own data; the past
 * shifts are selected here and passed on, together with a link to the full table. The signup card
 * appears only if the worker has a user with a signup state.
 */
import { DocumentsSummary } from '@/blocks/documents/DocumentsSummary'
import { UpcomingPlannedShifts } from '@/blocks/shifts/summaries/UpcomingPlannedShifts'
import { WorkedShiftsPerWeek } from '@/blocks/shifts/summaries/WorkedShiftsPerWeek'
import { getFirstWholeWeek } from '@/blocks/shifts/summaries/weeks'
import { WorkerInfoCard } from '@/blocks/workers/WorkerInfo'
import { daysFrom } from '@/core/dates/days'
import { useToday } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { withFilterParameter } from '@/core/query/withFilterParameter'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { WorkerProfileCard } from '@/domain/display/worker/WorkerProfileCard'
import type { Worker } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { Button } from '@/ui/buttons/Button'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { DashboardGrid } from '@/ui/grid/DashboardGrid'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { Box } from '@/ui/primitives/layout/Box'
import { UserSignupStateCard } from './UserSignupStateCard'
import { WorkerPlacementsCard } from './WorkerPlacementsCard'

/**
 * These are the categories asked of the summary; the button below it leads to the page with the
 * documents.
 */
const summarizedDocuments = ['ID', 'Resume', 'Certificate'] as const

/** Who a worker is, and what they have done and will do. */
export function WorkerOverviewPage({ worker }: { worker: Worker }) {
  const { t } = useI18n('staff.workers')
  const { documents, shifts: shiftsPage } = staffRoutes.workers.show(worker.id)
  // by itself that page begins today
  const allShiftsUri = withFilterParameter(shiftsPage, { q: [] })
  // Selects shifts of this worker that are Booked or Declared, up to and including yesterday: on a
  // Thursday the range ends on Wednesday, so a shift of today isn't counted even if it is already
  // declared. The range starts at the first whole week after the sync cutoff, so that a partly
  // loaded week doesn't look like a quiet one. Both dates come from hooks inside the argument, so
  // this call must run on every render and can't move behind a condition.
  const workedShifts = useSyncFilteredModels('shifts', {
    worker_id: worker.id,
    status: ['Booked', 'Declared'],
    date: {
      type: 'Date',
      operator: 'BETWEEN',
      // of the week before, the store may hold a few days only
      value: getFirstWholeWeek(useShiftSyncCutoffDate()),
      valueMax: daysFrom(useToday(), -1),
    },
  })
  return (
    <DashboardGrid>
      <DashboardGridItem unpadded>
        <WorkerProfileCard worker={worker} asHeader showPools />
      </DashboardGridItem>
      <WorkerInfoCard worker={worker} />
      {worker.user?.signup_state && <UserSignupStateCard user={worker.user} />}
      <DocumentsSummary model={worker} showCategories={summarizedDocuments}>
        <Box padding={[0, 2, 2]}>
          <Button plain label={t('details.view-all-documents')} linkTo={documents} />
        </Box>
      </DocumentsSummary>
      <UpcomingPlannedShifts worker={worker} />
      <DashboardGridItem title={t('details.worked-shifts')} icon="calendar-check">
        <WorkedShiftsPerWeek shifts={workedShifts} allShiftsUri={allShiftsUri} />
      </DashboardGridItem>
      <WorkerPlacementsCard worker={worker} />
    </DashboardGrid>
  )
}
