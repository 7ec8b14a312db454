import { omitBy } from 'es-toolkit'
import type { ImportMapping, ResolvedImportColumn } from '../importTypes'
import { matchNames } from './matchNames'

/**
 * A mapping as the next import may use it: a name that needed nobody's choice is looked up anew, as somebody else may
 * have it too by then.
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
    return { ...column, valueMap: omitBy(valueMap, (choice, name) => choice === named[name]) }
  })
  return { ...mapping, columns }
}
