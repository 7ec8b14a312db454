/*
 * Builds the filters for a report by walking the schema from its model along the chosen join
 * paths. At each model, columns and listable joins become options; then the function calls itself
 * for every join that a path begins with, handing down the rest of the path and a Place. That
 * Place keeps keys and group names in step with the depth.
 */
import { camelCase, uniq } from 'es-toolkit'
import type { SyncedResourceName } from '@/core/store/record'
import { Gender } from '@/domain/enums/people'
import { ReportColumnType } from '@/domain/enums/reports'
import { ShiftFlowPreset, ShiftStatus } from '@/domain/enums/shifts'
import type { FilterOption } from '@/domain/filters/option'
import type { AttributeConfiguration } from '@/domain/records/attributes'
import { reportModelColumns } from './reportColumns'
import { type ReportColumn, type ReportJoin, reportModelSchema } from './schema'

/** The columns that hold one of a few keys. */
const reportEnumColumns = {
  'Worker.gender': Gender,
  'Shift.flow_preset': ShiftFlowPreset,
  'Shift.status': ShiftStatus,
} as const

/**
 * A column whose type is missing here, such as JSON or TranslationValue, gets no filter.
 */
const filterTypes = { Number: 'Number', Boolean: 'Boolean', String: 'Text', Date: 'Date' } as const

const isKeyOf = <Table extends object>(key: PropertyKey, table: Table): key is keyof Table => key in table

/** Where a model stands in a report: the path to it, and what that is called. */
interface Place {
  prefix?: string
  group?: string
}

/**
 * With prefix "worker.user" the name "email" becomes "worker.user.email"; without one it stays
 * "email".
 */
const underPrefix = ({ prefix }: Place, name: string) => (prefix ? `${prefix}.${name}` : name)

function columnToFilterOption(
  { name, label, type }: ReportColumn,
  model: string,
  place: Place = {},
): FilterOption | undefined {
  const option = { key: underPrefix(place, name), label: { nl: label }, group: place.group }
  const column = `${model}.${name}`
  // This goes before the look at the type, so a column with known keys gets a list to pick from
  // whatever its type is.
  if (isKeyOf(column, reportEnumColumns)) {
    return { ...option, icon: 'caret-circle-down', type: 'Array', options: reportEnumColumns[column] }
  }
  return isKeyOf(type, filterTypes)
    ? { ...option, icon: ReportColumnType.enum[type].icon, type: filterTypes[type] }
    : undefined
}

/** Only those who can be picked from a list that the store has. */
const joinToFilterOption = (
  { name, label, model }: ReportJoin,
  place: Place = {},
): FilterOption | undefined =>
  /Client|Location|Worker|Role|DocumentType$/.test(model)
    ? {
        ...{ key: underPrefix(place, `${name}.id`), label: { nl: label }, group: place.group },
        ...{ icon: 'caret-square-down', type: 'ModelId' },
        resource: `${camelCase(model)}s` as SyncedResourceName,
      }
    : undefined

/** What the records of a report can be chosen by: the columns of its model, and of all that it joins. */
export function buildReportFilterOptions(
  model: string,
  joinPaths: readonly string[] = [],
  configurations: readonly AttributeConfiguration[] = [],
  place: Place = {},
): FilterOption[] {
  const joins = reportModelSchema[model]?.joins ?? []
  const columns = reportModelColumns(model, configurations).filter(({ isAlias }) => !isAlias)
  const own = [
    ...columns.map((column) => columnToFilterOption(column, model, place)),
    ...joins.map((join) => joinToFilterOption(join, place)),
  ]
  // Both "worker" and "worker.user" start with worker, which is followed once. A first step that
  // is no join of this model drops out.
  const followed = uniq(joinPaths.map((path) => path.split('.')[0])).flatMap(
    (first) => joins.find(({ name }) => name === first) ?? [],
  )
  return [
    ...own.filter((option) => option !== undefined),
    ...followed.flatMap(({ name, label, model: target }) => {
      // The dot keeps a path through workerRateAgreement from counting as one through worker.
      const further = joinPaths.filter((path) => path.startsWith(`${name}.`))
      // Each call takes one step off the paths, from "worker.user" to "user" to none, so the
      // recursion ends.
      return buildReportFilterOptions(
        target,
        further.map((path) => path.slice(name.length + 1)),
        configurations,
        { prefix: underPrefix(place, name), group: place.group ? `${place.group} > ${label}` : label },
      )
    }),
  ]
}
