/*
 * Works out which component types a cost component can be changed to without altering how its
 * agreed value is read. The answer depends on four synced lists: the components themselves, the
 * margin formulas, the client rate agreements and the placements. A component that formulas can't
 * do without keeps its own type, one that is named somewhere gets the group of its type, and one
 * that is named nowhere yields undefined.
 */
import { useMemo } from 'react'
import { useOptionalSyncResource } from '@/core/store/readers'
import { isSalaryComponentType } from '@/domain/rates/client/components'
import type { CostComponentType } from '@/domain/records/enumKeys'
import type { CostComponent } from '@/domain/records/rates'

/**
 * A type is in one group at most, so the first match is the right one. A type in none of them is
 * alike to itself alone.
 */
const typesByValue: readonly (readonly CostComponentType[])[] = [
  ['MediationPercentage', 'CostsPercentage'],
  ['MediationAmount', 'CostsAmount'],
  ['TravelExpenses', 'Expenses'],
]

/**
 * The types that read an agreed value in the same way, for a component that prices are made of: 28 % would become
 * € 28 an hour, for booked shifts too.
 */
export function useAlikeTypes(
  component: CostComponent | undefined,
): readonly CostComponentType[] | undefined {
  const components = useOptionalSyncResource('costComponents')
  const marginFormulas = useOptionalSyncResource('marginFormulas')
  const clientRateAgreements = useOptionalSyncResource('clientRateAgreements')
  const placements = useOptionalSyncResource('placements')
  return useMemo(() => {
    if (!component) return undefined
    // every formula works with these, named or not
    const isNeeded =
      marginFormulas.length > 0 &&
      (isSalaryComponentType(component) ||
        (component.type === 'MediationAmount' &&
          !components.some(({ id, type }) => id !== component.id && type === component.type)))
    // With two components of type MediationAmount neither is needed, as the other can take over;
    // the last one left is.
    if (isNeeded) return [component.type]
    const isNamed = (entries: readonly { cost_component_id: number }[] | null | undefined) =>
      entries?.some(({ cost_component_id }) => cost_component_id === component.id)
    // Only margin formulas name components as steps; expenses can be declared through formulas,
    // agreements and placements alike.
    const isUsed =
      marginFormulas.some(({ configuration }) => isNamed(configuration.client_rate_components)) ||
      [
        ...marginFormulas.map(({ configuration }) => configuration),
        ...clientRateAgreements,
        ...placements.map(({ settings }) => settings),
      ].some(({ declaration_settings }) => isNamed(declaration_settings?.declarable_expenses))
    if (!isUsed) return undefined
    // A MediationPercentage in use gives MediationPercentage and CostsPercentage: both read 28 as
    // 28 %.
    return typesByValue.find((types) => types.includes(component.type)) ?? [component.type]
  }, [component, components, marginFormulas, clientRateAgreements, placements])
}
