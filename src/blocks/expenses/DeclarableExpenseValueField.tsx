/*
 * Edits one bound or given value in the input that fits the type of the expense. A setting has
 * three states: a missing key follows the cost component, null means none, and a number is the
 * expense's own. The placeholder shows the component's value in the first state only. For the
 * limits, the settings are laid over the component's values, so a null there takes a bound away.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import { getExpenseInput } from '@/domain/costs/expenseTypes'
import type { CostComponent, DeclarableExpense } from '@/domain/records/rates'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { Text } from '@/ui/primitives/text/Text'

export type ExpenseValueAttribute = 'min_value' | 'max_value' | 'unit_step' | 'default_value' | 'fixed_value'

interface DeclarableExpenseValueFieldProps {
  attribute: ExpenseValueAttribute
  costComponent: CostComponent
  value: DeclarableExpense
  onChange: (expense: DeclarableExpense) => void
}

/** A bound or a given value of an expense; emptied by hand there is none, whatever the cost component says. */
export function DeclarableExpenseValueField(props: DeclarableExpenseValueFieldProps) {
  const { attribute, costComponent, value, onChange } = props
  const { t, attr } = useI18n('modules.declarations.settings.declarable-expenses')
  const { expense_settings: standard } = costComponent
  const type = standard.expense_type ?? 'Amount'
  const Input = getExpenseInput(type)
  const ownValue = value.settings[attribute]
  // the value of the cost component no longer counts where this one was emptied
  const standardValue = ownValue === undefined ? standard[attribute] : undefined
  const hasInfo = attribute === 'default_value' || attribute === 'fixed_value'
  // A fixed value of 12 locks the other fields, while 0 and null leave them open. Its own field is
  // never locked, or it couldn't be emptied again.
  const isLocked = Boolean(value.settings.fixed_value) && attribute !== 'fixed_value'
  // with a highest value below the lowest, nothing could be declared
  const { min_value: lowest, max_value: highest } = { ...standard, ...value.settings }
  // The minimum is limited here only while the maximum comes from the cost component; an own
  // maximum is checked in its own field. With 5 and 80 from the component, a minimum of 81 is
  // refused here, and a maximum of 4 there. A bound of 0 sets no limit.
  const isBelowStandard = attribute === 'min_value' && value.settings.max_value === undefined
  return (
    <FieldLayout label={attr(attribute)} info={hasInfo ? t(`${attribute}.info`) : undefined}>
      {isLocked ? (
        <ReadOnlyValue label={<Text muted>{t('fixed-value-is-set')}</Text>} />
      ) : (
        <Input
          expenseSettings={standard}
          nullable
          value={ownValue}
          {...(attribute === 'max_value' && lowest && { min: lowest })}
          {...(isBelowStandard && highest && { max: highest })}
          placeholder={
            typeof standardValue === 'number'
              ? formatNumber(standardValue, type === 'Amount' ? '0,0.00' : '0,0')
              : undefined
          }
          onChange={(next) => onChange({ ...value, settings: { ...value.settings, [attribute]: next } })}
        />
      )}
    </FieldLayout>
  )
}
