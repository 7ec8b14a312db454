/*
 * Shows a row for each shift to declare or correct, and sends the rows that count as one request.
 * Shifts and earlier declarations become starting values, a kept draft may replace these, and from
 * then on the form holds what is entered. On submit the rows are checked against the rules and
 * against the store, comments and absences are settled, and only a successful send clears the
 * draft. Rows are named by shift id, so values stay with their shift when the list is read again;
 * only the errors of the server go by place in the request.
 */
import { mapKeys, mapValues, maxBy, uniqBy } from 'es-toolkit'
import { useStore } from 'jotai'
import { useMemo, useState } from 'react'
import { type ServerActionOptions, useServerAction } from '@/core/actions/useServerAction'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { dateFormats } from '@/core/dates/format'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModels, useSyncResources } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import { useRemoved } from '@/core/util/useRemoved'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { DeclareShiftsRequest } from '@/domain/actions/declarations'
import { findDeclaredShiftProblems } from '@/domain/declarations/declaredShiftProblems'
import { orderDeclarableExpenses } from '@/domain/declarations/expenses'
import {
  buildShiftDeclaration,
  listExpensesOfRow,
  listStartingExpenses,
  type PreparedShift,
  prepareShifts,
} from '@/domain/declarations/preparedShift'
import type { CostComponent } from '@/domain/records/rates'
import type { Declaration, Shift } from '@/domain/records/shifts'
import type { ApiDateTime } from '@/domain/records/values'
import { EditorRows } from '@/ui/forms/EditorRow'
import type { FieldErrors, FormApi, ValidationResult } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormSection } from '@/ui/forms/FormSection'
import { buildRows, placeRowErrors } from '@/ui/forms/recordRows'
import { useFollowFormData } from '@/ui/forms/useFollowFormData'
import { useRowsInSteps } from '@/ui/forms/useRowsInSteps'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { useOlderShiftsCheck } from '../shifts/useOlderShiftsCheck'
import { DeclareShiftRow } from './DeclareShiftRow'
import { DeclareShiftsSubmitBar } from './DeclareShiftsSubmitBar'
import {
  type DeclareShiftsData,
  type DeclareShiftValues,
  isSent,
  settleAbsences,
  toDeclareRequest,
  withoutLooseComments,
} from './declareForm'
import { AddExpenseDialog, type AddExpenseResult } from './dialogs/AddExpenseDialog'
import { useDeclareDraft } from './useDeclareDraft'
import { useDescribeProblem } from './useDescribeProblem'
import { useExpensePlaces } from './useExpensePlaces'

export interface DeclareShiftsFormProps extends Pick<ServerActionOptions<'declare_shifts'>, 'redirectTo'> {
  /** Also when nothing had to be sent. */
  onSuccess?: () => void
  /** With their declaration settings. */
  shifts: readonly Shift[]
  /**
   * May hold several for one shift.
   */
  existingDeclarations?: readonly Declaration[]
  /** The shifts were declared before. */
  editMode?: boolean
  /**
   * Gives each row its own comment field, unless groupComments is set: then the submit bar asks
   * for the comments.
   */
  enableComments?: boolean
  requireCommentsWhenModified?: boolean
  /** One comment for all shifts at a location. */
  groupComments?: boolean
  /** What is filled in waits on the device until it has been sent. */
  keepsDraft?: boolean
  /** Reads the shifts again, when somebody has changed some of them, or nobody knows whether they were declared. */
  onOutdated?: () => unknown
}

const texts = 'components.declarations.declare-shifts'

/**
 * One shared array, so that a form without declarations doesn't hand a new one to the hooks at
 * each render.
 */
const noDeclarations: Declaration[] = []

