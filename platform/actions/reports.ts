/*
 * Generates a report file from a stored configuration. The request is validated, the configuration
 * is turned into columns that can read their own cell, and the rows are the records that the user
 * may see and that pass the filter. Columns and rows meet in a sheet, which is then written in the
 * chosen format. A column's dotted name, such as worker.user.full_name, ties the steps together:
 * it decides the title, the choice in the configuration and the path to the record that holds the
 * value.
 */
import { z } from 'zod'
import {
  type FilterQuery,
  flattenFilterConditions,
  isEmptyFilter,
  isFilterQuery,
  serializeFilter,
} from '@/core/filter/query'
import { isTranslation } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import { isObject } from '@/core/util/isObject'
import { readField } from '@/core/util/readField'
import { ReportExtension } from '@/domain/enums/reports'
import type { ReportConfiguration } from '@/domain/records/settings'
import type { TranslatedRichText } from '@/domain/records/templates'
import { buildReportFilterOptions } from '@/domain/reports/filterOptions'
import { getReportColumns } from '@/domain/reports/reportColumns'
import { type ReportColumn, reportModelSchema } from '@/domain/reports/schema'
import { type ExportColumn, excelNumberFormats } from '@/shell/dataviews/export/exportColumn'
import { buildSheet } from '@/shell/dataviews/export/sheet'
import { groups } from '../../locales/nl/filters.json'
import { writeWords } from '../messageTemplates'
import { invalidFields, notFound } from '../server/http/refusal'
import { createPathReader, isRelatedRecord, queryRecords } from '../server/records/query'
import {
  findResource,
  modelOf,
  type ResourceName,
  recordsOf,
  toSnakeCase,
} from '../server/records/resourceNames'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { createReportAliases } from './reportAliases'
import { reportFileTypes, writeReport } from './reportFile'

/**
 * The model Job becomes the resource jobs; a model without a resource is answered as not found.
 */
function requireResource(model: string): ResourceName {
  const resource = findResource(`${toSnakeCase(model)}s`)
  if (!resource) throw notFound()
  return resource
}

/** A column's name without the path to its model, and that path. */
function splitName(name: string) {
  // "worker.user.full_name" gives the path "worker.user" and the field "full_name". Without a dot
  // lastIndexOf gives -1: the path is then empty and the field is the whole name.
  const end = name.lastIndexOf('.')
  return { path: name.slice(0, Math.max(0, end)), field: name.slice(end + 1) }
}

/** For relations that the schema has no text for. */
const relationTitles: { [name: string]: string | undefined } = groups.default

/** What leads from a model to a column, in words: "Kandidaat > Gebruiker > Voornaam". */
function titleColumn(model: string, { name, label }: ReportColumn): string {
  // Follows the joins from model to model. After a step that the schema lacks, from is empty, so
  // the steps behind it find no join either and are shown by their own names.
  let from = model
  const steps = name
    .split('.')
    .slice(0, -1)
    .map((step) => {
      const join = reportModelSchema[from]?.joins.find((one) => one.name === step)
      from = join?.model ?? ''
      const label = join?.label ?? step
      return relationTitles[label] ?? label
    })
  return [...steps, label].join(' > ')
}

/** Those that were chosen and still exist, in the order of the schema; never the secrets of users. */
function listColumns({ database }: ActionContext, configuration: ReportConfiguration): ReportColumn[] {
  const { base_model, joins, columns } = configuration
  return getReportColumns(base_model, joins ?? [], database.all('attributeConfigurations')).filter(
    ({ name }) => {
      // Configurations write paths with slashes and the base model as "$": "worker.user" is looked
      // up as "worker/user", and an empty path as "$".
      const { path, field } = splitName(name)
      return columns?.[path.replaceAll('.', '/') || '$']?.includes(field)
    },
  )
}

type Source = Pick<ActionContext, 'access' | 'database'>

/**
 * A translation with an object in any language is a text with a layout; one of plain strings is
 * left as it is.
 */
const isRichText = (value: unknown): value is TranslatedRichText =>
  isTranslation(value) && Object.values(value).some(isObject)

