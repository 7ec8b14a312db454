/*
 * Edits one worker's availability on a single date. The calendar entry is turned into plain form
 * fields, the schema asks for times only when the worker can come, and submitting wraps the fields
 * in the list of dates that the server action takes. Start, end and the next-day flag depend on
 * each other, so the time inputs write all three together through changeTimes. Completion is
 * reported to the caller, both after saving and when the user moves on to the larger form.
 */
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import { toApiTime } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import type { DateAvailabilityFields } from '@/domain/actions/availability'
import type { DayAvailability } from '@/domain/availability/calendar'
import { useWorkerAvailability } from '@/domain/availability/useWorkerAvailability'
import type { Worker } from '@/domain/records/people'
import type { ApiDate, ApiTime, RecordId } from '@/domain/records/values'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { SegmentedControl } from '@/ui/inputs/choices/SegmentedControl'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { Box } from '@/ui/primitives/layout/Box'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useAvailabilityPaths } from './useAvailabilityPaths'
import { useYesNoOptions } from './useYesNoOptions'
import { changeTimes } from './wizard/timeOptions'

const namespace = 'modules.availability.update.date'

/**
 * The worker's id travels along with the fields of the date, and prepareData takes it out again
 * before sending.
 */
interface DateFormData extends DateAvailabilityFields {
  worker_id: RecordId
}

/** A date without an entry is taken to be one on which the worker can come. */
export function toDateFields(date: ApiDate, entry: DayAvailability | undefined): DateAvailabilityFields {
  // Only an available entry carries times. For an unavailable or absent one the times become empty
  // strings and the flag false, so the form starts blank instead of failing on a missing start.
  const times = entry?.type === 'Available' ? entry : undefined
  return {
    date,
    available: entry?.type !== 'Unavailable',
    start_time: times ? toApiTime(times.start).slice(0, 5) : '',
    end_time: times ? toApiTime(times.end).slice(0, 5) : '',
    end_time_is_next_day: times?.endIsNextDay ?? false,
  }
}

interface AvailabilityDateFormProps {
  worker: Worker
  date: ApiDate
  onComplete: () => void
}

/** Whether, and when, a worker can work on one date. */
export function AvailabilityDateForm({ worker, date, onComplete }: AvailabilityDateFormProps) {
  const { t, word } = useI18n(namespace)
  const { formatDate } = useLocale()
  const history = useHistory()
  const { update } = useAvailabilityPaths(worker)
  // Undefined when the calendar has nothing for this date, a case that toDateFields accepts.
  const entry = useWorkerAvailability(worker.id)[date]
  // Memoized so that the form gets the same object until the worker, the date or the entry
  // changes.
  const initialData = useMemo(
    (): DateFormData => ({ worker_id: worker.id, ...toDateFields(date, entry) }),
    [worker.id, date, entry],
  )
  const validation = useMemo(() => createSchema(word('required')), [word])
  const onSubmit = useServerAction({
    action: 'update_worker_availability',
    // The action takes a list of dates, so { worker_id: 5, date, available, … } is sent as {
    // worker_id: 5, dates: [{ date, available, … }] }.
    prepareData: ({ worker_id, ...fields }: DateFormData) => ({ worker_id, dates: [fields] }),
    redirectTo: null,
    // Wrapped so that the callback gets none of the arguments the action may pass.
    onSuccess: () => onComplete(),
  })
  const form = useForm<DateFormData>({ initialData, validation, onSubmit })

  // Goes to the page for filling in more dates without submitting, so what was changed in this
  // form is not sent.
  function handleEditMore() {
    history.push(update)
    onComplete()
  }

  return (
    <Form form={form}>
      <FormSection transparent>
        <FormField name="date">
          <ReadOnlyValue label={formatDate(date)} />
        </FormField>
        <FormField name="available">
          <SegmentedControl fill options={useYesNoOptions(true, false)} />
        </FormField>
        <TimeFields />
      </FormSection>
      <FormActions />
      <Box padding={[0, 3, 3]}>
        <Callout
          icon="info"
          title={t('edit-more-availability.title')}
          message={t('edit-more-availability.message')}
          onClick={handleEditMore}
        />
      </Box>
    </Form>
  )
}

const timeFields = ['start_time', 'end_time'] as const

/**
 * The required text comes in as an argument because it is translated, and the schema is rebuilt
 * when the translation changes.
 */
const createSchema = (required: string) =>
  z
    .object({ available: z.boolean(), start_time: z.string().nullish(), end_time: z.string().nullish() })
    .superRefine((fields, context) => {
      // Empty strings, null and undefined all count as missing. Available with '22:00' and ''
      // gives one issue, on end_time; with available false neither time is looked at.
      const missing = fields.available ? timeFields.filter((name) => !fields[name]) : []
      for (const name of missing) context.addIssue({ code: 'custom', path: [name], message: required })
    })

function TimeFields() {
  const { t } = useI18n(namespace)
  const [isAvailable] = useFieldValue<boolean>('available')
  const [start_time, setStart] = useFieldValue<ApiTime | null>('start_time')
  const [end_time, setEnd] = useFieldValue<ApiTime | null>('end_time')
  const [end_time_is_next_day, setIsNextDay] = useFieldValue<boolean>('end_time_is_next_day')
  // Has to stay below the hooks: returning earlier would change their number when the user
  // switches between yes and no, which React does not allow.
  if (!isAvailable) return null

  // Passes the current three values plus the one that changed, and writes all three back because a
  // new time can turn the flag. From 22:00 - 06:00 on the next day, choosing 07:00 as start and
  // then 15:30 as end leaves the flag false.
  function change(times: Parameters<typeof changeTimes>[1]) {
    const after = changeTimes({ start_time, end_time, end_time_is_next_day }, times)
    setStart(after.start_time)
    setEnd(after.end_time)
    setIsNextDay(after.end_time_is_next_day)
  }

  return (
    <>
      <FieldRow>
        <FormField name="start_time" label={t('start_time')}>
          <TimeInput value={start_time} onChange={(start) => change({ start_time: start })} />
        </FormField>
        <FormField name="end_time" label={t('end_time')}>
          <TimeInput options={endTimeFormat} value={end_time} onChange={(end) => change({ end_time: end })} />
        </FormField>
      </FieldRow>
      <Toggle name="end_time_is_next_day" label={t('end_time_is_next_day')} />
    </>
  )
}
