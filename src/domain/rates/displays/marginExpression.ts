/*
 * Writes the build-up of a client's rate as a row of tokens: values, operators and brackets, ready
 * to be drawn. The entries are folded from left to right, each one added to the tokens so far, so
 * their order decides the outcome. Amounts are added or subtracted, while a percentage multiplies
 * all that stands before it and may need brackets for that.
 */
import { formatNumber } from '@/core/numbers/format'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { CostComponentType } from '@/domain/enums/costs'
import type { CostComponent } from '@/domain/records/rates'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import { formatCurrency } from '@/ui/money'

/** A part of the sum that makes the client's rate. */
export type ExpressionToken =
  | { kind: 'operator'; icon: IconName; color?: ThemeColorName }
  | { kind: 'bracket'; text: '(' | ')' }
  | { kind: 'value'; label: string; icon?: IconName; color: ThemeColorName; isSmall?: boolean }

interface ExpressionEntry {
  component: CostComponent
  value?: number | null
}

const operator = (icon: IconName, color?: ThemeColorName): ExpressionToken => ({
  kind: 'operator',
  icon,
  color,
})

const openingBracket: ExpressionToken = { kind: 'bracket', text: '(' }
const closingBracket: ExpressionToken = { kind: 'bracket', text: ')' }

/** Factors alone, "× 1,28": what comes after them is clear without brackets. */
const isProduct = (tokens: readonly ExpressionToken[]) =>
  tokens.every((token) => token.kind === 'value' || (token.kind === 'operator' && token.icon === 'times'))

const typeIcon = (type: CostComponentType) => toIconName(CostComponentType.enum[type].icon)

const isCost = ({ type }: CostComponent) => type === 'CostsAmount' || type === 'CostsPercentage'

/**
 * Returns a new list and leaves the given one as it was. In full form, a salary, an amount of 2
 * and a percentage of 28 give: ( salary + € 2 ) × 1.28. A missing value counts as 0, so a
 * percentage without one multiplies by 1.
 */
function addEntry(
  tokens: ExpressionToken[],
  { component, value }: ExpressionEntry,
  compact: boolean,
  nameOf: (type: CostComponentType) => string,
): ExpressionToken[] {
  const amount = value ?? 0
  // Costs borrow the icons of mediation below, so the color is what tells them apart.
  const color = isCost(component) ? 'danger' : 'attention'
  // The compact form continues a salary that isn't shown, so even its first entry gets an
  // operator. In the full form the first entry has nothing to follow: a positive amount goes
  // without a plus, and a percentage gets a 0 in the danger color to multiply.
  const follows = tokens.length > 0 || compact
  switch (component.type) {
    case 'MediationAmount':
    case 'CostsAmount':
      return [
        ...tokens,
        ...(amount < 0 ? [operator('minus')] : follows ? [operator('plus')] : []),
        { kind: 'value', label: formatCurrency(Math.abs(amount)), icon: typeIcon('MediationAmount'), color },
      ]
    case 'MediationPercentage':
    case 'CostsPercentage':
      return [
        ...(tokens.length > 1 && !(compact && isProduct(tokens))
          ? [openingBracket, ...tokens, closingBracket]
          : tokens),
        ...(follows ? [] : [operator('0', 'danger')]),
        operator('times'),
        {
          kind: 'value',
          label: formatNumber(1 + amount / 100, '0.0[0000]'),
          icon: typeIcon('MediationPercentage'),
          color,
        },
      ]
    default:
      return [
        ...tokens,
        ...(follows ? [operator('plus')] : []),
        {
          kind: 'value',
          label: component.short_title || nameOf(component.type),
          icon: toIconName(component.icon ?? undefined) ?? typeIcon(component.type),
          color: 'primary',
          isSmall: true,
        },
      ]
  }
}

/** What is done to the salary, in order; the compact form leaves the salary itself out. */
export function buildMarginExpression(
  entries: readonly ExpressionEntry[],
  { compact, nameOf }: { compact: boolean; nameOf: (type: CostComponentType) => string },
): ExpressionToken[] {
  // Both salary types go, as the leading operator stands in for them: percentages of 28 and 10
  // become × 1.28 × 1.1, without brackets.
  const shown = compact
    ? entries.filter(({ component: { type } }) => type !== 'SalaryBase' && type !== 'SalarySurcharge')
    : entries
  return shown.reduce<ExpressionToken[]>((tokens, entry) => addEntry(tokens, entry, compact, nameOf), [])
}
