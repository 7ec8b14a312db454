/*
 * Edits a list of stored shifts in one form and sends them with the edit_shifts action. The listed
 * shifts, overlaid with their latest stored state, become an initial request that seeds the form
 * and is what a save is later compared with. If that request has common attributes, the sections
 * for all shifts appear, and the details show each row as it will be with those choices. Rows and
 * shifts are tied by position: the form path `shifts.${index}` must stand for the shift at the
 * same index, so both have to be rearranged or shortened together.
 */
import styled from '@emotion/styled'
import { type ReactNode, useEffect, useMemo, useState } from 'react'
import { useShownRates } from '@/blocks/shifts/table/useShownRates'
import { useOlderShiftsCheck } from '@/blocks/shifts/useOlderShiftsCheck'
import { type ServerActionOptions, useServerAction } from '@/core/actions/useServerAction'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import {
  useOptionalSyncResource,
  useSyncModel,
  useSyncResource,
  useSyncResources,
} from '@/core/store/readers'
import { mark } from '@/core/text/labelled'
import {
  type CommonShiftAttributes,
  commonShiftAttributeKeys,
  type EditShiftsRequest,
} from '@/domain/actions/shifts'
import { withPayoutOfRelation } from '@/domain/rates/shift/payoutOfRelation'
import { findById } from '@/domain/rates/worker/agreements'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift, isEditableShift, isOpenShift } from '@/domain/shifts/rules'
import { useCurrentShifts } from '@/domain/shifts/useCurrentShifts'
import { Button } from '@/ui/buttons/Button'
import { EditorRows } from '@/ui/forms/EditorRow'
import { useFieldProblem } from '@/ui/forms/engine/useFieldHold'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { useRowsInSteps } from '@/ui/forms/useRowsInSteps'
import { keepPlace } from '@/ui/overlays/focusable'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { space } from '@/ui/theme/styles'
import { ShiftBasicsSection } from '../create/ShiftBasicsSection'
import { ShiftJobSection } from '../create/ShiftJobSection'
import { hasRatesAtCreation } from '../create/settleBasics'
import { ChangeShiftRatesDialog } from '../form/ChangeShiftRatesDialog'
import { ChangeTimesDialog } from '../form/ChangeTimesDialog'
import { ShiftDetailsEditor, type ShiftDetailsEditorProps } from '../form/ShiftDetailsEditor'
import type { ScheduledRow } from '../form/shiftDays'
import { useRowChoices } from '../form/useRowChoices'
import { withoutUnusedJob } from '../form/withoutUnusedJob'
import { followClientMove } from './clientMove'
import {
  buildEditRequest,
  countChangedShifts,
  withoutOldInvoiceMethod,
  withoutRates,
  withoutUnsetRates,
} from './editRequest'
import { OtherDayNotice } from './OtherDayNotice'
import { RecalculateRates } from './RecalculateRates'
import { weekScheduleFromShifts } from './weekScheduleFromShifts'

interface EditShiftsFormProps extends Pick<ServerActionOptions<'edit_shifts'>, 'onSuccess' | 'redirectTo'> {
  shifts: readonly Shift[]
  /** What there is to know about another place or role for all of them. */
  placeNotice?: ReactNode
}

