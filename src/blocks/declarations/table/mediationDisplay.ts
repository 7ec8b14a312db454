/*
 * Decides which ways of showing the agency's fee a user may choose from, and in which order. The
 * VAT rates found in the cost columns are compared between pay and fee; together with the user
 * type and the margin formula they determine whether the fee may stand apart.
 */
import { xor } from 'es-toolkit'
import type { UserType } from '@/core/auth/user'
import { clientVatRateOf } from '@/domain/declarations/declarationAmounts'
import { isMediationOrCostsComponent, isSalaryComponentType } from '@/domain/rates/client/components'
import type { CostComponent } from '@/domain/records/rates'
import type { DeclarationCostColumn, MediationDisplay } from './costColumns'

interface MediationDisplayInput {
  columns: readonly DeclarationCostColumn[]
  userType: UserType | undefined
  clientRateIncludesVat: boolean
  /** The margin formula lets clients see it. */
  isMediationVisible: boolean
}

function listVatRates(
  columns: readonly DeclarationCostColumn[],
  isCounted: (component: CostComponent) => boolean,
) {
  const lines = columns.flatMap(({ components, mediation }) => [
    ...components,
    ...mediation.flatMap((each) => each.components),
  ])
  return [...new Set(lines.filter(({ cost_component }) => isCounted(cost_component)).map(clientVatRateOf))]
}

/** What the user can choose from; the first counts until they do. */
export function listMediationDisplays(input: MediationDisplayInput): MediationDisplay[] {
  const { columns, userType, clientRateIncludesVat, isMediationVisible } = input
  if (userType === 'Worker') return ['WorkerRateOnly']
  const combined: MediationDisplay[] = ['CombinedIncludingVat', 'CombinedExcludingVat']
  // lines with different VAT rates stand apart on the invoice anyway
  const vatRates = listVatRates(columns, isMediationOrCostsComponent)
  // `xor` keeps the rates found on one side only: exempt pay with a 'High' fee differs, 'High' on
  // both doesn't. Without the length check, pay without any fee would count as a difference.
  const hasOtherVat =
    vatRates.length > 0 && xor(vatRates, listVatRates(columns, isSalaryComponentType)).length > 0
  const isStaff = userType === 'Staff'
  // Order matters, since the table starts with the first entry.
  return [
    ...(isStaff ? (['WorkerRateOnly'] as const) : []),
    ...(clientRateIncludesVat ? combined : combined.toReversed()),
    ...(isStaff || hasOtherVat || isMediationVisible ? (['Separate'] as const) : []),
  ]
}
