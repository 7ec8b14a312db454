/*
 * Draws an input in the form for each enabled expense that the shift can have. The enabled cost
 * components decide which fields there are and in what order, while the shift's declaration
 * settings decide where each value is stored. An expense that can't earn anything is hidden from
 * workers, but still rendered.
 */
import { useAuthContext } from '@/core/auth/context'
import { ExpenseInput } from '@/domain/costs/ExpenseInput'
import { getExpenseSettings, orderDeclarableExpenses } from '@/domain/declarations/expenses'
import type { PreparedShift } from '@/domain/declarations/preparedShift'
import { CostComponentType } from '@/domain/enums/costs'
import type { CostComponent, DeclarableExpense } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'
import { toIconName } from '@/ui/icons/toIconName'
import { FormInlineField } from '@/ui/inputs/FormInlineField'

interface DeclareExpenseFieldsProps {
  shift: Pick<PreparedShift, 'declaration_settings'>
  /** Where the shift stands in the form. */
  name: string
  enabled: readonly CostComponent[]
  /** The one to go on typing in. */
  addedId?: RecordId
}

/** Whether the expense can't earn the worker anything. */
const isWorthless = ({ settings: { fixed_value, default_value, amount_per_unit } }: DeclarableExpense) =>
  fixed_value === 0 ||
  (amount_per_unit === 0 && (typeof default_value === 'number' || typeof fixed_value === 'number'))

export function DeclareExpenseFields({ shift, name, enabled, addedId }: DeclareExpenseFieldsProps) {
  // Others see the worthless expenses too, and so does a viewer without a known user.
  const isWorker = useAuthContext()?.user?.type === 'Worker'
  const expenses = orderDeclarableExpenses(shift.declaration_settings)
  return enabled.map((component) => {
    // The position becomes part of the field name, so it has to be the one in the ordered list,
    // not in `enabled`: the third expense of "shifts.3" is stored at "shifts.3.expenses.2.value".
    const position = expenses.findIndex(({ cost_component_id }) => cost_component_id === component.id)
    const expense = expenses[position]
    const { expense_type } = component.expense_settings
    // An expense that the shift can't have gives position -1, and so undefined here.
    if (!expense || !expense_type) return null
    return (
      <FormInlineField
        key={component.id}
        name={`${name}.expenses.${position}.value`}
        label={component.title}
        icon={toIconName(component.icon || CostComponentType.enum[component.type].icon)}
        iconColor="tertiary"
        inputWidth={60}
        autoFocus={component.id === addedId}
        hidden={isWorker && isWorthless(expense)}
      >
        <ExpenseInput
          type={expense_type}
          expenseSettings={getExpenseSettings({ ...expense, cost_component: component })}
          mutedWhenValueIsZero
        />
      </FormInlineField>
    )
  })
}
