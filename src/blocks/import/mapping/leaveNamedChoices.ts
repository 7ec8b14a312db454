import { omit, omitBy } from 'es-toolkit'
import type { ImportMapping, ResolvedImportColumn } from '../importTypes'
import { cellText } from './cellText'
import { matchNames } from './matchNames'

/** A sheet without names or days is about one person or day, and the next one about another. */
const isOfOneSheet = ({ type, resource }: ResolvedImportColumn) =>
  type === 'date' || resource === 'workers' || resource === 'shifts'

/** Of two people called Frank the next sheet may mean the other one. A number or an address is nobody else's. */
const isOfNamesake = ({ resource, options }: ResolvedImportColumn, choice: unknown, text: string) =>
  resource === 'workers' &&
  !/[\d@]/.test(text) &&
  options.some(({ value, distinctions }) => value === choice && distinctions)

/**
 * A mapping as the next import may use it: a name that needed nobody's choice is looked up anew, as somebody else may
 * have it too by then, and whose hours these are where the sheet doesn't say it is asked again.
 */
export function leaveNamedChoices(
  mapping: ImportMapping,
  templateColumns: readonly ResolvedImportColumn[],
): ImportMapping {
  const columns = mapping.columns.map((column) => {
    const { mapTo, valueMap } = column
    const target = templateColumns.find(({ name }) => name === mapTo)
    if (!target || !valueMap) return column
    const named = matchNames(Object.keys(valueMap), target)
    // a name may stand in the first row only
    const isOfEmptyCells = (choice: unknown, name: string) =>
      choice !== null && name === cellText(null) && isOfOneSheet(target)
    const isAsked = (choice: unknown, name: string) =>
      choice === named[name] || isOfEmptyCells(choice, name) || isOfNamesake(target, choice, name)
    return { ...column, valueMap: omitBy(valueMap, isAsked) }
  })
  const asked = templateColumns.filter(isOfOneSheet).map(({ name }) => name)
  return { ...mapping, columns, defaultValues: omit(mapping.defaultValues, asked) }
}
