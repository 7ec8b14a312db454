/*
 * Puts together what a client may see of one worker: profile, details, documents and upcoming
 * shifts. Above the profile comes a notice if the worker has an active answer to a request that
 * the client can still book. The notice finds its request by matching two sets of synced records
 * and leads to that answer; the rest of the page works from the worker that is passed in.
 */
import { DocumentsSummary } from '@/blocks/documents/DocumentsSummary'
import { UpcomingPlannedShifts } from '@/blocks/shifts/summaries/UpcomingPlannedShifts'
import { WorkerInfoCard } from '@/blocks/workers/WorkerInfo'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useClientOpenShifts } from '@/domain/clients/currentClient'
import { WorkerProfileCard } from '@/domain/display/worker/WorkerProfileCard'
import { getLocationName } from '@/domain/labels/locationName'
import type { Worker } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { GridPage } from '@/shell/page/GridPage'
import { Button } from '@/ui/buttons/Button'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Row } from '@/ui/primitives/layout/Row'
import { Callout } from '@/ui/primitives/notices/Callout'
import { shiftsLink } from './shiftsLink'

interface WorkerProps {
  worker: Worker
}

/** Who a worker is, for a client that they work for or want to. */
export function ClientWorkerPage({ worker }: WorkerProps) {
  const { t } = useI18n('client.workers.show')
  // The filter names a single worker but uses IN, which takes a list, so the id is wrapped in an
  // array.
  const allShiftsUri = shiftsLink({
    q: [{ key: 'worker_id', type: 'ModelId', operator: 'IN', values: [worker.id] }],
  })
  return (
    <GridPage>
      <DashboardGridItem basic unpadded>
        <Flex vertical gap={2}>
          <ReactionNotice worker={worker} />
          <WorkerProfileCard worker={worker} asHeader showPools />
        </Flex>
      </DashboardGridItem>
      <WorkerInfoCard worker={worker} />
      <DocumentsSummary model={worker} />
      <UpcomingPlannedShifts worker={worker}>
        <Row margin={[2, 0, 0]}>
          <Button
            plain
            label={t('view-all-shifts', { name: worker.user?.first_name })}
            linkTo={allShiftsUri}
          />
        </Row>
      </UpcomingPlannedShifts>
    </GridPage>
  )
}

/** Leads to what the worker answered to a request, where the client itself books. */
function ReactionNotice({ worker }: WorkerProps) {
  const { t } = useI18n('client.workers.show.view-reaction')
  const optations = useSyncFilteredModels('optations', { worker_id: worker.id, status: 'Active' })
  // Only shifts that the client books itself count; an answer to any other gives no notice.
  const requests = useClientOpenShifts({ filter: { flow_preset: 'ClientCanBook' } })
  // an answer to what was never filled stays behind
  const [shift] = optations.flatMap(({ shift_id }) => requests.find(({ id }) => id === shift_id) ?? [])
  if (!shift) return null
  const { location, location_id, role_id, job_id } = shift
  // Stays undefined for a worker without a user record.
  const name = worker.user?.first_name
  return (
    <Callout
      icon={modelIcons.optation.icon}
      title={t('title', { name })}
      message={t('body', { name, location: location ? getLocationName(location) : '???' })}
      linkTo={clientRoutes.requests.showOptation(location_id, role_id, job_id, '1', worker.id)}
    />
  )
}
