import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { costComponentExpenseTypeKeys, costComponentTypeKeys } from '@/domain/records/enumKeys'

export const CostComponentType = registerEnum('CostComponentType', costComponentTypeKeys, {
  SalaryBase: { icon: 'coin', color: 'primary' },
  SalarySurcharge: { icon: 'coins', color: 'primary' },
  TravelExpenses: { icon: 'car-bus', color: 'tertiary' },
  Expenses: { icon: 'receipt', color: 'tertiary' },
  MediationPercentage: { icon: 'badge-percent', color: 'secondary' },
  MediationAmount: { icon: 'plus-hexagon', color: 'secondary' },
  CostsPercentage: { icon: 'plus-hexagon', color: 'danger' },
  CostsAmount: { icon: 'plus-hexagon', color: 'danger' },
  Other: { icon: 'ellipsis-h', color: 'muted' },
})
export type CostComponentType = KeyOf<typeof CostComponentType>

/** How the value of an expense is entered. */
export const CostComponentExpenseType = registerEnum(
  'CostComponentExpenseType',
  costComponentExpenseTypeKeys,
  {
    Amount: { icon: 'euro' },
    Units: { icon: 'hashtag', worksWithUnits: true },
    Minutes: { icon: 'clock', worksWithUnits: true },
  },
)
export type CostComponentExpenseType = KeyOf<typeof CostComponentExpenseType>

/** Whether workers declare amounts of this type beside their hours. */
export function isExpenseComponent(component: CostComponentType | { type: CostComponentType }): boolean {
  const type = typeof component === 'string' ? component : component.type
  return type === 'Expenses' || type === 'TravelExpenses'
}

/** Whether an agency adds this type on top of what is worked, as its margin or its costs. */
export const isMarginComponentType = (type: CostComponentType): boolean =>
  /^(?:Mediation|Costs)(?:Amount|Percentage)$/.test(type)
