import { groupBy, partition, sortBy, sumBy } from 'es-toolkit'
import { compact } from '@/core/util/lists'
import { clientVatRateOf } from '@/domain/declarations/declarationAmounts'
import { addRates, roundToCents } from '@/domain/rates/money'
import { addVat, sumVat } from '@/domain/rates/vat'
import type { CostComponent, Rate } from '@/domain/records/rates'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import type { Money, RecordId } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'

/** How amounts show what the agency charges on top of the worker's pay. */
export type MediationDisplay = 'WorkerRateOnly' | 'CombinedIncludingVat' | 'CombinedExcludingVat' | 'Separate'

/** A declared line with what the agency charges on top of it. */
interface DeclaredLine extends DeclarationComponent {
  cost_component: CostComponent
  mediation_components: readonly DeclaredLine[]
}

/** Lines of one kind at one price, from all declarations of a shift. */
export interface CostLines {
  key: string
  costComponent: CostComponent
  components: readonly DeclaredLine[]
  amountPerUnit: Rate
}

export interface DeclarationCostColumn extends CostLines {
  amountPerUnitIncludingMediation: Rate
  /** What the agency charges on top, the highest price first. */
  mediation: readonly CostLines[]
}

export interface CostCell {
  /** Hours, or what an expense is counted in. */
  quantity: number
  amount: Money
}

/** Lines with the same key stand in one column. */
const componentGroupKey = (component: DeclarationComponent): string =>
  [
    component.cost_component_id,
    component.vat_rate,
    component.vat_rate_for_client,
    formatCurrency(component.amount_per_unit),
  ].join('/')

const toRate = (withoutVat: Money, component: DeclarationComponent): Rate => ({
  withoutVat,
  withVat: addVat(withoutVat, clientVatRateOf(component)),
})

function toCostLines(components: readonly DeclaredLine[]): CostLines {
  const first = components[0]!
  return {
    key: componentGroupKey(first),
    costComponent: first.cost_component,
    components,
    amountPerUnit: toRate(first.amount_per_unit, first),
  }
}

const groupLines = (lines: readonly DeclaredLine[]): CostLines[] =>
  Object.values(groupBy(lines, componentGroupKey)).map(toCostLines)

/** The price of a unit with the agency's part in it. */
function getFullRate({ components, amountPerUnit }: CostLines): Rate {
  // without a quantity there is nothing to spread that part over
  const line = components.find(({ quantity }) => quantity !== 0)
  const parts = (line?.mediation_components ?? []).map((part) =>
    toRate((part.amount_per_unit * part.quantity) / line!.quantity, part),
  )
  return parts.reduce(addRates, amountPerUnit)
}

function buildDeclarationCostColumn(components: readonly DeclaredLine[]): DeclarationCostColumn {
  const lines = toCostLines(components)
  const mediation = groupLines(components.flatMap((component) => component.mediation_components))
  return {
    ...lines,
    amountPerUnitIncludingMediation: getFullRate(lines),
    mediation: sortBy(mediation, [({ amountPerUnit }) => amountPerUnit.withoutVat]).reverse(),
  }
}

/** The columns of a shift's declarations, the lowest price first. */
export function listDeclarationCostColumns(
  declarations: readonly Declaration[],
  costComponents: readonly CostComponent[],
): DeclarationCostColumn[] {
  const costById = new Map(costComponents.map((component) => [component.id, component]))
  const lines = declarations.flatMap(({ components }) =>
    components.flatMap((component): DeclaredLine[] => {
      const cost_component = costById.get(component.cost_component_id)
      return cost_component ? [{ ...component, cost_component, mediation_components: [] }] : []
    }),
  )
  const ids = new Set(lines.map(({ id }) => id))
  // who doesn't get to see a line still sees what is charged on top of it
  const [onTop, own] = partition(
    lines,
    ({ mediation_for_declaration_component_id: id }) => !!id && ids.has(id),
  )
  const mediationByLine = groupBy(onTop, (line) => line.mediation_for_declaration_component_id ?? 0)
  const charged = own.map((line) => ({ ...line, mediation_components: mediationByLine[line.id] ?? [] }))
  const columns = Object.values(groupBy(charged, componentGroupKey)).map(buildDeclarationCostColumn)
  return sortBy(columns, [({ amountPerUnit }) => amountPerUnit.withoutVat])
}

/** The price of a unit as the user chose to see it. */
export function getUnitAmount(column: DeclarationCostColumn, display: MediationDisplay): Money {
  const { amountPerUnit, amountPerUnitIncludingMediation } = column
  if (display === 'CombinedIncludingVat') return amountPerUnitIncludingMediation.withVat
  return (display === 'CombinedExcludingVat' ? amountPerUnitIncludingMediation : amountPerUnit).withoutVat
}

/** What one declaration has in a column; nothing when it has no such lines. */
export function getCostCell(
  { components, mediation = [] }: Pick<CostLines, 'components'> & Partial<DeclarationCostColumn>,
  display: MediationDisplay,
  declarationId: RecordId,
): CostCell | undefined {
  const isOfDeclaration = ({ declaration_id }: DeclarationComponent) => declaration_id === declarationId
  const own = components.filter(isOfDeclaration)
  const isCombined = display === 'CombinedIncludingVat' || display === 'CombinedExcludingVat'
  const added = isCombined ? mediation.flatMap((lines) => lines.components).filter(isOfDeclaration) : []
  const lines = [...own, ...added]
  if (!lines.length) return undefined
  const billed = lines.map((line) => ({ amount: line.amount, vatRate: clientVatRateOf(line) }))
  const vat = display === 'CombinedIncludingVat' ? sumVat(billed) : 0
  return {
    quantity: sumBy(own, ({ quantity }) => quantity),
    amount: roundToCents(sumBy(billed, ({ amount }) => amount) + vat),
  }
}

/** Cells below each other as one. */
export function sumCostCells(cells: readonly (CostCell | undefined)[]): CostCell | undefined {
  const filled = compact(cells)
  if (!filled.length) return undefined
  return {
    quantity: sumBy(filled, ({ quantity }) => quantity),
    amount: sumBy(filled, ({ amount }) => amount),
  }
}
