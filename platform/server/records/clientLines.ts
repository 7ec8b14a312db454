import { groupBy, partition, sumBy } from 'es-toolkit'
import { clientVatRateOf, sumLineAmounts } from '@/domain/declarations/declarationAmounts'
import { isExpenseComponent } from '@/domain/enums/costs'
import { isSalaryComponentType } from '@/domain/rates/client/components'
import type { Declaration, DeclarationComponent } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import type { Database } from '../../database'

type Lines = DeclarationComponent[]

/** Finer than cents, so that the price of many units is right. */
const roundPrice = (price: number): number => Number(price.toFixed(6))

/** The lines of each declaration of a shift as its client gets them: from no price can the wage be read. */
function writeLines(database: Database, declared: readonly Lines[]): Lines[] {
  const all = declared.flat()
  const byId = new Map(all.map((line) => [line.id, line]))
  const costOf = (line: DeclarationComponent) => database.find('costComponents', line.cost_component_id)
  const baseOf = (line: DeclarationComponent) => byId.get(line.mediation_for_declaration_component_id ?? -1)
  const isOfHours = (line: DeclarationComponent) =>
    isSalaryComponentType(costOf(baseOf(line) ?? line)?.type ?? 'Other')
  const isBasePay = (line: DeclarationComponent) => costOf(line)?.type === 'SalaryBase'

  const ofHours = all.filter(isOfHours)
  // these stand apart on the invoice anyway
  if (new Set(ofHours.map(clientVatRateOf)).size > 1) return [...declared]

  /** All that hours cost as one line; its price is that of the first hours, as corrections change amounts. */
  const sumHours = (lines: Lines) => ({
    quantity: Number(sumBy(lines.filter(isBasePay), ({ quantity }) => quantity).toFixed(6)),
    amount: sumLineAmounts(lines),
  })
  const first = declared.map((lines) => sumHours(lines.filter(isOfHours))).find(({ quantity }) => quantity)
  const pay = ofHours.find(isBasePay) ?? ofHours[0]

  function joinHours(lines: Lines): Lines {
    const [line] = lines
    if (!line || !pay) return []
    return [
      {
        ...line,
        ...sumHours(lines),
        cost_component_id: pay.cost_component_id,
        amount_per_unit: first ? roundPrice(first.amount / first.quantity) : 0,
        vat_rate: pay.vat_rate,
        vat_rate_for_client: pay.vat_rate_for_client,
        percentage: null,
        description: null,
        mediation_for_declaration_component_id: null,
      },
    ]
  }

  /** The margin on what is counted becomes part of its price; of money the value is what was declared. */
  function joinExpenses(lines: Lines): Lines {
    const ids = new Set(
      lines
        .filter((line) => line.quantity && costOf(line)?.expense_settings.expense_type !== 'Amount')
        .map(({ id }) => id),
    )
    const [added, own] = partition(lines, (line) => {
      const base = baseOf(line)
      return !!base && ids.has(base.id) && clientVatRateOf(base) === clientVatRateOf(line)
    })
    const addedTo = groupBy(added, (line) => line.mediation_for_declaration_component_id ?? 0)
    return own.map((line) => {
      const margin = addedTo[line.id]
      if (!margin) return line
      const perUnit = sumBy(margin, ({ amount_per_unit, quantity }) => amount_per_unit * quantity)
      return {
        ...line,
        amount: sumLineAmounts([line, ...margin]),
        amount_per_unit: roundPrice(line.amount_per_unit + perUnit / line.quantity),
      }
    })
  }

  return declared.map((lines) => {
    const [hours, others] = partition(lines, isOfHours)
    return [...joinHours(hours), ...joinExpenses(others)]
  })
}

/** Gives the lines of a declaration that its client may see; without rates, only expenses have amounts. */
export function createClientLines(
  database: Database,
  hidesRates = false,
): (declarationId: RecordId) => Lines {
  let ofShifts: Record<RecordId, Declaration[]> | undefined
  const written = new Map<RecordId, Lines>()
  /** What an expense comes to is no rate, nor is what the agency adds to it. */
  function withoutRates(lines: Lines, all: Lines): Lines {
    return lines.map((line) => {
      const base = all.find(({ id }) => id === line.mediation_for_declaration_component_id) ?? line
      const cost = database.find('costComponents', base.cost_component_id)
      return cost && isExpenseComponent(cost) ? line : { ...line, amount: 0, amount_per_unit: 0 }
    })
  }

  function writeShift(shiftId: RecordId): void {
    ofShifts ??= groupBy(database.all('declarations'), ({ shift_id }) => shift_id)
    const declarations = ofShifts[shiftId] ?? []
    const formula = database.find('marginFormulas', database.find('shifts', shiftId)?.margin_formula_id)
    const declared = declarations.map(({ components }) => components)
    const lines = formula?.configuration.mediation_is_visible_for_clients
      ? declared
      : writeLines(database, declared)
    for (const [index, { id }] of declarations.entries()) {
      const ofDeclaration = lines[index] ?? []
      written.set(id, hidesRates ? withoutRates(ofDeclaration, declared.flat()) : ofDeclaration)
    }
  }

  return (declarationId) => {
    const declaration = database.find('declarations', declarationId)
    if (declaration && !written.has(declarationId)) writeShift(declaration.shift_id)
    return written.get(declarationId) ?? []
  }
}
