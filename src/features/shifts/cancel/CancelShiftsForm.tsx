/*
 * Builds the form that cancels a list of shifts with one `cancel_shifts` action. The given shifts
 * are brought up to date and narrowed to those still editable, and the sections work from that
 * list. The reason section and the footer both read the chosen user type from the form's data,
 * which decides on the obstacle, the fields that appear and whether there is a submit button.
 * Shifts may change while the form is open, so separate notices tell which ones dropped out, were
 * booked meanwhile or have begun.
 */
import { useMemo, useState } from 'react'
import { SimpleShiftList } from '@/blocks/shifts/summaries/SimpleShiftList'
import { type ServerActionOptions, useServerAction } from '@/core/actions/useServerAction'
import { useKeptRecord } from '@/core/actions/vanishingRecords'
import { formatShiftTimes } from '@/core/dates/format'
import { useThisMinute } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { escapeMarks } from '@/core/i18n/plainValues'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { mark } from '@/core/text/labelled'
import type { CancelShiftsRequest } from '@/domain/actions/shifts'
import { CancellationByUserType } from '@/domain/enums/cancellations'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { findById } from '@/domain/rates/worker/agreements'
import type { Shift } from '@/domain/records/shifts'
import { CancellationReasonSelect } from '@/domain/select/CancellationReasonSelect'
import { isBookedShift, isEditableShift, isOpenShift } from '@/domain/shifts/rules'
import { useCurrentShifts } from '@/domain/shifts/useCurrentShifts'
import { FieldNameProvider } from '@/ui/forms/engine/fieldName'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { useFormFieldSetters } from '@/ui/forms/useFormFieldSetters'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Select } from '@/ui/select/Select'
import { SelectionContext } from '@/ui/selection/context'
import { createCancelSchema, describeShifts, findObstacle } from './cancelRequest'

interface CancelShiftsFormProps
  extends Pick<ServerActionOptions<'cancel_shifts'>, 'onSuccess' | 'redirectTo'> {
  /**
   * May hold shifts that can no longer be cancelled; the form sorts those out itself.
   */
  shifts: readonly Shift[]
}

const namespace = 'components.shifts.cancel'

/** Calls off shifts: on whose behalf, why, and whether they are to be filled again. */
export function CancelShiftsForm({ shifts: given, onSuccess, redirectTo }: CancelShiftsFormProps) {
  const { t } = useI18n(namespace)
  const chosen = useCurrentShifts(given)
  const left = chosen.filter(isEditableShift)
  // the form's own save leaves none, and the form stays as it was until the page goes on
  const kept = useKeptRecord(left.length ? left : undefined, given.map(({ id }) => id).join())
  // Without a kept list the form falls back to all chosen shifts, so that the callout can count
  // them and the list can still show them.
  const shifts = kept ?? chosen
  // Four chosen shifts of which two are editable give 2. In the fallback both lists are the same
  // and this is 0, so the two callouts never show together.
  const lostCount = chosen.length - shifts.length
  const facts = describeShifts(shifts)
  const justBooked = useJustBooked(shifts)
  const cancelShifts = useServerAction({
    action: 'cancel_shifts',
    // With `copy_shifts` on, 3 shifts of which 2 are booked give the text for 3 cancelled followed
    // by the one for 2 reopened. If all 3 are booked, one combined text covers it. With
    // `copy_shifts` off, `reopened` is 0 and only the cancelled text is left.
    toastMessage: ({ copy_shifts, shift_ids: { length: count } }) => {
      const reopened = copy_shifts ? shifts.filter(isBookedShift).length : 0
      if (reopened === count) return t('cancelled-and-reopened', { count })
      const cancelled = t('cancelled', { count })
      return reopened ? `${cancelled}. ${t('some-reopened', { count: reopened })}` : cancelled
    },
    redirectTo,
    onSuccess,
  })
  // `by_user_type` and `reason` have no starting value on purpose of the schema: it requires both,
  // so nothing is sent until they are chosen.
  const form = useForm<CancelShiftsRequest>({
    initialData: {
      shift_ids: shifts.map(({ id }) => id),
      by_user_id: null,
      copy_shifts: false,
      comments: '',
    },
    validation: createCancelSchema(t('comment-required')),
    onSubmit: cancelShifts,
    // A booking that comes in while a submit is waiting changes this list. The submit is then held
    // back, and the user has to submit again with the notice in view.
    notice: () => justBooked.map(({ id }) => id),
  })
  // The null selection context keeps the list of shifts out of any selection that the surrounding
  // page provides. The fields and the footer exist only with a kept list; otherwise just the
  // callout and the shifts remain.
  return (
    <Form form={form}>
      <FormSection>
        {kept ? (
          <Markdown source={t('intro', { count: shifts.length })} />
        ) : (
          <Callout icon="info-circle" message={t('all-cancelled', { count: shifts.length })} />
        )}
        {lostCount > 0 && (
          <Callout icon="info-circle" message={t('already-cancelled', { count: lostCount })} />
        )}
        <SelectionContext value={null}>
          <SimpleShiftList shifts={shifts} hideAttributes={hiddenColumns} />
        </SelectionContext>
      </FormSection>
      {kept && (
        <>
          <ReasonSection shifts={shifts} />
          {facts.hasBookedShifts && <CopySection shifts={shifts} />}
          <JustBookedNotice shifts={justBooked} />
          <BegunNotice shifts={shifts} />
          <SubmitFooter shifts={shifts} />
        </>
      )}
    </Form>
  )
}

