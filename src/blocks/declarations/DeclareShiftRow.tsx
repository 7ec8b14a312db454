/*
 * Draws the row in which one shift is declared: as worked, as not worked, or skipped for now. The
 * form holds these states under the name of the row, and `Row` reads them to choose between the
 * worked fields, the cancellation fields and no fields at all. The hours are compared with the
 * planned ones once per render, and the outcome feeds both the labels and the actions. Actions
 * write back to the form, which renders the row anew.
 */
import { memo, type Ref, useRef } from 'react'
import { formatHours, getShiftDurationSeconds } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { useLocationTitle } from '@/core/titles/useLocationTitle'
import { compact } from '@/core/util/lists'
import { getDeclaredHours } from '@/domain/declarations/declaredHours'
import { isAddedByHand } from '@/domain/declarations/expenses'
import { isAwaitingApprovalFrom, isDeclarationLocked } from '@/domain/declarations/lock'
import type { PreparedShift } from '@/domain/declarations/preparedShift'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import type { CostComponent } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { CancellationReasonSelect } from '@/domain/select/CancellationReasonSelect'
import type { Action } from '@/ui/actions/action'
import { Button } from '@/ui/buttons/Button'
import { EditorRow, EditorRowFields } from '@/ui/forms/EditorRow'
import { FormField } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { modelIcons } from '@/ui/icons/modelIcons'
import { InlineFieldGroup } from '@/ui/inputs/InlineField'
import { TextArea } from '@/ui/inputs/text/TextArea'
import type { MetaItem } from '@/ui/lists/MetaList'
import { findControl } from '@/ui/overlays/focusable'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { DeclarationCommentsButton } from './DeclarationCommentsButton'
import { DeclareExpenseFields } from './DeclareExpenseFields'
import { DeclareOnCallFields, EditOnCallTimesButton } from './DeclareOnCallFields'
import { type DeclaredTimes, useDeclaredTimes } from './useDeclaredTimes'
import { BreaktimeField, WorkedTimesField } from './WorkedTimeFields'

const texts = 'components.declarations.declare-shifts'

export interface DeclareShiftRowProps {
  /**
   * The prefix of the names of all fields in the row, such as "shifts.3.is_skipped" or
   * "shifts.3.comments".
   */
  shift: PreparedShift
  /** Where the row stands in the form: "shifts.3". */
  name: string
  /** The shift was declared before. */
  editMode?: boolean
  enableComments?: boolean
  /** The expenses that have a field, as far as the shift can have them. */
  enabledExpenseCostComponents: readonly CostComponent[]
  /** The expense that has just got its field. */
  addedExpenseId?: RecordId
  /**
   * Without it the row has no button to add expenses.
   */
  onAddExpense?: (shift: PreparedShift) => void
}

/** What is declared of one shift. */
export const DeclareShiftRow = memo(function DeclareShiftRow(props: DeclareShiftRowProps) {
  // A shift that was declared before can't be skipped, so its row doesn't read `is_skipped` at
  // all. Two components are needed for that, as a hook can't be called conditionally.
  return props.editMode ? <Row {...props} /> : <SkippableRow {...props} />
})

/**
 * Left out for a row that can't be skipped, which then has no skip action and always shows fields.
 */
interface Skipping {
  isSkipped: boolean
  setIsSkipped: (isSkipped: boolean) => void
}

function SkippableRow(props: DeclareShiftRowProps) {
  const [isSkipped, setIsSkipped] = useFieldValue<boolean>(`${props.name}.is_skipped`)
  return <Row {...props} skipping={{ isSkipped, setIsSkipped }} />
}

function Row({ skipping, ...props }: DeclareShiftRowProps & { skipping?: Skipping }) {
  const { shift, name } = props
  const times = useDeclaredTimes(name)
  const fields = useRef<HTMLDivElement>(null)
  const isSkipped = skipping?.isSkipped
  const hours = useHours(shift, times)
  // The callback may count on the ref being set: the edit action is offered only when the row is
  // neither skipped nor cancelled, which is when `WorkedFields` is there.
  const actions = useRowActions(skipping, times, hours.hasChanged, () =>
    findControl(fields.current!)?.focus(),
  )
  return (
    <EditorRow
      name={name}
      date={shift.date}
      isSkipped={isSkipped}
      isCancelled={times.is_cancelled}
      meta={useRowMeta(props)}
      labels={isSkipped ? [] : hours.labels}
      actions={actions}
    >
      {!isSkipped &&
        (times.is_cancelled ? (
          <CancellationFields name={name} />
        ) : (
          <WorkedFields {...props} times={times} ref={fields} />
        ))}
    </EditorRow>
  )
}

function useRowMeta({ shift, editMode }: DeclareShiftRowProps): MetaItem[] {
  const t = useBundleTranslator(texts)
  const word = useBundleTranslator('words')
  // The worker is named only for shifts declared before. Otherwise the hook gets null instead of
  // being left out, since it must run on every render.
  const worker = useSyncModel(editMode ? 'workers' : null, shift.worker_id)
  const nameOfWorker = useNameOfWorker()
  // The last declaration counts as the newest. Without any, the row has no status items.
  const newest = shift.declarations?.at(-1)
  // The entry for the location calls a hook, so it must stay unconditional, unlike the others.
  return compact<MetaItem>([
    { key: 'location', icon: modelIcons.location.icon, label: useLocationTitle(shift) },
    worker && { key: 'worker', icon: modelIcons.worker.icon, label: nameOfWorker(worker) },
    newest &&
      isDeclarationLocked(newest) && {
        key: 'locked',
        icon: 'procedures',
        color: 'warning',
        label: t('locked'),
      },
    // what staff approve here is settled, also over the worker's head
    newest &&
      isAwaitingApprovalFrom(newest, 'Worker') && {
        key: 'awaits-worker',
        icon: 'hourglass',
        color: 'attention',
        label: t('awaits-worker'),
      },
    newest?.is_disputed &&
      !newest.approved_at && { key: 'dispute', ...modelIcons.dispute, label: word('dispute') },
  ])
}

