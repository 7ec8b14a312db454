/*
 * Shows one of two confirmation forms for a job, depending on whether archived_at is set. Each
 * form holds the id of the job as its data and sends it with its own server action, which reports
 * back with a toast. Neither redirects, so a job that arrives with another archived_at swaps one
 * form for the other.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import type { Job } from '@/domain/records/shifts'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { Paragraph } from '@/ui/primitives/text/Text'

/**
 * Both forms take their texts from here; those for taking a job back are under "restore", except
 * for the toast.
 */
const namespace = 'modules.jobs.archive'

interface JobProps {
  job: Job
}

/** Puts a job away, or takes it back. */
export const ArchiveJobPage = ({ job }: JobProps) =>
  job.archived_at ? <RestoreForm job={job} /> : <ArchiveForm job={job} />

/**
 * Asks whether the shifts should be detached as well, but only for a job that can have shifts.
 */
function ArchiveForm({ job: { id, can_have_shifts } }: JobProps) {
  const { t } = useI18n(namespace)
  const archiveJob = useServerAction({
    action: 'archive_job',
    redirectTo: null,
    toastMessage: t('archived'),
  })
  // disconnect_shifts is in the data from the start, so it is sent as false when the question
  // isn't shown or isn't touched.
  const form = useForm({
    initialData: { id, disconnect_shifts: false },
    onSubmit: archiveJob,
  })
  // Follows the field as it is changed, so the explanation appears once yes is chosen and goes
  // away again with no.
  const disconnects = useFormData<boolean>('disconnect_shifts', form)
  return (
    <Form form={form}>
      <FormSection>
        <Paragraph>{t('are-you-sure')}</Paragraph>
        {can_have_shifts && (
          <FormField
            name="disconnect_shifts"
            label={t('disconnect.label')}
            info={disconnects && t('disconnect.info')}
          >
            <YesNoSelect
              yes={{ label: t('disconnect.yes'), icon: 'unlink', color: 'secondary' }}
              no={{ label: t('disconnect.no'), icon: 'link', color: 'secondary' }}
            />
          </FormField>
        )}
      </FormSection>
      <FormActions submit={{ icon: 'archive', label: t('submit') }} />
    </Form>
  )
}

/**
 * There is nothing to choose here, so the form sends just the id. It is a component of its own
 * because its action and its data differ from those of archiving.
 */
function RestoreForm({ job: { id } }: JobProps) {
  const { t } = useI18n(namespace)
  const restoreJob = useServerAction({
    action: 'restore_job',
    redirectTo: null,
    toastMessage: t('restored'),
  })
  const form = useForm({ initialData: { id }, onSubmit: restoreJob })
  return (
    <Form form={form}>
      <FormSection>
        <Paragraph>{t('restore.are-you-sure')}</Paragraph>
      </FormSection>
      <FormActions submit={{ icon: 'undo', label: t('restore.submit') }} />
    </Form>
  )
}
