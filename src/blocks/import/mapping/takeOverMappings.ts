import { isEqual } from 'es-toolkit'
import type {
  ExcelSourceSettings,
  ImportColumnMapping,
  ImportColumnRules,
  ImportMapping,
  ImportSourceColumn,
} from '../importTypes'
import { simplifyHeader } from './autoMapImportColumns'
import { canTakeValues } from './canTakeValues'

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
 * value in each sheet, their place tells, unless one of the other columns stands there now, or what stands there is no
 * such value: the sheet of another client has "Begintijd" where a day was.
 */
export function takeOverSettings(
  sourceColumns: readonly SourceColumn[],
  { connectionSettings, columns }: Pick<ImportMapping, 'connectionSettings' | 'columns'>,
  templateColumns: readonly ImportColumnRules[],
): ExcelSourceSettings {
  const { useHeaderAsValueForColumns: places } = connectionSettings
  if (!places) return connectionSettings
  const known = takeOverMappings(
    sourceColumns,
    columns.map((column) => ({ ...column, formerPlace: column.index })),
  )
  function holdsValue(place: number) {
    const target = columns.find(({ index }) => index === place)?.mapTo
    const header = sourceColumns.find(({ index }) => index === place)?.label
    return templateColumns.some(
      (column) => column.name === target && header !== undefined && canTakeValues(column, [header]),
    )
  }
  const useHeaderAsValueForColumns = places.flatMap((place) => {
    const moved = known.find(({ formerPlace }) => formerPlace === place)
    const isTaken = known.some(({ index }) => index === place)
    return moved?.index ?? (isTaken || !holdsValue(place) ? [] : place)
  })
  return { ...connectionSettings, useHeaderAsValueForColumns }
}

/** What became of the columns that take over their header, where that is another day in each sheet. */
export function takeOverByPlace(
  sourceColumns: readonly SourceColumn[],
  { useHeaderAsValueForColumns: places = [] }: ExcelSourceSettings,
  earlier: readonly ImportColumnMapping[],
): ImportColumnMapping[] {
  const known = takeOverMappings(sourceColumns, earlier).map(({ index }) => index)
  return sourceColumns.flatMap(({ index, label }) => {
    const former = earlier.find((mapping) => mapping.index === index)
    return former && places.includes(index) && !known.includes(index) ? { ...former, label } : []
  })
}

/** Of the fixed values: what was given for another sheet, and left as it was, is still for sheets like that one. */
export function findNamesWithoutColumn(
  { columns, defaultValues }: Pick<ImportMapping, 'columns' | 'defaultValues'>,
  earlier?: ImportMapping | null,
): string[] {
  // one that was stored before these were kept tells it by its columns
  const former = earlier && (earlier.namesWithoutColumn ?? findNamesWithoutColumn(earlier))
  return Object.keys(defaultValues).filter((name) =>
    former && isEqual(defaultValues[name], earlier.defaultValues[name])
      ? former.includes(name)
      : !columns.some(({ mapTo }) => mapTo === name),
  )
}