/**
 * The path reader and the aliases are made once for all columns, so the groupings inside the
 * aliases are shared by every cell of the report.
 */
function createCellReader({ access, database }: Source, base: ResourceName) {
  const readPath = createPathReader(database, base, access)
  const aliases: { [model: string]: { [name: string]: ((record: never) => unknown) | undefined } } =
    createReportAliases(database)

  // Works in two stages: the name is split once for a column, and the returned function runs for
  // each row.
  return ({ name, isAlias }: ReportColumn) => {
    const { path, field } = splitName(name)
    return (row: PlatformRecord): unknown => {
      // An empty path means that the row itself holds the field.
      const owner = path ? readPath(row, path) : { resource: base, record: row }
      // A path that leads to no related record gives an empty cell.
      if (!isRelatedRecord(owner)) return null
      // Presenting comes before reading, so fields and aliases both work on the record as this
      // user is given it.
      const record = access.present(owner.resource, owner.record)
      // Looked up by the model at the end of the path, not by the base: worker.user.full_name uses
      // the alias of User.
      if (isAlias) return aliases[modelOf(owner.resource)]?.[field]?.(record as never)
      const value = readField(record, field)
      return isRichText(value) ? writeWords(value) : value
    }
  }
}

const numberFormats: { [type in ReportColumn['type']]?: string } = {
  Date: excelNumberFormats.Date,
  DateTime: excelNumberFormats.DateTime,
}

/** Columns of a model as a file has them. */
export function toExportColumns(
  source: Source,
  model: string,
  columns: readonly ReportColumn[],
): (ExportColumn<PlatformRecord> & { accessor: (record: PlatformRecord) => unknown })[] {
  const readCell = createCellReader(source, requireResource(model))
  return columns.map((column) => ({
    header: titleColumn(model, column),
    accessor: readCell(column),
    excelNumberFormat: numberFormats[column.type],
  }))
}

/** The records that the report is about; a condition on what isn't offered would tell of hidden fields. */
function findRows(
  { access, database }: ActionContext,
  { base_model, joins }: ReportConfiguration,
  filter: FilterQuery | null | undefined,
): PlatformRecord[] {
  const resource = requireResource(base_model)
  // Built with the joins of this configuration, so the same condition can pass for one report and
  // be refused for another.
  const offered = buildReportFilterOptions(base_model, joins ?? [], database.all('attributeConfigurations'))
  const conditions = filter && !isEmptyFilter(filter) ? flattenFilterConditions(filter) : []
  // The key and the type must both match an offered option. Conditions are flattened first, so
  // those in nested groups are checked as well.
  if (conditions.some(({ key, type }) => !offered.some((one) => one.key === key && one.type === type))) {
    throw invalidFields({ filter: 'Dit rapport kan hier niet op filteren.' })
  }
  // Records that the user may not see are taken out before the query runs.
  const seen = recordsOf(database, resource).filter((record) => access.canSee(resource, record))
  // queryRecords reads its filter from a query string, so the filter is serialized again; without
  // conditions the query stays empty.
  const query = new URLSearchParams(filter && conditions.length ? { filter: serializeFilter(filter) } : {})
  return queryRecords({ access, database, query }, resource, seen).records
}

const reportRequest = z.object({
  report_configuration_id: z.number(),
  filter: z.custom<FilterQuery>(isFilterQuery, 'Dit filter klopt niet.').nullish(),
  download: z.boolean(),
  extension: z.enum(ReportExtension.keys, 'Kies een bestandstype.'),
})

export const reportActions: ActionTable = {
  generate_report: defineAction(['Staff'], reportRequest, (request, context) => {
    const { report_configuration_id, filter, extension } = request
    const configuration = requireRecord(context, 'reportConfigurations', report_configuration_id)
    const { base_model, title } = configuration
    const columns = toExportColumns(context, base_model, listColumns(context, configuration))
    // The rows and columns are complete in the sheet before the writing starts.
    const sheet = buildSheet(columns, findRows(context, configuration, filter), 'nl')
    // writeReport is asynchronous, so bytes is a promise here, which is passed on without waiting.
    return { bytes: writeReport(sheet, extension, title), type: reportFileTypes[extension] }
  }),
}
