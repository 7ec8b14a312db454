import { omit } from 'es-toolkit'
import { type ReactNode, useMemo } from 'react'
import { z } from 'zod/v3'
import { PersonalDetailsFields } from '@/blocks/personal-details/PersonalDetailsFields'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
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
    onSuccess: () => (typeof onSuccess === 'function' ? onSuccess() : onSuccess),
  })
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

/** These change elsewhere. */
const otherUserFields = [
  ...(['avatar_file_id', 'avatar_uri', 'social_media_profiles', 'email_verified_at'] as const),
  ...(['login_disabled', 'communication_preferences'] as const),
]
const otherWorkerFields = [
  ...(['optations', 'documents', 'cancellations', 'salary_scales', 'roles', 'relationships'] as const),
  ...(['rateAgreements', 'searchProfiles', 'clientRateAgreements', 'document_types'] as const),
]

const toEditedWorker = (worker: Worker): EditedWorker => ({
  user: worker.user ? omit(modelToFormData(worker.user), otherUserFields) : {},
  worker: omit(modelToFormData(worker, { includeRelations: ['address'] }), otherWorkerFields),
})
