import type {
  ExcelSourceSettings,
  ImportColumnMapping,
  ImportMapping,
  ImportSourceColumn,
} from '../importTypes'
import { simplifyHeader } from './autoMapImportColumns'

type SourceColumn = Pick<ImportSourceColumn, 'index' | 'label'>

/**
 * What an earlier import made of the columns that this source has too, by their headers: another sheet may have them
 * in another order. Of equal headers the first goes with the first.
 */
export function takeOverMappings<Mapping extends ImportColumnMapping>(
  sourceColumns: readonly SourceColumn[],
  earlier: readonly Mapping[],
): Mapping[] {
  const left = [...earlier]
  return sourceColumns.flatMap(({ index, label }) => {
    const place = left.findIndex((mapping) => simplifyHeader(mapping.label) === simplifyHeader(label))
    return place < 0 ? [] : left.splice(place, 1).map((mapping) => ({ ...mapping, index, label }))
  })
}

/**
 * How an earlier import read its source. Columns that take over their header are known by it too; where it is another
 * value in each sheet, their place tells, unless one of the other columns stands there now.
 */
export function takeOverSettings(
  sourceColumns: readonly SourceColumn[],
  { connectionSettings, columns }: Pick<ImportMapping, 'connectionSettings' | 'columns'>,
): ExcelSourceSettings {
  const { useHeaderAsValueForColumns: places } = connectionSettings
  if (!places) return connectionSettings
  const known = takeOverMappings(
    sourceColumns,
    columns.map((column) => ({ ...column, formerPlace: column.index })),
  )
  const useHeaderAsValueForColumns = places.flatMap((place) => {
    const moved = known.find(({ formerPlace }) => formerPlace === place)
    const isTaken = known.some(({ index }) => index === place)
    return moved?.index ?? (isTaken ? [] : place)
  })
  return { ...connectionSettings, useHeaderAsValueForColumns }
}