/** The declared hours beside those of the shift, when they differ. */
function useHours(shift: PreparedShift, times: DeclaredTimes) {
  const t = useBundleTranslator(texts)
  const declaredText = useBundleTranslator('components.declarations.declared-shifts')
  const shiftType = useSyncModel('shiftTypes', shift.shift_type_id)
  // Hours as a fraction: 8 hours and 30 minutes are 30600 seconds, so 8.5.
  const planned = getShiftDurationSeconds(shift) / 3600
  const isComplete = times.starts_at && times.ends_at
  // While a time is empty the declared hours are 0, so for a planned shift of 8 hours the row
  // counts as changed and shows both.
  const declared = isComplete ? getDeclaredHours(times) : 0
  // Hours are fractions that may differ by rounding alone. The margin is 0.0036 seconds, so a
  // change of one second still counts.
  const hasChanged = Math.abs(declared - planned) > 1e-6
  const labels = compact<MetaItem>([
    shiftType && { key: 'type', icon: modelIcons.shiftType.icon, label: shiftType.code },
    { key: 'planned', icon: 'clock', color: 'muted', label: formatHours(planned) },
    hasChanged && {
      key: 'declared',
      label: formatHours(declared),
      ...(times.is_cancelled
        ? { icon: 'trash' as const, iconLabel: t('not-worked'), color: 'danger' as const }
        : { icon: 'pencil' as const, iconLabel: declaredText('worked-hours'), color: 'primary' as const }),
    },
  ])
  return { hasChanged, labels }
}

function useRowActions(
  skipping: Skipping | undefined,
  { is_cancelled, setIsCancelled }: DeclaredTimes,
  hasChanged: boolean,
  onEdit: () => void,
): Action[] {
  const t = useBundleTranslator(texts)
  const word = useBundleTranslator('words')
  // Takes back either a skip or a cancellation. Only one of them is offered at a time, so the key
  // stays unique.
  const undo = { key: 'undo', icon: 'undo', variant: 'success', title: word('undo') } as const
  // Skipping goes before all else: a row that is both cancelled and skipped first offers to undo
  // the skip, and is still cancelled after that.
  if (skipping?.isSkipped) return [{ ...undo, onAction: () => skipping.setIsSkipped(false) }]
  // A row that can be skipped offers skip, edit and delete while its hours are as planned, skip
  // and delete once they differ, and skip and undo when it is cancelled.
  return compact<Action>([
    skipping && {
      key: 'skip',
      icon: 'forward',
      variant: 'muted',
      label: t('skip'),
      onAction: () => skipping.setIsSkipped(true),
    },
    is_cancelled && { ...undo, onAction: () => setIsCancelled(false) },
    !is_cancelled &&
      !hasChanged && {
        key: 'edit',
        icon: 'pencil',
        variant: 'primary',
        title: word('edit'),
        onAction: onEdit,
      },
    !is_cancelled && {
      key: 'delete',
      icon: 'trash',
      variant: 'danger',
      title: t('not-worked'),
      // The row then shows `CancellationFields` in place of the worked fields.
      onAction: () => setIsCancelled(true),
    },
  ])
}

function CancellationFields({ name }: { name: string }) {
  const t = useBundleTranslator('components.declarations.comments')
  // Without a reason the list opens by itself, so someone who has just cancelled can choose right
  // away; a row that has one leaves it closed. Only "Other" makes the comments required.
  const [reason] = useFieldValue(`${name}.cancellation_reason`)
  return (
    <FieldRow>
      <FormField name={`${name}.cancellation_reason`}>
        <CancellationReasonSelect userType="Worker" autoOpen={!reason} />
      </FormField>
      <FormField
        name={`${name}.cancellation_comments`}
        labelName="comments"
        info={t('info')}
        optional={reason !== 'Other'}
      >
        <TextArea />
      </FormField>
    </FieldRow>
  )
}

interface WorkedFieldsProps extends DeclareShiftRowProps {
  times: DeclaredTimes
  ref: Ref<HTMLDivElement>
}

/**
 * The fields for a shift that was worked. The on-call parts are there only if the shift has an
 * on-call type. The button for expenses needs both a handler and at least one expense that is
 * added by hand, so a shift without declaration settings has none.
 */
function WorkedFields({ times, ref, ...props }: WorkedFieldsProps) {
  const { shift, name, enableComments, enabledExpenseCostComponents, addedExpenseId, onAddExpense } = props
  const t = useBundleTranslator(texts)
  return (
    <EditorRowFields ref={ref}>
      <InlineFieldGroup>
        <WorkedTimesField name={name} date={shift.date} plannedStart={shift.starts_at} times={times} />
        {shift.on_call_shift_type && <DeclareOnCallFields shift={shift} name={name} />}
        <BreaktimeField name={name} />
        <DeclareExpenseFields
          shift={shift}
          name={name}
          enabled={enabledExpenseCostComponents}
          addedId={addedExpenseId}
        />
      </InlineFieldGroup>
      {onAddExpense && shift.declaration_settings?.declarable_expenses.some(isAddedByHand) && (
        <Button
          size="small"
          transparent
          variant="muted"
          icon="plus-circle"
          label={t('add-expenses')}
          onClick={() => onAddExpense(shift)}
        />
      )}
      {shift.on_call_shift_type && <EditOnCallTimesButton shift={shift} name={name} />}
      {enableComments && <DeclarationCommentsButton name={`${name}.comments`} />}
    </EditorRowFields>
  )
}