/** Changes shifts that exist: each by itself, and open ones that are alike also together. */
export function EditShiftsForm({ shifts: given, placeNotice, onSuccess, redirectTo }: EditShiftsFormProps) {
  // all rows are sent, so none may be older than what a colleague has just saved
  const current = useCurrentShifts(given)
  const { t } = useI18n('components.shifts.edit')
  // Decides which shifts have a row and in what order. Only leaving out lost shifts changes it;
  // newer records come in through followShifts, so a row doesn't move while someone types in it.
  const [listed, setListed] = useState(current)
  // `shifts` has one entry for each row, `left` just those that can still be changed. A shorter
  // `left` is therefore the sign that some were lost.
  const { shifts, left } = useMemo(() => followShifts(listed, current), [listed, current])
  const isStaff = isStaffUser(useAuthContext()?.user)
  const initialData = useMemo(() => buildEditRequest(shifts), [shifts])
  // This can turn false while the form is open, for example when one of two open shifts that are
  // alike gets booked.
  const hasCommon = Boolean(initialData.common_attributes)
  // State without a setter keeps the value of the first render. It tells a form whose shifts
  // stopped being alike, which needs a warning, from one whose shifts never were.
  const [hadCommon] = useState(hasCommon)
  const records = useSyncResources('flowConfigurations', 'jobs', 'locations', 'pools')
  const { flowConfigurations } = records
  const payoutMethods = useOptionalSyncResource('payoutMethods')
  /** Prices of other rules, which the form doesn't show any more. */
  const dropsRates = ({ flow_configuration_id: id }: CommonShiftAttributes) =>
    id !== shifts[0]?.flow_configuration_id && !hasRatesAtCreation(findById(flowConfigurations, id))
  const editShifts = useServerAction({
    action: 'edit_shifts',
    deserialize: true,
    beforeSend: useOlderShiftsCheck(current),
    // someone may have booked one of them meanwhile
    prepareData: ({ common_attributes: common, shifts: rows }: EditShiftsRequest) => {
      // Once the shifts are no longer alike, a choice for all of them that the form data may still
      // hold must not be sent, so only the rows go out.
      if (!hasCommon || !common) return { shifts: rows.map(withoutUnsetRates) }
      // Clients see no job section here, so a job or pool that doesn't suit the new place is
      // adapted for them. What staff chose is sent as chosen.
      const placed = isStaff ? common : followClientMove(initialData.common_attributes, common, records)
      // If the shifts had configuration 1 and now get 2, and 2 sets no rates at creation, the
      // rates typed in the rows are dropped. With 1 kept, or a configuration that does set them,
      // the rows keep their prices and only follow the labour relation.
      const priced = dropsRates(common)
        ? rows.map(withoutRates)
        : withPayoutOfRelation(rows, common.labor_relation, payoutMethods)
      return {
        common_attributes: withoutUnusedJob(placed),
        shifts: withoutOldInvoiceMethod(priced, initialData.common_attributes, common),
      }
    },
    toastMessage: (request) => {
      // A save may change nothing, since rows go along untouched too. A count of 0 then gets its
      // own text.
      const count = countChangedShifts(initialData, request)
      return count ? t('success', { count }) : t('unchanged')
    },
    redirectTo,
    onSuccess,
  })
  const form = useForm<EditShiftsRequest>({
    initialData,
    onSubmit: editShifts,
    notice: () => current.map(({ worker_id }) => worker_id),
  })

  const continueWithoutLost = () =>
    keepPlace(() => {
      // Each remaining row is named by its old index: of rows A, B and C with B lost, this gives
      // [0, 2]. The lookup by identity works because followShifts puts the same objects in both
      // lists.
      form.arrangeItems('shifts', () => left.map((shift) => shifts.indexOf(shift)))
      // The list has to shrink to the same shifts in the same order as the form rows above, or
      // what was typed for one shift would end up at another.
      setListed(left)
    })

  return (
    <Form form={form}>
      {hasCommon && (
        <>
          <ShiftBasicsSection name="common_attributes" edit />
          {placeNotice}
          {isStaff && <ShiftJobSection name="common_attributes" disableCreateJob stored={shifts[0]} />}
        </>
      )}
      {hadCommon && !hasCommon && (
        <Callout
          variant="warning"
          icon="exclamation-triangle"
          message={t('no-longer-alike', { count: shifts.length })}
        />
      )}
      <DetailsSection shifts={shifts} hasCommon={hasCommon} />
      {left.length < shifts.length && (
        <LostShiftsNotice
          shifts={shifts.filter((shift) => !left.includes(shift))}
          onContinue={left.length ? continueWithoutLost : undefined}
        />
      )}
      <OtherDayNotice shifts={shifts} />
      <FormActions />
    </Form>
  )
}

/**
 * The listed shifts as they are now, and which of them can still be changed; the others stay as they were. They
 * keep their order: what is typed in a row belongs to its shift.
 */
