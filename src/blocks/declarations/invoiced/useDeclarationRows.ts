/*
 * Joins declarations with their shift's location and their cost components from the synced store,
 * and works out the amounts to show for them. The rows are made anew only when the declarations or
 * one of the two resources change.
 */
import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { type DeclarationAmounts, getDeclarationAmounts } from '@/domain/declarations/declarationAmounts'
import type { Declaration, Shift } from '@/domain/records/shifts'

/** A declaration on an invoice, with what it adds to that. */
export interface DeclarationRow extends Declaration {
  shift: Shift
  display: DeclarationAmounts
}

/** Declarations with the lines that count, by their shifts' times; lines of unknown costs are left out. */
export function useDeclarationRows(declarations: readonly Declaration[]): DeclarationRow[] {
  const { costComponents, locations } = useSyncResources('costComponents', 'locations')
  return useMemo(() => {
    const costsById = new Map(costComponents.map((component) => [component.id, component]))
    const locationsById = new Map(locations.map((location) => [location.id, location]))
    const rows = declarations.flatMap((declaration): DeclarationRow[] => {
      const { shift } = declaration
      // Without a shift there are no times to sort by, so such a declaration gives no row.
      if (!shift) return []
      const components = declaration.components.flatMap((component) => {
        const cost_component = costsById.get(component.cost_component_id)
        return cost_component ? { ...component, cost_component } : []
      })
      return [
        {
          ...declaration,
          components,
          shift: { ...shift, location: locationsById.get(shift.location_id) },
          display: getDeclarationAmounts(components),
        },
      ]
    })
    // The id settles equal start times, so their order is steady. It is compared as text: of two
    // shifts that start together, id 10 comes before id 9.
    return sortBy(rows, [({ shift, id }) => `${shift.starts_at}@${id}`])
  }, [declarations, costComponents, locations])
}
