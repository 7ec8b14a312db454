/*
 * Chooses, by the type of an expense, the component that takes its value and the one that shows
 * it. Two tables keyed by the type hold those components, and two getters look a type up in them,
 * with the Units entry as the fallback. The settings of the expense travel along as a prop, from
 * which labels and steps are read.
 */
import type { ComponentType } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { formatNumber } from '@/core/numbers/format'
import type { CostComponentExpenseType } from '@/domain/records/enumKeys'
import type { ExpenseSettings } from '@/domain/records/rates'
import { BreaktimeInput } from '@/ui/inputs/numbers/BreaktimeInput'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput, type NumberInputProps } from '@/ui/inputs/numbers/NumberInput'
import { formatCurrency } from '@/ui/money'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

interface ExpenseInputOfTypeProps extends NumberInputProps {
  expenseSettings: ExpenseSettings
}

interface ExpenseDisplayProps {
  value: number | null | undefined
  expenseSettings: ExpenseSettings
  /** Writes a plus before what is added. */
  showSign?: boolean
}

const inputs: Record<CostComponentExpenseType, ComponentType<ExpenseInputOfTypeProps>> = {
  // The settings are taken out so that they don't reach CurrencyInput as a prop.
  Amount: ({ expenseSettings, ...input }) => <CurrencyInput enterKeyHint="done" {...input} />,
  Units: ({ expenseSettings: { unit_label, unit_step }, ...input }) => (
    <NumberInput enterKeyHint="done" endLabel={unit_label} step={unit_step ?? undefined} {...input} />
  ),
  // A step of null or 0 adds no prop at all, since spreading either of them gives nothing.
  Minutes: ({ expenseSettings: { unit_step }, ...input }) => (
    <BreaktimeInput icon="clock" enterKeyHint="done" {...(unit_step && { step: unit_step })} {...input} />
  ),
}

const displays: Record<CostComponentExpenseType, ComponentType<ExpenseDisplayProps>> = {
  // Zero reads as empty here, while Units and Minutes show it.
  Amount: ({ value, showSign }) => (value ? formatCurrency(value, { showSign }) : <EmptyValue />),
  // With the label km, 3 reads as "+3 km" if a sign is asked for; without a label the trailing
  // space goes.
  Units: ({ value, expenseSettings: { unit_label }, showSign }) =>
    typeof value === 'number' ? (
      `${showSign && value > 0 ? '+' : ''}${formatNumber(value, '0.[000]')} ${unit_label ?? ''}`.trimEnd()
    ) : (
      <EmptyValue />
    ),
  Minutes: function MinutesDisplay({ value }) {
    const word = useBundleTranslator('words')
    return typeof value === 'number' ? word('x-minutes-short', { count: value }) : <EmptyValue />
  },
}

/** How an expense is entered; one of a type that only a newer platform knows is a number. */
export const getExpenseInput = (type: CostComponentExpenseType) => inputs[type] ?? inputs.Units

/** How an expense reads. */
export const getExpenseDisplay = (type: CostComponentExpenseType) => displays[type] ?? displays.Units
