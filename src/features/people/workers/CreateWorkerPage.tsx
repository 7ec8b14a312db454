/*
 * Shows a form that makes a user and a worker in one server action. Two blocks of fields fill the
 * user and worker branches of the form, a schema checks both, and submitting hands the data to
 * createWorker, which then leads to the overview of the new worker.
 */
import { z } from 'zod/v3'
import { PersonalDetailsFields } from '@/blocks/personal-details/PersonalDetailsFields'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import { useWorkerDetailsSchema } from '@/blocks/worker-edit/useWorkerDetailsSchema'
import { WorkerDetailsFields } from '@/blocks/worker-edit/WorkerDetailsFields'
import type { ServerActionRequest } from '@/core/actions/serverActions'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { Page } from '@/shell/page/Page'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'

/** A new worker, who can sign in at once. */
export function CreateWorkerPage() {
  const { t } = useI18n('components.workers.create')
  const createWorker = useServerAction({
    action: 'create_worker',
    deserialize: true,
    toastMessage: t('created'),
    // The first returned record is taken as the new worker; an empty list gives undefined here
    // instead of failing on the id.
    redirectTo: ({ records: [worker] }) => worker && staffRoutes.workers.show(worker.id).overview,
  })
  // The keys user and worker must stay the same in initialData, the schema and the name props
  // below, as they tie the fields to the request.
  const form = useForm<ServerActionRequest<'create_worker'>>({
    initialData: { user: {}, worker: {} },
    validation: z.object({
      user: personalDetailsSchema({ requirePassword: true }),
      worker: useWorkerDetailsSchema(),
    }),
    onSubmit: createWorker,
  })
  return (
    <Page type="Form">
      <Form form={form}>
        <PersonalDetailsFields name="user" includeEmail includePassword />
        <WorkerDetailsFields name="worker" />
        <FormActions submit={{ icon: 'save', label: t('submit') }} />
      </Form>
    </Page>
  )
}
