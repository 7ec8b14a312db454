import type { CostComponentExpenseType } from '@/domain/records/enumKeys'
import type { ExpenseSettings } from '@/domain/records/rates'
import type { NumberInputProps } from '@/ui/inputs/numbers/NumberInput'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { expenseDisplays, expenseInputs } from './expenseTypes'

interface ExpenseInputProps extends Omit<NumberInputProps, 'type'> {
  type: CostComponentExpenseType
  expenseSettings: ExpenseSettings
}

/** The input of one expense; a fixed value can only be read. */
export function ExpenseInput({ type, expenseSettings, ...input }: ExpenseInputProps) {
  const [Input, Display] = [expenseInputs[type], expenseDisplays[type]]
  const { fixed_value } = expenseSettings
  return typeof fixed_value === 'number' ? (
    <ReadOnlyValue label={<Display value={fixed_value} expenseSettings={expenseSettings} />} />
  ) : (
    <Input {...input} expenseSettings={expenseSettings} />
  )
}
