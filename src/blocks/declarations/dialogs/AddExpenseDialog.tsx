/*
 * Shows a dialog to choose a cost component and enter a value for a shift or a date, and
 * optionally for others at its location. The declarable expenses are selected from the settings
 * for the day; the chosen id leads to one expense, whose settings decide the input, the limits and
 * the problem texts. The check from `useValueProblem` serves both the warning under the field and
 * the submit. Nothing is stored here: the caller gets the shifts or dates, the cost component and
 * the value.
 */
import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { formatCostValue } from '@/domain/costs/costValue'
import { ExpenseInput } from '@/domain/costs/ExpenseInput'
import {
  findExpenseProblem,
  getExpenseSettings,
  hasFixedValue,
  isAddedByHand,
} from '@/domain/declarations/expenses'
import type { PreparedShift } from '@/domain/declarations/preparedShift'
import { useDeclarableExpenses } from '@/domain/declarations/useDeclarableExpenses'
import { CostComponentType } from '@/domain/enums/costs'
import { roundToCents } from '@/domain/rates/money'
import type { Location } from '@/domain/records/people'
import type { CostComponent, DeclarableExpense, DeclarationSettings } from '@/domain/records/rates'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { formatCurrency } from '@/ui/money'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Select } from '@/ui/select/Select'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { SettingsModelLink } from './SettingsModelLink'

/**
 * `shifts` is filled when the dialog was opened for a shift, `dates` when it was opened for a
 * date. The first entry is the one it was opened for, and the value holds for each entry, not for
 * all together.
 */
export interface AddExpenseResult {
  shifts?: PreparedShift[]
  dates?: ApiDate[]
  costComponent: CostComponent
  /** Money, units or minutes. */
  value: number
}

export interface AddExpenseDialogProps {
  /** One of `shift` and `date` is given. */
  shift?: PreparedShift
  date?: ApiDate
  /** Of the form, to add the expense to others at the same location. */
  allShifts?: readonly PreparedShift[]
  /** Those after the date. */
  otherDatesForLocation?: readonly ApiDate[]
  location: Location | null | undefined
  declarationSettings: DeclarationSettings | null | undefined
  onSubmit: (result: AddExpenseResult) => void
  onCancel: () => void
}

interface ExpenseValues {
  cost_component_id: RecordId | null
  value: number | null
  add_for_others: boolean
}

/**
 * The value starts at 0, which counts as not entered, so submitting an untouched field is refused.
 */
const initialData: ExpenseValues = { cost_component_id: null, value: 0, add_for_others: false }

const texts = 'components.declarations.add-expense'

/** The other shifts at the location of one that can have the expense too. */
const findOtherShifts = (
  allShifts: readonly PreparedShift[],
  shift: PreparedShift | undefined,
  costComponentId: RecordId,
): PreparedShift[] =>
  allShifts.filter(
    ({ id, location_id, declaration_settings }) =>
      id !== shift?.id &&
      location_id === shift?.location_id &&
      declaration_settings?.declarable_expenses.some(
        (expense) => expense.cost_component_id === costComponentId && !hasFixedValue(expense),
      ),
  )

interface ValueProblem {
  text: string
  /** Said at once, not only when it is added. */
  isShown?: boolean
}

/** What keeps the value from being added, the first thing first. */
function useValueProblem() {
  const t = useBundleTranslator(texts)
  // The order matters: without an expense there are no limits to check, and a value of 0 or null
  // is reported as missing rather than as too low.
  return (expense: DeclarableExpense | undefined, value: number | null): ValueProblem | undefined => {
    if (!expense?.cost_component) return { text: t('choose-component') }
    if (!value) return { text: t('enter-value') }
    const settings = getExpenseSettings(expense)
    // in the words of this expense: its unit can't be another than that of the cost component
    const write = (amount: number) => formatCostValue({ expense_settings: settings }, amount)
    // With a lowest value of 10, typing 1 on the way to 15 gives `min-value`. The field stays
    // quiet about it, but a submit with 1 is refused with this text.
    const problem = findExpenseProblem(value, settings)
    if (!problem) return undefined
    // more digits may bring it above the lowest value
    return { text: t(problem.key, { value: write(problem.limit) }), isShown: problem.key !== 'min-value' }
  }
}