const hiddenColumns = ['rates', 'flow_preset']

interface ShiftsProps {
  shifts: readonly Shift[]
}

/**
 * Derives the obstacle from the form's current user type, so the reason section and the footer
 * can't disagree. Shifts at locations 3 and 4 with type Client give
 * `multiple-locations-not-possible`. No type gives no obstacle either, so callers have to check
 * the type as well.
 */
function useCancellation(shifts: readonly Shift[]) {
  const userType = useFormData<CancellationByUserType | undefined>('by_user_type')
  return { userType, obstacle: findObstacle(userType, describeShifts(shifts)) }
}

/**
 * The other fields wait for a type that these shifts allow. The location of the first shift is
 * enough for the contact select, because a client with several locations is stopped by the
 * obstacle before it.
 */
function ReasonSection({ shifts }: ShiftsProps) {
  const { t } = useI18n(namespace)
  const { userType, obstacle } = useCancellation(shifts)
  return (
    <FormSection>
      <FormField name="by_user_type" label={t('by-user-type.label')} info={t('by-user-type.info')}>
        <UserTypeSelect />
      </FormField>
      {obstacle && <Callout error message={t(obstacle)} />}
      {userType && !obstacle && <ReasonFields userType={userType} locationId={shifts[0]?.location_id} />}
    </FormSection>
  )
}

const userTypes: CancellationByUserType[] = ['Staff', 'Client', 'Worker']

/** What was filled in for one type doesn't hold for another. */
function UserTypeSelect() {
  const [userType, setUserType] = useFieldValue<CancellationByUserType>('by_user_type')
  const setFields = useFormFieldSetters(['reason', 'by_user_id'])

  function handleChange(next: CancellationByUserType) {
    // Picking the same type again must not wipe the reason and the contact.
    if (next === userType) return
    // The contact field shows only for a client, so a contact left in place would be sent unseen
    // with a worker's cancellation. It goes back to null, its starting value. The comment isn't
    // touched.
    setUserType(next)
    setFields({ reason: undefined, by_user_id: null })
  }

  return (
    // without the field's name the select is its input all the same, and has its label
    <FieldNameProvider>
      <EnumSelect
        enumeration={CancellationByUserType}
        only={userTypes}
        value={userType}
        onChange={handleChange}
      />
    </FieldNameProvider>
  )
}

interface ReasonFieldsProps {
  userType: CancellationByUserType
  locationId?: number
}

/**
 * The comment counts as optional until the reason is Other. This has to stay in step with the
 * schema, which refuses an empty or blank comment for that reason.
 */
