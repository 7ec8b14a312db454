/*
 * Asks a pool, or workers chosen one by one, to fill in when they can work during a period. The
 * form opens with a proposal derived from the pool's latest request, which is also shown below the
 * fields. What the planner then enters passes through availabilityPeriodSchema to the server
 * action. The parts that follow a field while it changes are components of their own inside the
 * form, since they read its values with useFieldValue.
 */
import { useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import type { AvailabilityRequestFields } from '@/domain/actions/pools'
import { usePoolTitle } from '@/domain/labels/PoolLabel'
import { useIsTold } from '@/domain/messages/useMessageConfigurations'
import { availabilityPeriodSchema } from '@/domain/planning/availabilityPeriodSchema'
import type { AvailabilityRequest, Pool } from '@/domain/records/planning'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { DateInput } from '@/ui/dates/DateInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { findNextPeriod, useLatestAvailabilityRequest } from './latestRequest'

export interface CreateAvailabilityRequestFormProps {
  /** Who is asked; without a pool the planner chooses the workers. */
  pool?: Pool
  shiftTypeSet?: ShiftTypeSet
  onSuccess?: () => void
}

const namespace = 'modules.availability-requests.create'

/** Asks workers when they can work. */
export function CreateAvailabilityRequestForm({
  pool,
  shiftTypeSet,
  onSuccess,
}: CreateAvailabilityRequestFormProps) {
  const t = useBundleTranslator(namespace)
  const isTold = useIsTold('Planning\\AvailabilityRequestRecipientCreated', 'Worker')
  // Undefined without a pool, so a request to chosen workers starts without dates and shows no
  // earlier request.
  const latest = useLatestAvailabilityRequest(pool)
  // Splitting off the first set tells whether it is the only one. The proposal takes the set that
  // was passed in, else that of the latest request, else a sole set; with two or more to choose
  // from the field stays empty. The latest request is asked for its set rather than for the id, so
  // a set that is gone isn't proposed.
  const [onlySet, ...otherSets] = useSyncResource('shiftTypeSets')
  // a proposal for this one request: what others send meanwhile leaves it as it is
  const [initialData] = useState(
    (): Partial<AvailabilityRequestFields> => ({
      pool_id: pool?.id,
      shift_type_set_id:
        shiftTypeSet?.id ?? latest?.shift_type_set?.id ?? (otherSets.length ? undefined : onlySet?.id),
      ...(latest && findNextPeriod(latest, toApiDate('Today'))),
    }),
  )
  const createRequest = useServerAction({
    action: 'create_availability_request',
    toastMessage: t('created'),
    redirectTo: null,
    // Calls the parent without arguments, whatever the action passes on.
    onSuccess: () => onSuccess?.(),
  })
  const form = useForm<AvailabilityRequestFields>({
    initialData,
    validation: availabilityPeriodSchema,
    onSubmit: createRequest,
  })
  return (
    <Form form={form}>
      <FormSection transparent>
        <Markdown source={t(isTold ? 'intro' : 'intro-untold')} />
        {pool ? (
          <FormField name="pool_id">
            <PoolTitle pool={pool} />
          </FormField>
        ) : (
          <FormField name="worker_ids">
            <ResourceSelect resource="workers" multiple />
          </FormField>
        )}
        <FormField name="shift_type_set_id" info={t('shift-type-sets.info')} optional>
          <ResourceSelect resource="shiftTypeSets" nullable />
        </FormField>
        <PeriodFields />
        {latest && <LastRequest request={latest} />}
      </FormSection>
      <SubmitRequest pool={pool} />
    </Form>
  )
}

/**
 * A component rather than a call in the form, because the hook needs a pool and the form may have
 * none.
 */
const PoolTitle = ({ pool }: { pool: Pool }) => <ReadOnlyValue label={usePoolTitle(pool).full} />

function PeriodFields() {
  // The last day can't be picked before the first: with 2026-03-08 as from_date the second
  // calendar begins there, and with no date yet it begins today. Moving from_date past a
  // through_date that was already chosen leaves the latter as it is, and it is then up to the
  // schema to refuse the period.
  const [firstDate] = useFieldValue<ApiDate | null>('from_date')
  return (
    <FieldRow>
      <FormField name="from_date">
        <DateInput minDate={parseDate('Today')} />
      </FormField>
      <FormField name="through_date">
        <DateInput minDate={parseDate(firstDate ?? 'Today')} />
      </FormField>
    </FieldRow>
  )
}

function SubmitRequest({ pool }: { pool: Pool | undefined }) {
  const t = useBundleTranslator(namespace)
  // Holds nothing when there is a pool, as the field for workers isn't shown then.
  const [workerIds] = useFieldValue<RecordId[] | null | undefined>('worker_ids')
  // The button names how many will be asked. With a pool only its members count, and a pool
  // without a list of members gives 0, just like a field in which nobody is chosen yet.
  const count = (pool ? pool.members : workerIds)?.length ?? 0
  return <FormActions submit={{ icon: 'paper-plane', label: t('submit', { count }) }} />
}

function LastRequest({ request }: { request: AvailabilityRequest }) {
  const t = useBundleTranslator(namespace)
  const { formatDate, formatDateRange } = useLocale()
  // A request without a user gets the text for one sent by the system.
  const { created_at, created_by_user, from_date, through_date } = request
  return (
    <Callout
      icon="info"
      message={t(created_by_user ? 'last-request' : 'last-request-by-system', {
        at: formatDate(created_at),
        by: formatPersonName(created_by_user),
        dates: formatDateRange(from_date, through_date),
      })}
    />
  )
}
