import { maxBy, omitBy, uniq } from 'es-toolkit'
import type { SyncedResourceName } from '@/core/store/record'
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

/** People tell which client's a sheet is; where it names none, its places do. */
function findClientColumns(
  columns: readonly ImportColumnMapping[],
  templateColumns: TemplateColumns,
): ImportColumnMapping[] {
  const listColumns = (resource: string) =>
    columns.filter(({ mapTo }) => findColumn(templateColumns, mapTo)?.resource === resource)
  const ofPeople = listColumns('workers')
  return ofPeople.length ? ofPeople : listColumns('locations')
}

/** The people or places of a sheet that was mapped, also those that needed nobody's choice. */
export const listClientNames = ({ columns }: ImportMapping, templateColumns: TemplateColumns): string[] =>
  findClientColumns(columns, templateColumns).flatMap(({ valueMap = {} }) => Object.keys(valueMap))

/** Fewer may have the same numbers or first names at another client. */
const leastNames = 3

/** Whether a sheet has half of the names of earlier ones, or half of its names were there too. */
function hasSameNames(mapping: ImportMapping, sheet: Sheet, templateColumns: TemplateColumns): boolean {
  const earlier = mapping.clientNames ?? listClientNames(mapping, templateColumns)
  const columns = findClientColumns(takeOverMappings(sheet.columns, mapping.columns), templateColumns)
  const names = uniq(
    columns.flatMap(({ index, valueMap }) =>
      distinctSourceValues(sheet.rows, index)
        .map(cellText)
        // nobody is called "Totaal", which stands in the sheets of all clients
        .filter((name) => valueMap?.[name] !== null),
    ),
  )
  const again = names.filter((name) => earlier.includes(name))
  return again.length >= leastNames && again.length >= Math.min(names.length, earlier.length) / 2
}

/** Whether a sheet has all columns that were matched in the earlier one. */
function hasSameColumns(earlier: ImportMapping, { columns }: Sheet): boolean {
  const matched = listMatched(earlier)
  return matched.length > 0 && takeOverMappings(columns, matched).length === matched.length
}

/** Without the people or places that were meant, in the columns and as fixed values. */
function leaveRecords(
  mapping: ImportMapping,
  resources: readonly SyncedResourceName[],
  templateColumns: TemplateColumns,
): ImportMapping {
  const isLeft = (name?: string) =>
    resources.some((resource) => findColumn(templateColumns, name)?.resource === resource)
  return {
    ...mapping,
    defaultValues: omitBy(mapping.defaultValues, (_, name) => isLeft(name)),
    columns: mapping.columns.map((column) =>
      isLeft(column.mapTo)
        ? { ...column, valueMap: omitBy(column.valueMap ?? {}, (choice) => choice !== null) }
        : column,
    ),
  }
}

/** Without the fixed values that will be asked for. */
const leaveRequired = (mapping: ImportMapping, templateColumns: TemplateColumns): ImportMapping => ({
  ...mapping,
  defaultValues: omitBy(mapping.defaultValues, (_, name) =>
    Boolean(findColumn(templateColumns, name)?.isRequired),
  ),
})

const hasPeople = ({ columns }: ImportMapping, templateColumns: TemplateColumns) =>
  columns.some(({ mapTo }) => findColumn(templateColumns, mapTo)?.resource === 'workers')

/** A sheet that was mapped, and then left. */
export interface FormerSheet {
  mapping: ImportMapping
  rows: readonly ImportSourceRow[]
}

/**
 * What was chosen for a sheet that comes back with a few mistakes corrected: most of its rows were there. Without people
 * in them, those of another place or person may be the same.
 */
export function findCorrectedMapping(
  former: readonly FormerSheet[],
  rows: readonly ImportSourceRow[],
  templateColumns: TemplateColumns,
): ImportMapping | undefined {
  const written = rows.map((row) => JSON.stringify(row))
  const corrected = former.find((sheet) => {
    const known = new Set(sheet.rows.map((row) => JSON.stringify(row)))
    const again = written.filter((row) => known.has(row))
    return hasPeople(sheet.mapping, templateColumns) && again.length > written.length / 2
  })
  return corrected && leaveNamedChoices(corrected.mapping, templateColumns)
}

/**
 * What a sheet can start from, of earlier mappings with the newest first. At another client "12" is somebody else, and the
 * work is at another place: a sheet like none of theirs has only its columns matched alike. Clients may also fill in the
 * same form; without people in it, all but the place is as it was.
 */
export function findEarlierMapping(
  mappings: readonly ImportMapping[],
  sheet: Sheet,
  templateColumns: TemplateColumns,
): ImportMapping | undefined {
  const alike = mappings.filter((mapping) => hasSameColumns(mapping, sheet))
  const ofClient = alike.find((mapping) => hasSameNames(mapping, sheet, templateColumns))
  const ofForm = alike.find((mapping) => !hasPeople(mapping, templateColumns))
  const nearest = maxBy(mappings, (mapping) => takeOverMappings(sheet.columns, listMatched(mapping)).length)
  const earlier =
    ofClient ??
    (ofForm && leaveRecords(ofForm, ['locations'], templateColumns)) ??
    (nearest &&
      leaveRequired(leaveRecords(nearest, ['workers', 'locations'], templateColumns), templateColumns))
  return earlier && leaveNamedChoices(earlier, templateColumns)
}