function ReasonFields({ userType, locationId }: ReasonFieldsProps) {
  const { t } = useI18n(namespace)
  const reason = useFormData('reason')
  return (
    <>
      {userType === 'Client' && (
        <FormField name="by_user_id" label={t('by-client-contact')} optional>
          <ClientContactSelect locationId={locationId} valueAttribute="user_id" nullable />
        </FormField>
      )}
      <FormField name="reason" labelName="cancellation_reason">
        <CancellationReasonSelect userType={userType} />
      </FormField>
      <FormField name="comments" info={t('comments-info')} optional={reason !== 'Other'}>
        <TextArea />
      </FormField>
    </>
  )
}

/** Those that are open already just go. */
function CopySection({ shifts }: ShiftsProps) {
  const { t } = useI18n(namespace)
  const options = useMemo(
    () => [
      { value: true, label: t('copy-shifts.yes'), icon: 'copy', color: 'secondary' } as const,
      { value: false, label: t('copy-shifts.no'), icon: 'trash', color: 'danger' } as const,
    ],
    [t],
  )
  // With 1 booked shift out of 2, the info text says that the choice concerns 1. When all are
  // booked, `info` is false and there is no text.
  const booked = shifts.filter(isBookedShift).length
  return (
    <FormSection>
      <FormField
        name="copy_shifts"
        label={t('copy-shifts.label')}
        info={booked < shifts.length && t('copy-shifts.booked-only', { count: booked })}
      >
        <Select options={options} />
      </FormField>
    </FormSection>
  )
}

/** Who calls off open shifts may not know that a colleague has found someone meanwhile. */
function useJustBooked(shifts: readonly Shift[]): Shift[] {
  // The initialiser runs only when the form mounts, so the set keeps the ids that were open then.
  // A shift that was booked from the start is not in it and is not reported.
  const [openAtFirst] = useState(() => new Set(shifts.filter(isOpenShift).map(({ id }) => id)))
  return shifts.filter((shift) => isBookedShift(shift) && openAtFirst.has(shift.id))
}

function JustBookedNotice({ shifts: booked }: ShiftsProps) {
  const { t } = useI18n(namespace)
  const { formatDate } = useLocale()
  const nameOf = useNameOfWorker()
  const workers = useSyncResource('workers')
  // This return has to stay below the hooks: the list can go from empty to filled while the
  // component is mounted, and React needs the same hooks in each render.
  if (!booked.length) return null
  const describe = (shift: Shift) =>
    `${nameOf(findById(workers, shift.worker_id))}, ${formatDate(shift.date)}, ${formatShiftTimes(shift)}`
  // The joined text is escaped, so a name with brackets in it shows as typed and doesn't become a
  // link.
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      title={t('just-booked', { count: booked.length })}
      message={escapeMarks(booked.map(describe).join(`${mark(';')} `))}
    />
  )
}

/** Who falls ill halfway has worked: those hours would be lost with the shift. */
function BegunNotice({ shifts }: ShiftsProps) {
  const { t } = useI18n(namespace)
  const now = useThisMinute()
  // Both conditions count: an open shift that has begun has no hours to lose, and a booked one
  // that starts at this very minute is not yet before `now`.
  const count = shifts.filter((shift) => isBookedShift(shift) && shift.starts_at < now).length
  if (!count) return null
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      title={t('begun.title', { count })}
      message={t('begun.message')}
    />
  )
}

/**
 * Hands `false` instead of a button while no type is chosen or an obstacle stands. A missing
 * reason doesn't hide the button; validation stops that on submit.
 */
function SubmitFooter({ shifts }: ShiftsProps) {
  const { t } = useI18n(namespace)
  const { userType, obstacle } = useCancellation(shifts)
  const canSubmit = Boolean(userType) && !obstacle
  return (
    <FormActions
      submit={
        canSubmit && { icon: modelIcons.cancellation.icon, label: t('submit', { count: shifts.length }) }
      }
    />
  )
}
