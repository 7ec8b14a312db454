import { dropRightWhile, groupBy, maxBy, sortBy, sumBy } from 'es-toolkit'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'

type SummedComponent = Pick<
  DeclarationComponent,
  'cost_component_id' | 'cost_component' | 'amount_per_unit' | 'vat_rate' | 'quantity' | 'amount'
>

type SharedFields = Pick<
  Declaration,
  'client_id' | 'worker_id' | 'shift_id' | 'shift_attributes' | 'is_correction'
>

/** The declaration that stands for all of a shift; the other fields are there when it is the only one. */
export type SummedDeclaration = SharedFields &
  Partial<Omit<Declaration, keyof SharedFields | 'components'>> & { components: SummedComponent[] }

/** Without the noise of adding decimals, which would set a value above its own limit. */
const total = (components: readonly DeclarationComponent[], field: 'quantity' | 'amount'): number =>
  Number(sumBy(components, (component) => component[field]).toFixed(6))

function sumComponents(components: readonly DeclarationComponent[]): SummedComponent[] {
  const rateOf = (component: DeclarationComponent) =>
    `${component.cost_component_id}:${component.amount_per_unit}:${component.vat_rate}`
  return Object.values(groupBy(components, rateOf)).flatMap((group) => {
    const [first] = group
    if (!first) return []
    const { cost_component_id, cost_component, amount_per_unit, vat_rate } = first
    const quantity = total(group, 'quantity')
    return {
      cost_component_id,
      cost_component,
      amount_per_unit,
      vat_rate,
      quantity,
      amount: total(group, 'amount'),
    }
  })
}

/** A shift's declarations as one: corrections hold changes, so that their components add up. */
export function sumDeclarations(declarations: readonly Declaration[]): SummedDeclaration {
  const newest = maxBy(declarations, ({ id }) => id)
  if (!newest) throw new Error('Not possible for 0 declarations')
  if (declarations.length === 1) return newest
  const { client_id, worker_id, shift_id, shift_attributes } = newest
  const components = sumComponents(declarations.flatMap((declaration) => declaration.components))
  return { client_id, worker_id, shift_id, shift_attributes, components, is_correction: true }
}

/** What was declared last while the shift counted as worked: whoever undoes its cancellation goes on from there. */
export function sumWorkedDeclarations(declarations: readonly Declaration[]): SummedDeclaration | undefined {
  const worked = dropRightWhile(
    sortBy(declarations, ['id']),
    ({ shift_attributes }) => shift_attributes.is_cancelled,
  )
  return worked.length ? sumDeclarations(worked) : undefined
}