/** What the form starts from, and follows when the shifts are read again. */
function useStart({ editMode, ...props }: DeclareShiftsFormProps) {
  const shifts = useSteadyValue(props.shifts)
  const existing = useSteadyValue(props.existingDeclarations ?? noDeclarations)
  // as the form opened: an expense keeps its place in a row
  const [resources] = useState(useSyncResources('costComponents', 'locations'))
  // Built in one go, so that the rows, their starting values and the expense lists in a result
  // belong to the same shifts. Later steps look rows up by shift id and count on that.
  return useMemo(() => {
    const prepared = prepareShifts(shifts, existing, resources)
    const initialData: DeclareShiftsData = {
      shifts: buildRows(prepared, (shift): DeclareShiftValues => {
        const row = buildShiftDeclaration(shift)
        // Only a new declaration can be skipped. In edit mode the row has no is_skipped at all.
        return editMode ? row : { ...row, is_skipped: false }
      }),
      auto_approve: false,
    }
    const expenses = listStartingExpenses(shifts, existing, resources.costComponents)
    // Keyed by the path of the field, such as `shifts.3.expenses`, so that the entries can be
    // matched with the form's own names when a list changes.
    const expenseLists = mapValues(
      mapKeys(initialData.shifts, (_, id) => `shifts.${id}.expenses`),
      (row) => row.expenses,
    )
    // Tells the later steps what a row has to differ from to be sent. It stays undefined for a
    // first declaration, where unchanged rows are sent too.
    const declared = editMode ? initialData.shifts : undefined
    const { costComponents } = resources
    return { prepared, initialData, declared, expenses, expenseLists, costComponents }
  }, [shifts, existing, resources, editMode])
}

/**
 * A newer shift counts as changed only when one of these differs. Empty values are treated alike
 * in that comparison, so a break of 0 equals one of null.
 */
const plannedFields = [
  'status',
  'worker_id',
  'starts_at',
  'ends_at',
  'hours_breaktime',
  'on_call_shift_type',
  'on_call_starts_at',
  'on_call_ends_at',
] as const

interface Dated {
  updated_at?: ApiDateTime | null
}

/**
 * Compares the times as text, which works because they run from year to second: '2026-03-04
 * 10:05:00' comes after '2026-03-04 10:00:00'. Equal times, or a time missing on either side, give
 * false.
 */
const isLater = (one: Dated | undefined, other: Dated | undefined): boolean =>
  Boolean(one?.updated_at && other?.updated_at && one.updated_at > other.updated_at)

/** Whether somebody declared, moved or rebooked the shift after it was read; the store may also be the older one. */
const isChangedSince = (shift: PreparedShift, current: Shift | undefined): boolean =>
  (isLater(current, shift) &&
    plannedFields.some((field) => (current?.[field] || null) !== (shift[field] || null))) ||
  isLater(
    maxBy(current?.declarations ?? [], ({ id }) => id),
    shift.declarations?.at(-1),
  )

/**
 * Gives two checks with the same outcome: validate has no side effects and can be called at any
 * moment, validateSubmit may also have the shifts read again.
 */
function useValidation(
  { prepared: shifts, initialData, declared }: ReturnType<typeof useStart>,
  onOutdated: DeclareShiftsFormProps['onOutdated'],
) {
  const { t } = useI18n('components.declarations')
  const describeProblem = useDescribeProblem()
  // The shifts as the store knows them now, which may be newer than the ones the form was opened
  // with.
  const current = useSyncModels(
    'shifts',
    shifts.map(({ id }) => id),
  )
  const isOutdated = (shift: PreparedShift) =>
    isChangedSince(
      shift,
      current.find(({ id }) => id === shift.id),
    )
  const validate = (entered: DeclareShiftsData): ValidationResult => {
    // Comes before the checks, so that a row that wasn't worked isn't refused for a field it no
    // longer shows.
    const data = settleAbsences(entered, initialData)
    const errors: FieldErrors = {}
    for (const shift of shifts) {
      const row = data.shifts[shift.id]
      // Skipped rows, and in edit mode unchanged ones, can't block the others. A declared 120
      // kilometers passes under a maximum of 100 as long as nobody touches that row.
      if (!row || !isSent(row, data, declared)) continue
      // An outdated shift gets this one message, at its start time. Its other fields would be
      // checked against a plan that no longer holds.
      if (isOutdated(shift)) {
        const message = t(`declare-shifts.${onOutdated ? 'renewed-meanwhile' : 'changed-meanwhile'}`)
        errors[`shifts.${shift.id}.starts_at`] = [{ message }]
        continue
      }
      for (const problem of findDeclaredShiftProblems(row, shift)) {
        // A field holds one message: when two problems name the same field, the last one is shown.
        errors[`shifts.${shift.id}.${problem.field}`] = [{ message: describeProblem(problem) }]
      }
    }
    return Object.keys(errors).length ? { success: false, errors } : { success: true, data }
  }
  function validateSubmit(data: DeclareShiftsData) {
    const result = validate(data)
    // Looks at all shifts, skipped ones included, but only after a refusal. An outdated shift that
    // is skipped doesn't stop a submit by itself.
    if (!result.success && shifts.some(isOutdated)) onOutdated?.()
    return result
  }
  return { validate, validateSubmit }
}

