/*
 * Edits an existing job in the fields that creating one uses too. The job's current values seed
 * the form, the job schema checks them, and submitting sends them to edit_job, which leads back to
 * the job's page.
 */
import { pick } from 'es-toolkit'
import { pickCustomFields } from '@/blocks/shifts/cells/recordHelpers'
import { useServerAction } from '@/core/actions/useServerAction'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { EditedJob } from '@/domain/actions/jobs'
import type { Job } from '@/domain/records/shifts'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { JobFormFields } from './form/JobFormFields'
import { useJobSchema } from './form/useJobSchema'

export function EditJobPage({ job }: { job: Job }) {
  const editJob = useServerAction({
    action: 'edit_job',
    redirectTo: staffRoutes.jobs.show(job.id).$,
  })
  // Picking by name keeps related records such as shifts and client out of the payload. The id
  // goes in as job_id, the key by which the preview beside the fields finds the stored job.
  const form = useForm<EditedJob>({
    initialData: {
      job_id: job.id,
      ...pick(job, [
        'title',
        'internal_title',
        'can_have_shifts',
        'client_id',
        'role_id',
        'location_id',
        'short_description',
        'description',
        'cost_center',
      ]),
      custom_attributes: pickCustomFields(job),
    },
    validation: useJobSchema(),
    onSubmit: editJob,
  })
  return (
    <Form form={form}>
      <JobFormFields job={job} />
      <FormActions />
    </Form>
  )
}
