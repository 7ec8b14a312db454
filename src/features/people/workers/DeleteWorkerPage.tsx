/*
 * Sets up the shared delete form for one worker, with the action, the shift field that refers to
 * workers, the texts and the index as the place to go afterwards.
 */
import { DeletePartyForm } from '@/blocks/people/DeletePartyForm'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import type { Worker } from '@/domain/records/people'

/**
 * Used for the button label and by the form itself.
 */
const namespace = 'components.workers.delete'

export function DeleteWorkerPage({ worker }: { worker: Worker }) {
  const { t } = useI18n(namespace)
  const nameOfWorker = useNameOfWorker()
  return (
    <DeletePartyForm
      id={worker.id}
      action="delete_worker"
      shiftField="worker_id"
      namespace={namespace}
      submitLabel={t('delete', { worker: nameOfWorker(worker) })}
      onDeleted={() => staffRoutes.workers.index}
    />
  )
}
