/*
 * Shows a modal that asks for confirmation before shifts are taken out of their job. The form has
 * no fields to fill in: it sends the ids of the given shifts to a server action, whose success is
 * reported through onComplete. The messages follow from the job ids of the shifts and only inform,
 * as the submit button is there regardless.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import type { RecordId } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import type { ShiftsModalProps } from './AddShiftsToJobModal'
import { ShiftSummaryTable } from './ShiftSummaryTable'

interface RemoveShiftsFromJob {
  shift_ids: RecordId[]
}

/** Takes shifts out of the job that they belong to. */
export function RemoveShiftsFromJobModal({ shifts, onComplete }: ShiftsModalProps) {
  const { t, word } = useI18n('modules.shifts.modals.remove-shifts-from-job')
  const removeFromJob = useServerAction({
    action: 'remove_shifts_from_job',
    redirectTo: null,
    // The only place that reports a change; the cancel button and closing the modal both report
    // false.
    onSuccess: () => onComplete(true),
  })
  const form = useForm<RemoveShiftsFromJob>({
    initialData: { shift_ids: shifts.map(({ id }) => id) },
    onSubmit: removeFromJob,
  })
  // Leaves out shifts without a job but keeps duplicates, so the length counts linked shifts while
  // the Set below counts different jobs. Jobs 4, 4 and null give [4, 4]: one job, so no warning
  // about several, but 2 < 3, so the message about shifts without a job appears.
  const jobIds = compact(shifts.map(({ job_id }) => job_id))
  return (
    <Modal onClose={() => onComplete(false)}>
      <Window size="md" title={t('title')} icon="message-times">
        <Form form={form}>
          <FormSection transparent>
            <Markdown source={t('intro')} />
            <ShiftSummaryTable shifts={shifts} />
            {new Set(jobIds).size > 1 && (
              <Callout variant="warning" icon="exclamation-triangle" message={t('multiple-jobs')} />
            )}
            {jobIds.length > 0 && jobIds.length < shifts.length && (
              <Callout error title={word('error')} message={t('no-job')} />
            )}
          </FormSection>
          <FormActions submit={{ label: t('submit'), icon: 'message-times', variant: 'danger' }}>
            <Button
              outline
              variant="muted"
              icon="cancel"
              label={t('cancel')}
              onClick={() => onComplete(false)}
            />
          </FormActions>
        </Form>
      </Window>
    </Modal>
  )
}
