/*
 * Turns an expense of a cost component into the short icon-and-label items of a meta list. The
 * expense is first resolved to its settings, and each item is then built from those or dropped
 * when its condition is falsy. A fixed value takes the place of the minimum, maximum and default,
 * while the validity period and the mediation show beside either.
 */
import { ValidityPeriod } from '@/blocks/placements/ValidityPeriod'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { compact } from '@/core/util/lists'
import { formatCostValue } from '@/domain/costs/costValue'
import { getExpenseSettings } from '@/domain/declarations/expenses'
import { Percentage } from '@/domain/display/values/Percentage'
import { CostComponentExpenseType } from '@/domain/enums/costs'
import type { CostComponent, DeclarableExpense } from '@/domain/records/rates'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import type { MetaItem } from '@/ui/lists/MetaList'
import { formatCurrency } from '@/ui/money'
import { Flex } from '@/ui/primitives/layout/Flex'

/** What counts for an expense, in short; a value of 0 is none. */
export function useDeclarableExpenseMeta(
  costComponent: CostComponent,
  expense: DeclarableExpense | null,
): MetaItem[] {
  // Called before the early return, since React needs the same hooks in the same order on every
  // render, also while the expense is null.
  const nameType = useEnumLabel(CostComponentExpenseType)
  if (!expense) return []
  const settings = getExpenseSettings({ ...expense, cost_component: costComponent })
  const { expense_type, fixed_value, unit_step, valid_from, valid_through } = settings
  const { mediation_amount, mediation_percentage } = settings
  // Drops null, undefined and 0 alike, so a minimum of 0 gives no item.
  const describe = (key: string, icon: IconName, value: number | null | undefined): MetaItem | null =>
    value ? { key, icon, label: formatCostValue(costComponent, value) } : null

  // The items keep this order once compact has taken out the entries whose condition failed. With
  // fixed_value 12 and min_value 5 the 5 is left out; with fixed_value 0 the 5 does show, as 0
  // counts as not fixed. A unit_step of 1 goes unmentioned. The percentage of the hourly base rate
  // departs from the rule on 0: a missing one becomes 100, but 0 stays 0.
  return compact<MetaItem>([
    expense_type === 'Units' && {
      key: 'amount-per-unit',
      icon: 'coins',
      label: `${formatCurrency(settings.amount_per_unit)} / ${settings.unit_label ?? ''}`,
    },
    (expense_type === 'Amount' || expense_type === 'Minutes') && {
      key: 'type',
      icon: toIconName(CostComponentExpenseType.enum[expense_type].icon),
      label: nameType(expense_type),
    },
    expense_type === 'Minutes' && {
      key: 'percentage-of-hourly-base-rate',
      icon: 'coins',
      label: <Percentage value={settings.percentage_of_hourly_base_rate ?? 100} format="0.0[0]" />,
    },
    !fixed_value && describe('min-value', 'greater-than-equal', settings.min_value),
    !fixed_value && describe('max-value', 'less-than-equal', settings.max_value),
    unit_step !== 1 && describe('unit-step', 'brackets', unit_step),
    !fixed_value && describe('default-value', 'plus-square', settings.default_value),
    describe('fixed-value', 'lock', fixed_value),
    (valid_from || valid_through) && {
      key: 'valid-from',
      icon: 'calendar',
      label: <ValidityPeriod validFrom={valid_from} validThrough={valid_through} />,
    },
    Boolean(mediation_amount || mediation_percentage) && {
      key: 'mediation',
      icon: 'plus-square',
      label: (
        <Flex gap={1}>
          {mediation_amount ? <span>{formatCurrency(mediation_amount, { showSign: true })}</span> : null}
          {mediation_percentage ? (
            <span>
              <Percentage value={mediation_percentage} format="0.0[0]" showSign />
            </span>
          ) : null}
        </Flex>
      ),
    },
  ])
}
