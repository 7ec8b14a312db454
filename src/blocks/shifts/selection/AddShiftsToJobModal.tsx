/*
 * Shows a modal with a form that links the given shifts to one job. The shifts decide which jobs
 * are on offer, and both together decide which problems are told and whether there is a submit
 * button. Saving goes through a server action; onComplete gets true after its success, and false
 * when the modal is closed without it.
 */
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { areUniform, selectPossibleJobs } from './jobLinks'
import { ShiftSummaryTable } from './ShiftSummaryTable'

export interface ShiftsModalProps {
  shifts: readonly Shift[]
  /** True when the shifts were changed. */
  onComplete: (isChanged: boolean) => void
}

interface AddShiftsToJob {
  shift_ids: RecordId[]
  job_id: RecordId
}

/**
 * Covers only the field that the user fills in; shift_ids comes straight from the props.
 */
const schema = z.object({ job_id: z.number().positive() })

/** Chooses the job that shifts belong to. */
export function AddShiftsToJobModal({ shifts, onComplete }: ShiftsModalProps) {
  const { t, word } = useI18n('modules.shifts.modals.add-shifts-to-job')
  // Without a stored shift as third argument no job counts as their own, so an archived job is not
  // offered.
  const jobs = selectPossibleJobs(useSyncResource('jobs'), shifts)
  const isUniform = areUniform(shifts)
  const addToJob = useServerAction({
    action: 'add_shifts_to_job',
    redirectTo: null,
    onSuccess: () => onComplete(true),
  })
  // A single possible job is chosen beforehand; with none or several the field starts empty, which
  // the schema doesn't accept.
  const form = useForm<AddShiftsToJob>({
    initialData: {
      shift_ids: shifts.map(({ id }) => id),
      job_id: jobs.length === 1 ? jobs[0]?.id : undefined,
    },
    validation: schema,
    onSubmit: addToJob,
  })
  const chosenJobId = useFormData<RecordId | undefined>('job_id', form)
  // The first two exclude each other: shifts at locations 1 and 2 are told to be non-uniform, and
  // not also that no job fits them. The third can come on top of either.
  const problems = compact([
    !isUniform && 'non-uniform-shifts',
    isUniform && !jobs.length && 'no-possible-jobs',
    // once it is saved they have the chosen one
    shifts.some(({ job_id }) => job_id && job_id !== chosenJobId) && 'already-has-job',
  ])
  // Shifts that already have another job don't prevent submitting; only mixed shifts or an empty
  // list of jobs do.
  const canSubmit = isUniform && jobs.length > 0

  return (
    <Modal onClose={() => onComplete(false)}>
      <Window size="md" title={t('title')} icon="message-plus">
        <Form form={form}>
          <FormSection transparent>
            <Markdown source={t('intro')} />
            <FormField name="job_id">
              <ResourceSelect resource="jobs" ids={jobs.map(({ id }) => id)} />
            </FormField>
            <ShiftSummaryTable shifts={shifts} />
            {problems.map((problem) => (
              <Callout key={problem} error title={word('error')} message={t(problem)} />
            ))}
          </FormSection>
          <FormActions
            submit={canSubmit && { label: t('submit'), icon: 'message-plus', variant: 'success' }}
          />
        </Form>
      </Window>
    </Modal>
  )
}
