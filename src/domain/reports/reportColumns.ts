import { uniq } from 'es-toolkit/array'
import { memoize } from 'es-toolkit/function'
import type { AttributeType } from '@/core/enums/attributes'
import { flattenAttributes } from '@/domain/attributes/definitions'
import type { ReportColumnType } from '@/domain/enums/reports'
import type { AttributeConfiguration } from '@/domain/records/attributes'
import { type ReportColumn, reportModelSchema } from './schema'

// secrets of a user, known to the server's reports but not to be handed out in a file
const secretColumns = ['pin_code', 'fcm_tokens']

const columnTypes: { [type in AttributeType]?: ReportColumnType } = {
  boolean: 'Boolean',
  currency: 'Number',
  number: 'Number',
  enum: 'String',
  text: 'String',
  longText: 'String',
  phoneNumber: 'String',
  url: 'String',
  email: 'String',
  enumMultiple: 'JSON',
  date: 'Date',
}

/** The type of the column in which a custom attribute is reported. Tells of an unknown type once. */
export const attributeTypeToColumnType = memoize((type: AttributeType): ReportColumnType => {
  const columnType = columnTypes[type]
  if (!columnType) console.warn(`Unknown AttributeType: ${type}`)
  return columnType ?? 'String'
})

type Configurations = readonly AttributeConfiguration[]

/** The columns of one model that a report can hold, the tenant's own attributes last. */
export function reportModelColumns(model: string, configurations: Configurations = []): ReportColumn[] {
  const columns = reportModelSchema[model]?.columns ?? []
  const configuration = configurations.find((candidate) => candidate.model === model)
  const attributes = flattenAttributes(configuration?.model_attributes)
  return [
    ...columns.filter(({ name }) => !secretColumns.includes(name)),
    ...attributes.map(({ name, label, type }) => ({
      name,
      label: label?.nl || name,
      type: attributeTypeToColumnType(type),
      isAlias: false,
    })),
  ]
}

/**
 * The columns of a model and of all that the given paths lead to, such as "worker.user"; those of joined
 * models carry the path in their name. A path that the schema doesn't know adds nothing.
 */
export function getReportColumns(
  model: string,
  joinPaths: readonly string[],
  configurations: Configurations = [],
  prefix?: string,
): ReportColumn[] {
  const path = prefix ? `${prefix}.` : ''
  const ownColumns = reportModelColumns(model, configurations)
  const firstNames = uniq(joinPaths.map((joinPath) => joinPath.split('.')[0]))
  const joins = firstNames.flatMap(
    (firstName) => reportModelSchema[model]?.joins.find(({ name }) => name === firstName) ?? [],
  )
  return [
    ...ownColumns.map((column) => ({ ...column, name: path + column.name })),
    ...joins.flatMap((join) => {
      const furtherPaths = joinPaths
        .filter((joinPath) => joinPath.startsWith(`${join.name}.`))
        .map((joinPath) => joinPath.slice(join.name.length + 1))
      return getReportColumns(join.model, furtherPaths, configurations, path + join.name)
    }),
  ]
}