function followShifts(listed: readonly Shift[], current: readonly Shift[]) {
  // A shift that is missing here was either dropped from the current ones or can't be edited any
  // more; both count as lost.
  const changeable = new Map(current.filter(isEditableShift).map((shift) => [shift.id, shift]))
  // With 1, 2 and 3 listed and 2 cancelled meanwhile, `shifts` is the new 1, the old 2 and the new
  // 3, while `left` is the new 1 and 3. The empty array makes flatMap skip a shift that isn't
  // found.
  return {
    shifts: listed.map((shift) => changeable.get(shift.id) ?? shift),
    left: listed.flatMap(({ id }) => changeable.get(id) ?? []),
  }
}

interface LostShiftsProps {
  shifts: readonly Shift[]
  /**
   * Absent when no shift is left to go on with; the notice then has no button.
   */
  onContinue?: () => void
}

/**
 * Says which shifts were cancelled, declared or moved meanwhile, and offers to go on with the rest. Until then
 * nothing is saved: it would undo what a colleague did.
 */
function LostShiftsNotice({ shifts, onContinue }: LostShiftsProps) {
  const { t } = useI18n('components.shifts.edit.lost')
  const { formatDate } = useLocale()
  const count = shifts.length
  const title = t('title', { count })
  // The problem is given without a field name, as it concerns the form as a whole. Holding back
  // the save rests on this call, not on the callout below.
  useFieldProblem(undefined, title)
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      title={title}
      message={shifts
        .map((shift) => `${formatDate(shift.date)}, ${formatShiftTimes(shift)}`)
        .join(`${mark(';')} `)}
      actions={
        onContinue && [
          { key: 'leave-out', icon: 'check', label: t('leave-out', { count }), onAction: onContinue },
        ]
      }
    />
  )
}

/** The shifts as they will be with what is chosen for all of them. */
function useChangedShifts(shifts: readonly Shift[], hasCommon: boolean): readonly Shift[] {
  const common = useFormData<CommonShiftAttributes | undefined>('common_attributes')
  // Another location may belong to another client, so the client is looked up from the choice.
  // Until a location is found, each shift keeps its own client.
  const clientId = useSyncModel('locations', common?.location_id)?.client_id
  return useMemo(() => {
    if (!hasCommon || !common) return shifts
    // `link_to_job` only tells how the job was chosen and is kept off the shifts. The labour
    // relation is taken out because spreading an undefined one would erase what the shifts have.
    const { link_to_job: _, labor_relation, ...chosen } = withoutUnusedJob(common)
    // A chosen null does replace a stored 'Salaried'; only undefined leaves it.
    return shifts.map((shift) => ({
      ...shift,
      ...chosen,
      client_id: clientId ?? shift.client_id,
      // shifts that differ in it keep their own
      labor_relation: labor_relation === undefined ? shift.labor_relation : labor_relation,
    }))
  }, [shifts, hasCommon, common, clientId])
}

interface DetailsProps {
  shifts: readonly Shift[]
  hasCommon: boolean
}

/**
 * Works on the shifts with the common choice applied. The stored ones are passed along just so
 * that a row can tell whether something was chosen anew.
 */
