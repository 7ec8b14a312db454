/*
 * Asks for confirmation before a job is deleted, with an extra warning while the job still lists
 * open shifts. The form shows no inputs: its data is just the job's id, which submitting passes to
 * the delete_job action.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Job } from '@/domain/records/shifts'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Paragraph } from '@/ui/primitives/text/Text'

export function DeleteJobPage({ job: { id, title, open_shifts } }: { job: Job }) {
  const { t, tt } = useI18n('modules.jobs.delete')
  // The redirect goes to the index because the job's own pages have no subject once it is gone.
  const deleteJob = useServerAction({
    action: 'delete_job',
    redirectTo: staffRoutes.jobs.index,
    toastMessage: t('deleted'),
  })
  // The id is the whole payload, so the title and shifts shown here never travel with the request.
  const form = useForm({ initialData: { id }, onSubmit: deleteJob })
  return (
    <Form form={form}>
      <FormSection>
        <Paragraph>{t('are-you-sure')}</Paragraph>
        {Boolean(open_shifts?.length) && (
          <Callout variant="warning" icon="exclamation-triangle" message={t('open-shifts')} />
        )}
      </FormSection>
      <FormActions submit={{ variant: 'danger', icon: 'trash', label: t('delete', { job: tt(title) }) }} />
    </Form>
  )
}
