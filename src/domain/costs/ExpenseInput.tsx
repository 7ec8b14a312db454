import { CostComponentExpenseType } from '@/domain/enums/costs'
import type { ExpenseSettings } from '@/domain/records/rates'
import type { NumberInputProps } from '@/ui/inputs/numbers/NumberInput'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { getExpenseDisplay, getExpenseInput } from './expenseTypes'

interface ExpenseInputProps extends Omit<NumberInputProps, 'type'> {
  type: CostComponentExpenseType
  expenseSettings: ExpenseSettings
}

/** The input of one expense; a fixed value can only be read. */
export function ExpenseInput({ type, expenseSettings, ...input }: ExpenseInputProps) {
  const [Input, Display] = [getExpenseInput(type), getExpenseDisplay(type)]
  const { fixed_value } = expenseSettings
  // of a type that only a newer platform knows, nobody could say what the number means
  if (!CostComponentExpenseType.keys.includes(type)) return <ReadOnlyValue label="?" />
  return typeof fixed_value === 'number' ? (
    <ReadOnlyValue label={<Display value={fixed_value} expenseSettings={expenseSettings} />} />
  ) : (
    <Input {...input} expenseSettings={expenseSettings} />
  )
}
