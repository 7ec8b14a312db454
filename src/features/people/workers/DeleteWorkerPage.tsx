import { DeletePartyForm } from '@/blocks/people/DeletePartyForm'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import type { Worker } from '@/domain/records/people'

const namespace = 'components.workers.delete'

export function DeleteWorkerPage({ worker }: { worker: Worker }) {
  const { t } = useI18n(namespace)
  return (
    <DeletePartyForm
      id={worker.id}
      action="delete_worker"
      shiftField="worker_id"
      namespace={namespace}
      submitLabel={t('delete', { worker: getWorkerName(worker) })}
      onDeleted={() => staffRoutes.workers.index}
    />
  )
}
