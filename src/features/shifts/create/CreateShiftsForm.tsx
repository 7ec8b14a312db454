/*
 * Builds the form that makes a batch of new shifts and sends it with one `create_shift_batch`
 * action. Permission is checked first, and the inner form mounts only when it is given. Its
 * starting values come from a restored draft or else from the address, and stay fixed from then
 * on; only the client id keeps following the address. A valid batch goes to the caller's
 * `onSubmit` if there is one, and otherwise through the draft to the server action, which adjusts
 * the data and picks the next page.
 */
import { useMemo, useState } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useOptionalSyncResource, useSyncModel } from '@/core/store/readers'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import { useNewShiftNotificationsEnabled } from '@/domain/messages/useMessageConfigurations'
import { withPayoutOfRelation } from '@/domain/rates/shift/payoutOfRelation'
import { useCanCreateShifts, useClientContactLocations } from '@/domain/shifts/permissions'
import type { ButtonProps } from '@/ui/buttons/Button'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { SegmentedControl } from '@/ui/inputs/choices/SegmentedControl'
import { isTouchDevice } from '@/ui/layout/breakpoints'
import { Callout } from '@/ui/primitives/notices/Callout'
import { withoutUnusedJob } from '../form/withoutUnusedJob'
import { useJobSchema } from '../jobs/form/useJobSchema'
import { createBatchSchema } from './batchSchema'
import { buildInitialBatch } from './initialBatch'
import { RequestKeeper } from './RequestKeeper'
import { ShiftBasicsSection } from './ShiftBasicsSection'
import { ShiftDatesSections } from './ShiftDatesSections'
import { ShiftJobSection } from './ShiftJobSection'
import { useRequestDraft } from './useRequestDraft'
import { useShiftBatchDestination } from './useShiftBatchDestination'

interface CreateShiftsFormProps {
  /** Gets the batch in place of the platform. */
  onSubmit?: (batch: ShiftBatchRequest) => unknown
  /** The first day that can be picked; by default today. */
  minDate?: Date
  /**
   * Spread over the default button, so a caller can replace just the label or just the icon.
   */
  submit?: ButtonProps
  /** Workers don't hear of the new shifts. */
  disableNewShiftNotifications?: boolean
}

const namespace = 'components.shifts.create-shifts'

/** Makes shifts of one role at one location, on any number of dates. */
export function CreateShiftsForm(props: CreateShiftsFormProps) {
  const { t } = useI18n(namespace)
  // The reason becomes part of a text key, so without one the key is
  // `cannot-create-shifts.unknown` and not one that ends in undefined.
  const { userCanCreateShifts, reasonUserCannotCreateShifts: reason = 'unknown' } = useCanCreateShifts()
  // The inner form is a component of its own, so its draft, queries and starting state come into
  // being only for someone who may create shifts.
  if (userCanCreateShifts) return <BatchForm {...props} />
  return <Callout title={t('cannot-create-shifts.title')} message={t(`cannot-create-shifts.${reason}`)} />
}

/** What the address asked for when the form opened, and the client that it names now: a menu may lead here again. */
function useStart(canNotify: boolean) {
  const [locationId] = useQueryParam({ name: 'locatie', castAs: 'number' })
  const [roleId] = useQueryParam({ name: 'rol', castAs: 'number' })
  const [jobId] = useQueryParam({ name: 'vacature', castAs: 'number' })
  const [clientId] = useQueryParam({ name: 'klant', castAs: 'number' })
  const job = useSyncModel('jobs', jobId)
  const isClient = useAuthContext()?.user?.type === 'Client'
  const ownLocations = useClientContactLocations('Edit')
  // Built once, at mount: a later change of the address or the store must not overwrite a form
  // that is being filled in. The job id is fixed together with the data, so both keep speaking of
  // the same job. Only a client gets own locations, and for a client `notifiesWorkers` is true
  // whatever `canNotify` says.
  const [start] = useState(() => ({
    jobId,
    initialData: buildInitialBatch({
      locationId,
      roleId,
      job,
      ownLocationIds: isClient ? ownLocations.map(({ id }) => id) : [],
      notifiesWorkers: isClient || canNotify,
    }),
  }))
  return { ...start, clientId }
}

