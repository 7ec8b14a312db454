/*
 * Asks for the period of an update and hands it to onComplete after validation. The form opens
 * with a proposal made from the last date entered in the calendar and from the newest request.
 * That same proposal can stretch the range of start dates, so a calendar filled in far ahead still
 * gets a start that its own field allows. Staff can choose a set of shift types as well.
 */
import { useState } from 'react'
import { daysBetween, daysFrom } from '@/core/dates/days'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { availabilityPeriodSchema } from '@/domain/planning/availabilityPeriodSchema'
import type { Worker } from '@/domain/records/people'
import type { AvailabilityRequest } from '@/domain/records/planning'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { DateInput } from '@/ui/dates/DateInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { modelIcons } from '@/ui/icons/modelIcons'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { useAvailabilityPaths } from '../useAvailabilityPaths'
import { useLastEnteredAvailabilityDate } from '../useLastEnteredAvailabilityDate'

export interface AvailabilityPeriod {
  from_date: ApiDate
  through_date: ApiDate
  /**
   * Only staff see a field for this, but the proposal takes over the set of the newest request for
   * anyone.
   */
  shift_type_set_id?: RecordId | null
}

interface ProposalInput {
  lastEnteredDate: ApiDate | undefined
  /** The newest, answered or not. */
  request: AvailabilityRequest | undefined
  today: ApiDate
}

/**
 * In days, added to the first date when there is no request to take a length from: a start on the
 * 1st then gives an end on the 15th.
 */
const usualLength = 14

/** On from where the worker's calendar ends, as long as was last asked for. */
export function proposePeriod({ lastEnteredDate, request, today }: ProposalInput): AvailabilityPeriod {
  // The calendar goes before the request, whose end only counts when no entered date was found.
  const lastDate = lastEnteredDate ?? request?.through_date
  // The period goes on from a last date of today or later, and otherwise starts today. If today is
  // the 10th, a last date of the 12th gives the 13th, while one of the 8th gives the 10th.
  const from_date = lastDate && lastDate >= today ? daysFrom(lastDate, 1) : today
  const length = request ? daysBetween(request.from_date, request.through_date) : usualLength
  return {
    from_date,
    through_date: daysFrom(from_date, length),
    shift_type_set_id: request?.shift_type_set?.id,
  }
}

/**
 * Goes by when the recipient record was created, not the request it belongs to. The result is
 * undefined for a worker who was never a recipient.
 */
function useNewestRequest({ id }: Worker): AvailabilityRequest | undefined {
  const recipients = useSyncResource('availabilityRequestRecipients')
  return recipients
    .filter(({ worker_id }) => worker_id === id)
    .toSorted((one, other) => (other.created_at ?? '').localeCompare(one.created_at ?? ''))[0]
    ?.availability_request
}

const namespace = 'modules.availability.update.start'

interface AvailabilityUpdateStartFormProps {
  worker: Worker
  /** Someone is in a field. */
  onBegin?: () => void
  onComplete: (period: AvailabilityPeriod) => void
}

/** Chooses the days that a worker fills in unasked. */
export function AvailabilityUpdateStartForm({
  worker,
  onBegin,
  onComplete,
}: AvailabilityUpdateStartFormProps) {
  const t = useBundleTranslator(namespace)
  const { formatDate } = useLocale()
  const { isStaff, calendar } = useAvailabilityPaths(worker)
  const lastEnteredDate = useLastEnteredAvailabilityDate(worker)
  const request = useNewestRequest(worker)
  // Worked out on the first render only. Records that are synced later don't alter the proposal
  // while someone is filling in the form, and the limit for the start stays with what was
  // proposed.
  const [initialData] = useState(() => proposePeriod({ lastEnteredDate, request, today: toApiDate('Today') }))
  const form = useForm<AvailabilityPeriod>({
    initialData,
    staysInApp: true,
    validation: availabilityPeriodSchema,
    // The period only goes to the caller here; answers are asked for and sent elsewhere.
    onSubmit: (period) => onComplete(period),
  })
  return (
    <Form form={form} formProps={{ onFocus: onBegin }}>
      <FormSection transparent>
        {lastEnteredDate && (
          <Callout
            icon="calendar"
            message={t('calendar-updated', { lastDate: formatDate(lastEnteredDate), calendarUri: calendar })}
          />
        )}
        <Markdown source={t('intro')} />
        <PeriodFields proposedStart={initialData.from_date} />
        {isStaff && (
          <FormField name="shift_type_set_id" optional>
            <ResourceSelect resource="shiftTypeSets" nullable />
          </FormField>
        )}
      </FormSection>
      <FormActions submit={{ icon: modelIcons.availability.icon, label: t('submit') }} />
    </Form>
  )
}

/**
 * Sets the limits of both date fields. Those of the end move along with the start that is
 * currently in the form.
 */
function PeriodFields({ proposedStart }: { proposedStart: ApiDate }) {
  const [firstDate] = useFieldValue<ApiDate | null>('from_date')
  const today = toApiDate('Today')
  // The latest start, unless the proposal lies beyond it. With today 1 March this is 31 March, but
  // a proposed start of 10 April moves the limit to 10 April.
  const monthAhead = daysFrom(today, 30)
  // whose calendar is filled in for longer goes on from there
  const lastStart = proposedStart > monthAhead ? proposedStart : monthAhead
  // Counts from the chosen start, or from today while that field is empty. A start on 1 March
  // allows an end from 2 March through 30 April; without a start, the end may be today or up to
  // sixty days on.
  const daysAfter = (days: number) => parseDate(daysFrom(firstDate || today, days))
  return (
    <FieldRow>
      <FormField name="from_date">
        <DateInput minDate={parseDate(today)} maxDate={parseDate(lastStart)} />
      </FormField>
      <FormField name="through_date">
        <DateInput minDate={daysAfter(firstDate ? 1 : 0)} maxDate={daysAfter(60)} />
      </FormField>
    </FieldRow>
  )
}