function DetailsSection({ shifts: stored, hasCommon }: DetailsProps) {
  const { t } = useI18n('components.shifts.create-shifts')
  const shifts = useChangedShifts(stored, hasCommon)
  const flowConfigurations = useSyncResource('flowConfigurations')
  // Rows may appear bit by bit. One that isn't shown yet still takes its place in the map below,
  // so the indexes in the form paths stay right.
  const isShown = useRowsInSteps(shifts.map(({ id }) => id))
  const shownRates = useShownRates()
  const isPricedAtCreation = ({ flow_configuration_id: id }: Shift) =>
    hasRatesAtCreation(findById(flowConfigurations, id))
  // A booked shift shows its rates whatever its configuration, an open one only if that sets rates
  // at creation. The configuration is the chosen one, so another choice above shows or hides the
  // rates at once.
  const showsRates = (shift: Shift) =>
    shownRates.client && (shift.status === 'Booked' || (isOpenShift(shift) && isPricedAtCreation(shift)))
  // Recalculating needs no check for shown rows, as it reads the form data rather than the rows on
  // screen.
  return (
    <FormSection title={t('sections.details')} icon="table-list">
      <EditorRows data-wide>
        {shifts.length > 1 && (
          <Toolbar gap={2} wrap>
            <ChangeTimes shifts={shifts} />
            {/* a row that shows later would still go by its earlier margin formula */}
            {shifts.every((shift) => isShown(shift.id) && isOpenShift(shift) && showsRates(shift)) && (
              <ChangeRates shifts={shifts} />
            )}
            {shownRates.worker && shifts.filter(isBookedShift).length > 1 && (
              <RecalculateRates shifts={shifts} />
            )}
          </Toolbar>
        )}
        {shifts.map(
          (shift, index) =>
            isShown(shift.id) && (
              <ShiftRow
                key={shift.id}
                name={`shifts.${index}`}
                stored={stored[index]}
                shift={shift}
                date={shift.date}
                showLocation={!hasCommon}
                showWorker={Boolean(shift.worker_id)}
                showRates={showsRates(shift)}
              />
            ),
        )}
      </EditorRows>
    </FormSection>
  )
}

/**
 * Null and undefined count as equal, so a job that is null in one shift and missing in the other
 * is no new choice.
 */
const isChosenAnew = (stored: Shift | undefined, shift: Shift | undefined): boolean =>
  [...commonShiftAttributeKeys, 'labor_relation' as const].some(
    (key) => (stored?.[key] ?? null) !== (shift?.[key] ?? null),
  )

/** A row that only shows after a choice for all shifts starts as stored: its price follows the choice then. */
function ShiftRow({ stored, shift, ...row }: ShiftDetailsEditorProps & { stored?: Shift }) {
  // Decided once, when the row mounts. The editor first renders with the stored shift and then
  // gets the chosen one, so it sees a change it can react to; mounted with the choice already
  // applied, it would see none.
  const [startsAsStored, setStartsAsStored] = useState(() => isChosenAnew(stored, shift))
  // Runs after the first render only. Choices made later reach the editor directly.
  useEffect(() => setStartsAsStored(false), [])
  return <ShiftDetailsEditor {...row} shift={startsAsStored ? stored : shift} />
}

function ChangeTimes({ shifts }: { shifts: readonly Shift[] }) {
  const { t } = useI18n('components.create-shifts.details')
  const [isOpen, setIsOpen] = useState(false)
  // Derived from the shifts once; after that it holds what was last completed in the dialog, which
  // is where the dialog starts when opened again.
  const [schedule, setSchedule] = useState(() => weekScheduleFromShifts(shifts))
  const getChoices = useRowChoices()
  const rows = useFormData<EditShiftsRequest['shifts']>('shifts')
  // Pairs each shift with the form row at its index. The date is taken from the shift, because the
  // rows of an edit request carry none.
  const listRows = () =>
    shifts.map(
      (shift, index): ScheduledRow => ({
        date: shift.date,
        isBooked: !isOpenShift(shift),
        ...getChoices(undefined, rows[index], shift),
      }),
    )
  return (
    <>
      <Button plain icon="clock" label={t('change-times')} onClick={() => setIsOpen(true)} />
      {isOpen && (
        <ChangeTimesDialog
          rows={listRows()}
          weekSchedule={schedule}
          onComplete={setSchedule}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  )
}

/** Shifts that get fixed prices need them one and all. */
function ChangeRates({ shifts }: { shifts: readonly Shift[] }) {
  const { t } = useI18n('components.create-shifts.details')
  const [isOpen, setIsOpen] = useState(false)
  // The second shift is named `shifts.1`. Counting by position is right here because the full list
  // is passed, without filtering.
  return (
    <>
      <Button plain icon="coins" label={t('change-rate.title')} onClick={() => setIsOpen(true)} />
      {isOpen && (
        <ChangeShiftRatesDialog
          rows={shifts.map(({ date }, index) => ({ date, name: `shifts.${index}` }))}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  )
}

const Toolbar = styled(Flex)`
  padding: ${space(0, 3, 2)};
`
