import { maxBy, omitBy } from 'es-toolkit'
import type {
  ImportColumnMapping,
  ImportMapping,
  ImportSourceColumn,
  ImportSourceRow,
  ResolvedImportColumn,
} from '../importTypes'
import { cellText } from './cellText'
import { distinctSourceValues } from './distinctSourceValues'
import { leaveNamedChoices } from './leaveNamedChoices'
import { takeOverMappings } from './takeOverMappings'

interface Sheet {
  columns: readonly ImportSourceColumn[]
  rows: readonly ImportSourceRow[]
}

type TemplateColumns = readonly ResolvedImportColumn[]

const findColumn = (templateColumns: TemplateColumns, name?: string) =>
  templateColumns.find((column) => column.name === name)

/** What has its value in the header is called differently in each sheet. */
const listMatched = ({ columns, connectionSettings }: ImportMapping) =>
  columns.filter(
    ({ index, mapTo }) => mapTo && !connectionSettings.useHeaderAsValueForColumns?.includes(index),
  )

/** Fewer may have the same numbers or first names at another client. */
const leastPeople = 3

/** Whether a column has half of the people of earlier sheets, or half of its people were there too. */
function hasSamePeople({ index, valueMap = {} }: ImportColumnMapping, rows: Sheet['rows']): boolean {
  const people = distinctSourceValues(rows, index).map(cellText)
  const again = people.filter((name) => Object.hasOwn(valueMap, name))
  const fewest = Math.min(people.length, Object.keys(valueMap).length)
  return again.length >= leastPeople && again.length >= fewest / 2
}

/** Whether a sheet has all columns that were matched in the earlier one, and the same people. */
function isOfSameClient(earlier: ImportMapping, sheet: Sheet, templateColumns: TemplateColumns): boolean {
  const matched = listMatched(earlier)
  const again = takeOverMappings(sheet.columns, matched)
  const ofPeople = again.filter(({ mapTo }) => findColumn(templateColumns, mapTo)?.resource === 'workers')
  return (
    matched.length > 0 &&
    again.length === matched.length &&
    ofPeople.every((column) => hasSamePeople(column, sheet.rows))
  )
}

/** Without who and what places were meant, and without the fixed values that will be asked for. */
function leaveClient(mapping: ImportMapping, templateColumns: TemplateColumns): ImportMapping {
  const isOfClient = ({ mapTo }: ImportColumnMapping) =>
    ['workers', 'locations'].includes(findColumn(templateColumns, mapTo)?.resource ?? '')
  return {
    ...mapping,
    defaultValues: omitBy(mapping.defaultValues, (_, name) =>
      Boolean(findColumn(templateColumns, name)?.isRequired),
    ),
    columns: mapping.columns.map((column) =>
      isOfClient(column)
        ? { ...column, valueMap: omitBy(column.valueMap ?? {}, (choice) => choice !== null) }
        : column,
    ),
  }
}

/**
 * What a sheet can start from, of earlier mappings with the newest first. At another client "12" is somebody else, and the
 * work is at another place: a sheet like none of theirs has only its columns matched alike.
 */
export function findEarlierMapping(
  mappings: readonly ImportMapping[],
  sheet: Sheet,
  templateColumns: TemplateColumns,
): ImportMapping | undefined {
  const ofClient = mappings.find((mapping) => isOfSameClient(mapping, sheet, templateColumns))
  const nearest = maxBy(mappings, (mapping) => takeOverMappings(sheet.columns, listMatched(mapping)).length)
  const earlier = ofClient ?? (nearest && leaveClient(nearest, templateColumns))
  return earlier && leaveNamedChoices(earlier, templateColumns)
}
