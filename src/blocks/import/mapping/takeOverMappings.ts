import { differenceBy, isEqual } from 'es-toolkit'
import type {
  ImportColumnMapping,
  ImportColumnRules,
  ImportMapping,
  ImportSourceColumn,
} from '../importTypes'
import { type AutoMapInput, findNamed, simplifyHeader } from './autoMapImportColumns'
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
 * Without those that mean something else here: in the sheet of another client "Van" may be a day, or the begin of the
 * break beside "Begintijd".
 */
export function leaveOtherMeanings(
  mappings: readonly ImportColumnMapping[],
  { sourceColumns, targetColumns, fits }: Required<AutoMapInput>,
): ImportColumnMapping[] {
  const isNamed = ({ index, label }: SourceColumn, name: string) =>
    findNamed(label, targetColumns) === name && fits(index, name)
  const added = differenceBy(sourceColumns, mappings, ({ index }) => index)
  return mappings.filter((mapping) => {
    const { index, mapTo } = mapping
    if (!mapTo) return true
    return fits(index, mapTo) && (isNamed(mapping, mapTo) || !added.some((other) => isNamed(other, mapTo)))
  })
}

/**
 * The columns that take over their header, as an earlier import had them. They are known by it too; where it is another
 * day in each sheet their place tells, unless one of the other columns stands there now, or what stands there is no day:
 * the sheet of another client may have "Begintijd" there.
 */
export function takeOverHeaderColumns(
  sourceColumns: readonly SourceColumn[],
  { connectionSettings, columns }: Pick<ImportMapping, 'connectionSettings' | 'columns'>,
  templateColumns: readonly ImportColumnRules[],
): ImportColumnMapping[] {
  const places = connectionSettings.useHeaderAsValueForColumns ?? []
  const known = takeOverMappings(
    sourceColumns,
    columns.map((mapping) => ({ mapping, label: mapping.label, index: mapping.index })),
  )
  return places.flatMap((place) => {
    const former = columns.find(({ index }) => index === place)
    if (!former) return []
    const moved = known.find(({ mapping }) => mapping === former)
    if (moved) return { ...former, index: moved.index, label: moved.label }
    const label = sourceColumns.find(({ index }) => index === place)?.label
    const target = templateColumns.find(({ name }) => name === former.mapTo)
    const isTaken = known.some(({ index }) => index === place)
    return label && target && !isTaken && canTakeValues(target, [label]) ? { ...former, label } : []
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