/** Adds an expense to a shift or date and, if wanted, to the others at its location. */
export function AddExpenseDialog(props: AddExpenseDialogProps) {
  const { shift, date, allShifts, otherDatesForLocation = [], location, declarationSettings } = props
  const { t } = useI18n(texts)
  const feedback = useFeedback()
  const findProblem = useValueProblem()
  const selectExpenses = useDeclarableExpenses()
  // Decides which expenses can be chosen and is shown in the form. A given `date` goes before that
  // of the shift.
  const day = date ?? shift?.date ?? '2021-01-01'
  // Without settings the list is empty, and so there is nothing to choose.
  const expenses = useMemo(
    () => (declarationSettings ? selectExpenses(declarationSettings, day).declarable_expenses : []),
    [declarationSettings, day, selectExpenses],
  )
  // Gives undefined for null, which is the id until something has been chosen.
  const findExpense = (id: RecordId | null) =>
    expenses.find(({ cost_component_id }) => cost_component_id === id)

  const form = useForm<ExpenseValues>({
    initialData,
    staysInApp: true,
    onSubmit({ cost_component_id, value, add_for_others }) {
      const expense = findExpense(cost_component_id)
      const problem = findProblem(expense, value)
      // `findProblem` already covers a missing component or value; the two extra tests let
      // TypeScript know it for the lines below. On a problem the caller hears nothing and the user
      // gets the text.
      if (problem || !expense?.cost_component || !value) return void feedback?.showError(problem?.text)
      // Worked out again at the submit, so the others fit the component that is chosen at that
      // moment.
      const otherShifts = findOtherShifts(allShifts ?? [], shift, expense.cost_component_id)
      // The others join only if the toggle is on; without it the list holds just the shift or date
      // itself.
      props.onSubmit({
        shifts: shift && [shift, ...(add_for_others ? otherShifts : [])],
        dates: date ? [date, ...(add_for_others ? otherDatesForLocation : [])] : undefined,
        costComponent: expense.cost_component,
        value,
      })
    },
  })
  // Read outside the submit too, because the value field, its warning and the toggle change with
  // what is filled in.
  const { cost_component_id, value } = useFormData<ExpenseValues>(undefined, form)
  const expense = findExpense(cost_component_id)
  // Gives the toggle its count. Shifts are filtered by the chosen component, while later dates
  // count as they were passed in. Before a choice -1 takes the place of the id, and the toggle
  // stays away as it also needs an expense.
  const others = allShifts
    ? findOtherShifts(allShifts, shift, cost_component_id ?? -1)
    : otherDatesForLocation

  return (
    <Modal onClose={props.onCancel}>
      <Window
        size="md"
        icon="plus-circle"
        title={t('title', { location: location ? getLocationTitle(location) : '' })}
      >
        <Form form={form} hideDebugSection>
          <FormSection transparent>
            <TargetFields shift={shift} day={day} location={location} settings={declarationSettings} />
            <FormField name="cost_component_id" label={t('cost-component')}>
              <ExpenseSelect expenses={expenses} />
            </FormField>
            {expense && <ValueField expense={expense} value={value} problem={findProblem(expense, value)} />}
            {expense && others.length > 0 && (
              <Toggle
                name="add_for_others"
                label={t(allShifts ? 'add-for-other-shifts' : 'add-for-later-shifts', {
                  count: others.length,
                  location: getLocationTitle(location),
                })}
              />
            )}
          </FormSection>
          <FormActions submit={{ icon: 'plus-circle', label: t('submit') }} />
        </Form>
      </Window>
    </Modal>
  )
}

interface TargetFieldsProps extends Pick<AddExpenseDialogProps, 'shift' | 'location'> {
  day: ApiDate
  settings: DeclarationSettings | null | undefined
}

function TargetFields({ shift, day, location, settings }: TargetFieldsProps) {
  const t = useBundleTranslator(texts)
  const { formatDate } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  // The settings model is for staff, and only with a shift, which its link needs.
  return (
    <>
      {isStaff && shift && (
        <FieldLayout label={t('settings-model')}>
          <SettingsModelLink shift={shift} model={settings?.settings_model} />
        </FieldLayout>
      )}
      <FieldRow>
        <FieldLayout label={t('date')}>
          <ReadOnlyValue label={formatDate(day)} />
        </FieldLayout>
        <FieldLayout label={t('location')}>
          <ReadOnlyValue label={location ? getLocationTitle(location) : '?'} />
        </FieldLayout>
      </FieldRow>
    </>
  )
}

function ExpenseSelect({ expenses }: { expenses: readonly DeclarableExpense[] }) {
  // Expenses that aren't added by hand are left out, and so are those without a cost component,
  // since an option takes its id, title and type from it.
  const options = compact(expenses.filter(isAddedByHand).map(({ cost_component }) => cost_component)).map(
    ({ id, title, type }) => ({ value: id, label: title, ...CostComponentType.enum[type] }),
  )
  return <Select options={options} autoOpen={400} />
}

interface ValueFieldProps {
  expense: DeclarableExpense
  value: number | null
  problem: ValueProblem | undefined
}

function ValueField({ expense, value, problem }: ValueFieldProps) {
  const t = useBundleTranslator(texts)
  const settings = getExpenseSettings(expense)
  const { expense_type, amount_per_unit } = settings
  // Without an expense type there is no input to show. The return has to stay below the hooks.
  if (!expense_type) return null
  // 15 units at 0.23 give 3.45. A value or rate of null counts as 0, and the amount is shown only
  // for the type `Units`.
  const amount = formatCurrency(roundToCents((value ?? 0) * (amount_per_unit ?? 0)))
  return (
    <>
      <FormField
        name="value"
        label={t(expense_type.toLowerCase())}
        info={expense_type === 'Units' && t('calculated-amount', { amount })}
        infoIcon="calculator"
      >
        <ExpenseInput type={expense_type} expenseSettings={settings} />
      </FormField>
      {problem?.isShown && <Callout variant="warning" icon="exclamation-triangle" message={problem.text} />}
    </>
  )
}
