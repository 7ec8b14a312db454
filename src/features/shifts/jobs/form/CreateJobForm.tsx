/*
 * Creates a job, optionally starting from a client, location or role that is already known. These
 * become the form's first values, and after create_job the user lands on the new job's page.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { JobFields } from '@/domain/actions/jobs'
import type { Client, Location } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { JobFormFields } from './JobFormFields'
import { useJobSchema } from './useJobSchema'

interface CreateJobFormProps {
  client?: Client | null
  location?: Location | null
  role?: Role | null
}

export function CreateJobForm({ client, location, role }: CreateJobFormProps) {
  const createJob = useServerAction({
    action: 'create_job',
    deserialize: true,
    // The result may hold no record; then this returns undefined instead of reading an id from
    // nothing.
    redirectTo: ({ records: [job] }) => job && staffRoutes.jobs.show(job.id).$,
  })
  // A location brings its client along: for a location with client_id 1 and no client given, the
  // form starts with client_id 1. The client field then stays visible, as only a given client
  // hides it.
  const form = useForm<JobFields>({
    initialData: {
      client_id: client?.id ?? location?.client_id,
      location_id: location?.id,
      role_id: role?.id,
      can_have_shifts: true,
      custom_attributes: {},
    },
    validation: useJobSchema(),
    onSubmit: createJob,
  })
  return (
    <Form form={form}>
      <JobFormFields client={client} />
      <FormActions />
    </Form>
  )
}
