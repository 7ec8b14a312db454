/*
 * Lays out the settings in which one expense can differ from its cost component. The bounds and
 * given values go through DeclarableExpenseValueField, where an emptied field stays in the
 * settings as null. The other fields go through bind, where an emptied field loses its key. An
 * edit sends a copy of the whole expense to onChange, and nothing is held here. The component's
 * own values serve as placeholders and date limits, and are never written into the settings.
 */
import { omit } from 'es-toolkit'
import { parseDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import type { CostComponent, DeclarableExpense, DeclarableExpenseSettings } from '@/domain/records/rates'
import { DateInput } from '@/ui/dates/DateInput'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Heading } from '@/ui/primitives/text/Heading'
import { DeclarableExpenseValueField, type ExpenseValueAttribute } from './DeclarableExpenseValueField'
import { DeclarableExpenseValuesBox } from './DeclarableExpenseValuesBox'

interface DeclarableExpenseOptionsProps {
  value: DeclarableExpense
  costComponent: CostComponent
  onChange: (expense: DeclarableExpense) => void
}

/** What an expense does in its own way here; what is left empty is as its cost component says. */
export function DeclarableExpenseOptions({ value, costComponent, onChange }: DeclarableExpenseOptionsProps) {
  const { t, word, attr } = useI18n('modules.declarations.settings.declarable-expenses')
  const { formatDate } = useLocale()
  // From here on, standard is what the cost component says and settings is what this expense says
  // instead.
  const { expense_settings: standard } = costComponent
  const { settings } = value

  // Called as a function and not used as a component: one defined in here would be a new type on
  // each render, and its input would lose focus while typing.
  const valueField = (attribute: ExpenseValueAttribute) => (
    <DeclarableExpenseValueField {...{ attribute, costComponent, value, onChange }} />
  )
  /** Emptied, the value of the cost component counts again. */
  const bind = <Key extends keyof DeclarableExpenseSettings>(key: Key) => ({
    value: settings[key],
    // Emptying amount_per_unit in { min_value: 3, amount_per_unit: 0.3 } leaves { min_value: 3 }.
    // Only null and an empty string count as emptied, so a typed 0 is kept as 0.
    onChange: (next: DeclarableExpenseSettings[Key]) =>
      onChange({
        ...value,
        settings: next === null || next === '' ? omit(settings, [key]) : { ...settings, [key]: next },
      }),
  })
  // The day from which the expense counts, its own or else the component's. It is the lower limit
  // for the last day: with 2026-02-01, the day before is too early and the same day is allowed.
  const firstDay = settings.valid_from ?? standard.valid_from
  // Limits the first day only while the last day comes from the cost component. Once the expense
  // has a last day of its own, that field carries the limit, so two own dates in the wrong order
  // are refused at one field and not at both.
  const standardLastDay = settings.valid_through ? undefined : standard.valid_through
  // The dates are strings in the settings and are parsed for the limits alone.
  const dateField = (key: 'valid_from' | 'valid_through') => (
    <FieldLayout label={attr(key)}>
      <DateInput
        {...bind(key)}
        minDate={key === 'valid_through' && firstDay ? parseDate(firstDay) : undefined}
        maxDate={key === 'valid_from' && standardLastDay ? parseDate(standardLastDay) : undefined}
        nullable
        placeholder={standard[key] ? formatDate(standard[key]) : undefined}
      />
    </FieldLayout>
  )

  // The type of the cost component decides on the extra fields: Units adds a step and an amount
  // per unit, Minutes a percentage from -500 to 500. With another type or none, just the common
  // fields are left.
  return (
    <DeclarableExpenseValuesBox>
      <Heading element="h5">{t('values')}</Heading>
      <FieldRow>
        {valueField('min_value')}
        {valueField('max_value')}
      </FieldRow>
      {standard.expense_type === 'Units' && valueField('unit_step')}
      <FieldRow>
        {valueField('default_value')}
        {valueField('fixed_value')}
      </FieldRow>
      {standard.expense_type === 'Units' && (
        <FieldLayout label={attr('amount_per_unit')}>
          <CurrencyInput
            {...bind('amount_per_unit')}
            nullable
            placeholder={formatStandard(standard.amount_per_unit, '0,0.00')}
          />
        </FieldLayout>
      )}
      {standard.expense_type === 'Minutes' && (
        <FieldLayout label={attr('percentage_of_hourly_base_rate')}>
          <NumberInput
            {...bind('percentage_of_hourly_base_rate')}
            nullable
            min={-500}
            max={500}
            endLabel="%"
            placeholder={formatStandard(standard.percentage_of_hourly_base_rate, '0,0')}
          />
        </FieldLayout>
      )}
      <Heading element="h5">{t('validity')}</Heading>
      <FieldRow>
        {dateField('valid_from')}
        {dateField('valid_through')}
      </FieldRow>
      <Heading element="h5">{t('mediation')}</Heading>
      <FieldRow>
        <FieldLayout label={attr('mediation_amount')} info={word('declaration-mediation.amount')} optional>
          <CurrencyInput {...bind('mediation_amount')} nullable icon="plus-square" />
        </FieldLayout>
        <FieldLayout
          label={attr('mediation_percentage')}
          info={word('declaration-mediation.percentage')}
          optional
        >
          <NumberInput {...bind('mediation_percentage')} nullable endLabel="%" />
        </FieldLayout>
      </FieldRow>
    </DeclarableExpenseValuesBox>
  )
}

/**
 * Tests for a number and not for truth, so that a standard of 0 is shown too. Without a number
 * there is no placeholder.
 */
const formatStandard = (value: number | null | undefined, pattern: string) =>
  typeof value === 'number' ? formatNumber(value, pattern) : undefined
