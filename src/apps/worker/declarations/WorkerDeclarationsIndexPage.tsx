import { useI18n } from '@/core/i18n/useI18n'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { CardList } from '@/shell/dataviews/list/CardList'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { Page } from '@/shell/page/Page'
import { WorkerPlacementCards } from './WorkerPlacementCards'

const { declarations } = workerAppRoutes

/** All that a worker can do with hours. */
export function WorkerDeclarationsIndexPage() {
  const { t } = useI18n('worker.declarations')
  const worker = useAuthenticatedWorker()
  const declared = useSyncFilteredModels('shifts', { worker_id: worker.id, status: 'Declared' })
  const corrected = declared.filter((shift) =>
    shift.declarations?.some(({ approval_required_from_user_type: approver }) => approver === 'Worker'),
  )
  return (
    <Page type="Content">
      <CardList>
        <WorkerPlacementCards worker={worker} />
        <CardListItem
          icon="calendar-clock"
          title={t('declared-shifts.title')}
          body={t('declared-shifts.body')}
          linkTo={declarations.declaredShifts}
        />
        {corrected.length > 0 && (
          <CardListItem
            icon="marker"
            title={t('audit-declarations.title')}
            body={t('audit-declarations.body')}
            warning={t('audit-declarations.status', { count: corrected.length })}
            linkTo={declarations.auditDeclarations}
          />
        )}
      </CardList>
    </Page>
  )
}
