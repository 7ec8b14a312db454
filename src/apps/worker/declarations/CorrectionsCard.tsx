import { useI18n } from '@/core/i18n/useI18n'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { useShiftsAwaitingApproval } from '../../portal/awaitingApproval'

/** Leads to the hours that a client has changed, as long as the worker hasn't answered. */
export function CorrectionsCard() {
  const { t } = useI18n('worker.declarations.audit-declarations')
  const { length: count } = useShiftsAwaitingApproval('Worker')
  if (!count) return null
  return (
    <CardListItem
      icon="marker"
      title={t('title')}
      body={t('body')}
      warning={t('status', { count })}
      linkTo={workerAppRoutes.declarations.auditDeclarations}
    />
  )
}