/** Tells of shifts that were cancelled or declared meanwhile; what was wrong with them can't be mended. */
function useLeftShifts({ unregister }: FormApi<DeclareShiftsData>, shifts: readonly PreparedShift[]) {
  const { t } = useI18n(texts)
  const toast = useFeedback()?.toast
  useRemoved(
    shifts,
    ({ id }) => id,
    (left) => {
      // Takes all fields of the row out of the form, so that no value or error of a shift that
      // left remains behind.
      unregister(left.map(({ id }) => `shifts.${id}.*`))
      toast?.warn(t('left-list', { count: left.length }))
    },
  )
}

/** Tells who comes back that the hours they had filled in are no longer there. */
function useRenewedShifts(
  { atoms: { formDataSelector } }: FormApi<DeclareShiftsData>,
  { renewed, forgetRenewed }: ReturnType<typeof useDeclareDraft>,
) {
  const { t } = useI18n(texts)
  const { formatDate } = useLocale()
  const store = useStore()
  const toast = useFeedback()?.toast
  const tell = () => {
    if (!renewed.length) return
    const dates = renewed.map(({ date }) => formatDate(date, dateFormats.friendlyWithShortWeekDay))
    toast?.warn(`${dates.join(', ')}: ${t('renewed-meanwhile', { count: renewed.length })}`)
    // Reads the form data at this moment instead of subscribing to it, so typing doesn't render
    // the form again. Once forgotten, the same shifts aren't reported on the next visit.
    forgetRenewed(store.get(formDataSelector))
  }
  // The ids joined as text, such as '3,5', stay equal between renders where a new array wouldn't.
  // The empty text stands for no shifts, so shifts that are there on opening are told of too.
  useChange(renewed.map(({ id }) => id).join(), tell, '')
}

function useDeclareShifts({ shifts, editMode, onOutdated, ...followUp }: DeclareShiftsFormProps) {
  const { t } = useI18n(texts)
  const toast = useFeedback()?.toast
  const declareShifts = useServerAction({
    action: 'declare_shifts',
    beforeSend: useOlderShiftsCheck(shifts, onOutdated),
    // Counts the shifts in the request, so skipped ones are left out of the message.
    toastMessage: ({ shifts }: DeclareShiftsRequest) =>
      t(editMode ? 'success-edit' : 'success', { count: shifts.length }),
    redirectTo: followUp.redirectTo,
    onSuccess: followUp.onSuccess,
    onOutdated,
    // it may be about a shift that was cancelled meanwhile
    isOutdatedWhenRefused: true,
  })
  return async (data: DeclareShiftsData, declared: ReturnType<typeof useStart>['declared']) => {
    const request = toDeclareRequest(data, shifts, declared)
    // Nothing to send is a mistake for a first declaration, and the error shows up in the form.
    // For an edit it is a success: onSuccess runs, but redirectTo isn't followed, as that belongs
    // to the request.
    if (!request.shifts.length) {
      if (!editMode) throw new Error(t('all-skipped'))
      toast?.info(t('unchanged'))
      followUp.onSuccess?.()
      return
    }
    try {
      await declareShifts(request)
    } catch (error) {
      // The server names a row by its place in the request. With shift 2 skipped, `shifts.0` is
      // shift 3, and these ids lead the message back to that row.
      const sentIds = request.shifts.map(({ shift_id }) => shift_id)
      throw placeRowErrors(error, 'shifts', sentIds)
    }
  }
}

