import { sortBy } from 'es-toolkit/array'
import { isMediationOrCostsComponent, isSalaryComponentType } from '@/domain/rates/client/components'
import type { MarginFormulaSourceRate } from '@/domain/records/enumKeys'
import type { ClientRateComponent, CostComponent } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'

type Entries = readonly ClientRateComponent[]

/** The salary alone, as the worker earns it: what a new formula starts with. */
const buildSalaryEntries = (components: readonly CostComponent[]): ClientRateComponent[] =>
  components.filter(isSalaryComponentType).map(({ id }) => ({ cost_component_id: id }))

/** What a formula can be made of; a rate that is agreed with the client has its surcharges in it. */
export const listMarginComponents = (
  components: readonly CostComponent[],
  sourceRate: MarginFormulaSourceRate,
): CostComponent[] =>
  components.filter(
    (component) =>
      isMediationOrCostsComponent(component) ||
      (isSalaryComponentType(component) &&
        !(sourceRate === 'ClientRate' && component.type === 'SalarySurcharge')),
  )

/**
 * The steps of a formula, of what there is for it: the base salary always, and the whole salary as a start or when it
 * has none of it yet, as after a margin that was entered before there was a component for wages.
 */
export function completeEntries(
  entries: Entries | null | undefined,
  available: readonly CostComponent[],
): ClientRateComponent[] {
  if (!entries?.length) return buildSalaryEntries(available)
  const isStep = ({ id }: CostComponent) => entries.some(({ cost_component_id }) => cost_component_id === id)
  const hasSalary = available.some((component) => isSalaryComponentType(component) && isStep(component))
  const isMissing = (component: CostComponent) =>
    !hasSalary || (component.type === 'SalaryBase' && !isStep(component))
  return [
    // percentages are of what comes before them
    ...buildSalaryEntries(available.filter(isMissing)),
    ...entries.filter(({ cost_component_id }) => available.some(({ id }) => id === cost_component_id)),
  ]
}

/** The steps with the whole salary: without the surcharges no shift that has them gets a price. */
export function addWholeSalary(entries: Entries, available: readonly CostComponent[]): ClientRateComponent[] {
  const salary = buildSalaryEntries(available)
  const isStep = ({ cost_component_id: id }: ClientRateComponent) =>
    entries.some(({ cost_component_id }) => cost_component_id === id)
  const place = entries.findLastIndex((entry) =>
    salary.some(({ cost_component_id }) => cost_component_id === entry.cost_component_id),
  )
  return entries.toSpliced(place + 1, 0, ...salary.filter((entry) => !isStep(entry)))
}

/** The components in the order of the formula, and after them those that it leaves out. */
export const orderByFormula = (components: readonly CostComponent[], entries: Entries): RecordId[] => {
  const place = ({ id }: CostComponent) => {
    const position = entries.findIndex(({ cost_component_id }) => cost_component_id === id)
    return position < 0 ? entries.length : position
  }
  return sortBy([...components], [place, 'id']).map(({ id }) => id)
}

/** The entries in the order of the cards; a card without an entry has no place in the formula. */
export const arrangeEntries = (entries: Entries, order: readonly RecordId[]): ClientRateComponent[] =>
  order.flatMap((id) => entries.find(({ cost_component_id }) => cost_component_id === id) ?? [])
