/*
 * Adds up lines of declarations into hours and into amounts for salary, mediation and the rest,
 * and picks the VAT rate that holds for the client. Lines are told apart by the type of their cost
 * component, and the amounts of a group are summed before they are rounded to cents.
 */
import { sumBy } from 'es-toolkit'
import { isMediationOrCostsComponent, isSalaryComponentType } from '@/domain/rates/client/components'
import { roundToCents } from '@/domain/rates/money'
import type { VatRate } from '@/domain/records/enumKeys'
import type { CostComponent } from '@/domain/records/rates'
import type { DeclarationComponent } from '@/domain/records/shifts'
import type { Money } from '@/domain/records/values'

/** What lines of declarations come to, by what they are for. */
export interface DeclarationAmounts {
  hours: number
  salary_amount: Money
  mediation_amount: Money
  /**
   * Whatever is neither salary nor mediation, so a type that neither check recognises still counts
   * here.
   */
  other_amount: Money
}

type KnownComponent = Pick<DeclarationComponent, 'amount' | 'quantity'> & {
  cost_component: Pick<CostComponent, 'type'>
}

/**
 * The client's own rate goes first; null or undefined falls back to the general one.
 */
export const clientVatRateOf = ({
  vat_rate,
  vat_rate_for_client,
}: Pick<DeclarationComponent, 'vat_rate' | 'vat_rate_for_client'>): VatRate => vat_rate_for_client ?? vat_rate

export const sumLineAmounts = (lines: readonly Pick<DeclarationComponent, 'amount'>[]): Money =>
  roundToCents(sumBy(lines, ({ amount }) => amount))

export function getDeclarationAmounts(components: readonly KnownComponent[]): DeclarationAmounts {
  const isSalary = ({ cost_component }: KnownComponent) => isSalaryComponentType(cost_component.type)
  const isMediation = ({ cost_component }: KnownComponent) => isMediationOrCostsComponent(cost_component.type)
  // surcharges come on top of the hours of the base
  const base = components.filter(({ cost_component }) => cost_component.type === 'SalaryBase')
  // Six decimals rid the hours of floating-point noise, as in 0.1 + 0.2, and Number drops the
  // trailing zeros.
  return {
    hours: Number(sumBy(base, ({ quantity }) => quantity).toFixed(6)),
    salary_amount: sumLineAmounts(components.filter(isSalary)),
    mediation_amount: sumLineAmounts(components.filter(isMediation)),
    other_amount: sumLineAmounts(components.filter((line) => !isSalary(line) && !isMediation(line))),
  }
}
