import type { ImportColumnMapping, ImportSourceColumn } from '../importTypes'
import { simplifyHeader } from './autoMapImportColumns'

/**
 * What an earlier import made of the columns that this source has too, by their headers: another sheet may have them
 * in another order. Of equal headers the first goes with the first.
 */
export function takeOverMappings(
  sourceColumns: readonly Pick<ImportSourceColumn, 'index' | 'label'>[],
  earlier: readonly ImportColumnMapping[],
): ImportColumnMapping[] {
  const left = [...earlier]
  return sourceColumns.flatMap(({ index, label }) => {
    const place = left.findIndex((mapping) => simplifyHeader(mapping.label) === simplifyHeader(label))
    return place < 0 ? [] : left.splice(place, 1).map((mapping) => ({ ...mapping, index, label }))
  })
}