/** Declares what was worked on shifts. When other shifts come, those that stay keep what was filled in. */
export function DeclareShiftsForm(props: DeclareShiftsFormProps) {
  const { shifts, editMode, enableComments, groupComments, requireCommentsWhenModified } = props
  const { t } = useI18n(texts)
  const isStaff = isStaffUser(useAuthContext()?.user)
  const start = useStart(props)
  const draft = useDeclareDraft({ ...start, isKept: props.keepsDraft })
  // a field stays when the shifts that it is usual on leave the list: it may be filled in on others
  const [opened, setOpened] = useState<readonly CostComponent[]>([...start.expenses, ...draft.expenses])
  // The opened ones come first and duplicates after them are dropped, so fields keep their order
  // and new ones are added at the end.
  const expenses = useMemo(
    () => uniqBy([...opened, ...start.expenses], ({ id }) => id),
    [start.expenses, opened],
  )
  // also when those shifts had ended after the form opened
  if (expenses.some((expense) => !opened.includes(expense))) setOpened(expenses)
  const [shiftToExpand, setShiftToExpand] = useState<PreparedShift>()
  // Rows may be drawn later than others, but checking and sending work on the form data, so a row
  // that isn't drawn yet counts as well.
  const isShown = useRowsInSteps(start.prepared.map(({ id }) => id))
  const { validate, validateSubmit } = useValidation(start, props.onOutdated)
  const declareShifts = useDeclareShifts(props)
  const form = useForm<DeclareShiftsData>({
    initialData: draft.data,
    customValidateCallback: validateSubmit,
    async onSubmit(data) {
      // With grouped comments no row shows its comment, so one whose reason is gone has to be
      // taken out here.
      const entered = groupComments ? withoutLooseComments(data, start.initialData) : data
      await declareShifts(settleAbsences(entered, start.initialData), start.declared)
      // Reached only when sending succeeded. After an error the draft stays, so nothing has to be
      // typed again.
      draft.forget()
    },
  })
  useFollowFormData(form, draft.save)
  // Expense fields are named by place. When a new list shifts the places, the values have to move
  // along, or the 42 kilometers would count for parking.
  useExpensePlaces(form, start.expenseLists)
  useLeftShifts(form, start.prepared)
  useRenewedShifts(form, draft)

  function handleExpense({ shifts: targets = [], costComponent, value }: AddExpenseResult) {
    const ids = new Set(targets.map(({ id }) => id))
    // The place has to come from the same order as the rows use: with components 7, 8 and 9,
    // parking gives `shifts.2.expenses.1.value`. Shifts that weren't chosen or can't declare the
    // expense yield no name.
    const names = start.prepared.flatMap(({ id, declaration_settings }) => {
      const position = orderDeclarableExpenses(declaration_settings).findIndex(
        ({ cost_component_id }) => cost_component_id === costComponent.id,
      )
      return ids.has(id) && position >= 0 ? `shifts.${id}.expenses.${position}.value` : []
    })
    form.register(
      names,
      names.map(() => value),
    )
    // Without this the value would be in the form but no row would show a field for it.
    setOpened([...opened, costComponent])
    setShiftToExpand(undefined)
  }

  return (
    <Form form={form}>
      <FormSection>
        {!editMode && <Markdown source={t('intro')} />}
        <EditorRows data-wide>
          {start.prepared.map(
            (shift) =>
              isShown(shift.id) && (
                <DeclareShiftRow
                  key={shift.id}
                  name={`shifts.${shift.id}`}
                  shift={shift}
                  editMode={editMode}
                  enableComments={enableComments && !groupComments}
                  enabledExpenseCostComponents={listExpensesOfRow(shift, expenses)}
                  onAddExpense={setShiftToExpand}
                />
              ),
          )}
        </EditorRows>
        {isStaff && <Toggle name="auto_approve" label={t('auto-approve')} />}
      </FormSection>
      <DeclareShiftsSubmitBar
        editMode={editMode}
        initialData={start.initialData}
        shifts={shifts}
        isValid={(data) => validate(data).success}
        requireCommentsWhenModified={requireCommentsWhenModified}
        groupComments={enableComments && groupComments}
      />
      {shiftToExpand && (
        <AddExpenseDialog
          shift={shiftToExpand}
          allShifts={start.prepared}
          location={shiftToExpand.location}
          declarationSettings={shiftToExpand.declaration_settings}
          onSubmit={handleExpense}
          onCancel={() => setShiftToExpand(undefined)}
        />
      )}
    </Form>
  )
}