function useCreateBatch() {
  const { t } = useI18n(namespace)
  const getDestination = useShiftBatchDestination()
  const payoutMethods = useOptionalSyncResource('payoutMethods')
  return useServerAction({
    action: 'create_shift_batch',
    deserialize: true,
    // Works on a copy, so the form keeps its own values. Job attributes go along only when
    // `link_to_job` is `New`; anything filled in before another choice was made is sent as null.
    prepareData: (batch: ShiftBatchRequest) => ({
      ...batch,
      shift_attributes: withoutUnusedJob(batch.shift_attributes),
      shifts: withPayoutOfRelation(batch.shifts, batch.shift_attributes.labor_relation, payoutMethods),
      job_attributes: batch.shift_attributes.link_to_job === 'New' ? batch.job_attributes : null,
    }),
    toastMessage: ({ shifts }) => t('created', { count: shifts.length }),
    // Takes the first deserialized record as the new batch. If there is none, the result is
    // undefined and no destination is worked out.
    redirectTo: ({ records: [batch] }) => batch && getDestination(batch),
  })
}

function BatchForm({ onSubmit, minDate, submit, disableNewShiftNotifications }: CreateShiftsFormProps) {
  const { t } = useI18n(namespace)
  const ofDates = useBundleTranslator('components.dates.date-input')
  const { formatDate } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  // Either the setting or the caller can rule notifications out, and then staff don't get the
  // section that asks about them.
  const canNotify = useNewShiftNotificationsEnabled() && !disableNewShiftNotifications
  const { clientId, jobId, initialData } = useStart(canNotify)
  // elsewhere several of these forms may be open at once
  const isKept = !isStaff && isTouchDevice()
  const draft = useRequestDraft(isKept)
  // A restored draft goes before the values from the address, but its shifts are emptied, so the
  // dates have to be picked again. The state keeps this choice for as long as the form is mounted.
  const [startingData] = useState(() => (draft.restored ? { ...draft.restored, shifts: [] } : initialData))
  const today = useToday()
  // Memoised, so the sections get the same Date object until the day or the prop changes.
  const firstDate = useMemo(() => minDate ?? parseDate(today), [minDate, today])
  const createBatch = useCreateBatch()
  // This form leaves `can_have_shifts` out of the job's rules, so a batch isn't refused over it.
  const jobSchema = useJobSchema().omit({ can_have_shifts: true })

  const form = useForm<ShiftBatchRequest>({
    initialData: startingData as Partial<ShiftBatchRequest>,
    // The schema is made anew for each validation, because its rules depend on the batch's own
    // attributes. The first day is worked out at that moment too. Staff and others get a different
    // text for a date that is too early; the one for others names the limit.
    customValidateCallback: (batch) =>
      validateSchema(
        batch,
        createBatchSchema({
          basics: batch.shift_attributes,
          jobSchema,
          isStaff,
          noFlowMessage: t('no-flow.title'),
          noShiftsMessage: t('error.min-shifts'),
          firstDay: toApiDate(minDate ?? 'Today'),
          tooEarlyMessage: isStaff
            ? t('calendar.too-early')
            : ofDates('too-early', { limit: formatDate(minDate ?? 'Today') }),
        }),
      ),
    onSubmit: onSubmit ?? ((batch) => draft.sendOnce(batch, () => createBatch(batch))),
  })
  return (
    <Form form={form}>
      <ShiftBasicsSection clientId={clientId} />
      {isStaff && canNotify && <NotificationSection />}
      {isStaff && <ShiftJobSection />}
      <ShiftDatesSections minDate={firstDate} jobId={jobId} />
      {isKept && <RequestKeeper form={form} draft={draft} />}
      <FormActions
        submit={{ icon: 'calendar-plus', label: t(isStaff ? 'submit' : 'submit-request'), ...submit }}
      />
    </Form>
  )
}

/**
 * The field says whether to disable the notifications, so its values run against the labels: yes
 * is `false` and no is `true`.
 */
function NotificationSection() {
  const { t } = useI18n(namespace)
  const options = [
    {
      value: false,
      label: t('new-shift-notifications.yes'),
      icon: 'mobile-signal-out',
      color: 'primary',
    } as const,
    { value: true, label: t('new-shift-notifications.no'), icon: 'ban', color: 'muted' } as const,
  ]
  return (
    <FormSection name="communication_settings">
      <FormField name="disable_new_shift_notifications_for_workers" info={t('new-shift-notifications.info')}>
        <SegmentedControl options={options} />
      </FormField>
    </FormSection>
  )
}
