/*
 * Edits a worker together with the user behind them, as one form with the halves `user` and
 * `worker`. The stored record is turned into form data first, without the relations and fields
 * that this form must not send back. Those halves are checked by a schema each, filled in by a
 * group of fields each, and sent together to the `edit_worker` action.
 */
import { omitBy } from 'es-toolkit'
import { type ReactNode, useMemo } from 'react'
import { z } from 'zod/v3'
import { PersonalDetailsFields } from '@/blocks/personal-details/PersonalDetailsFields'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { relationSchema } from '@/core/store/relationSchema'
import type { EditedWorker } from '@/domain/actions/workerProfile'
import type { Worker } from '@/domain/records/people'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { useWorkerDetailsSchema } from './useWorkerDetailsSchema'
import { WorkerDetailsFields } from './WorkerDetailsFields'

interface EditWorkerFormProps {
  worker: Worker
  /** Where to go once it is saved, or what to do. */
  onSuccess?: string | (() => unknown)
  /** Above the fields. */
  children?: ReactNode
}

/** A worker's own details, for the worker and for staff. */
export function EditWorkerForm({ worker, onSuccess, children }: EditWorkerFormProps) {
  const { t } = useI18n('components.workers.edit')
  const editWorker = useServerAction({
    action: 'edit_worker',
    refetch: true,
    redirectTo: null,
    // A function is called and its result handed on; a string is handed on as it is, and so is
    // undefined when nothing was given.
    onSuccess: () => (typeof onSuccess === 'function' ? onSuccess() : onSuccess),
  })
  // The keys `user` and `worker` have to be the same in the initial data, the schema and the names
  // of the field groups. The memo keeps the initial data one and the same object until another
  // `worker` comes in.
  const form = useForm<EditedWorker>({
    initialData: useMemo(() => toEditedWorker(worker), [worker]),
    validation: z.object({ user: personalDetailsSchema(), worker: useWorkerDetailsSchema() }),
    onSubmit: editWorker,
  })
  return (
    <Form form={form}>
      {children}
      <PersonalDetailsFields name="user" includeEmail />
      <WorkerDetailsFields name="worker" />
      <FormActions submit={{ icon: 'save', label: t('submit') }} />
    </Form>
  )
}

const otherUserFields = [
  'avatar_file_id',
  'avatar_uri',
  'social_media_profiles',
  'email_verified_at',
  'login_disabled',
]
const otherWorkerFields = ['salary_scales']

/** What changes elsewhere stays out: a list of related records that is empty here may have got its first ones. */
function omitOthers<Data extends object>(resource: 'users' | 'workers', data: Data, others: string[]) {
  // A resource without known relations gives an empty list; then only the names in `others` fall
  // out.
  const relations = relationSchema[resource]?.map(({ name }) => name) ?? []
  // the address is edited along with the worker
  const omitted = new Set([...relations.filter((name) => name !== 'address'), ...others])
  // Goes by the key alone, whatever the value. The result is a new object, so `data` keeps all its
  // fields.
  return omitBy(data, (_, key) => omitted.has(String(key)))
}

/**
 * A worker without a user gets an empty `user` half. The address has to be let through twice: it
 * is named as a relation to include here, and `omitOthers` spares it.
 */
const toEditedWorker = (worker: Worker): EditedWorker => ({
  user: worker.user ? omitOthers('users', modelToFormData(worker.user), otherUserFields) : {},
  worker: omitOthers(
    'workers',
    modelToFormData(worker, { includeRelations: ['address'] }),
    otherWorkerFields,
  ),
})
