import type { PlatformRecord } from '@/core/store/record'
import { readField } from '@/core/util/readField'
import type { Database } from '../../database'
import { type TableName, tableModels, tableNames } from '../../tables'

/** What can be listed on its own: the tables, and the lines that live inside declarations. */
export type ResourceName = TableName | 'declarationComponents'

export const modelOf = (resource: ResourceName): string =>
  resource === 'declarationComponents' ? 'DeclarationComponent' : tableModels[resource]

export const toSnakeCase = (name: string): string =>
  name.replace(/[A-Z]/g, (letter, index) => (index ? '_' : '') + letter.toLowerCase())

const resourceNames: readonly ResourceName[] = [...tableNames, 'declarationComponents']

/** Some screens make the plural by adding an "s" to the model's name, whatever the word. */
const resourcesByPath = new Map<string, ResourceName>([
  ...resourceNames.map((name) => [`${toSnakeCase(modelOf(name))}s`, name] as const),
  ...resourceNames.map((name) => [toSnakeCase(name), name] as const),
  ['action_log', 'actionLogs'],
])

/** The resource of a path such as "client_contacts". */
export const findResource = (path: string | undefined): ResourceName | undefined =>
  resourcesByPath.get(path ?? '')

export function recordsOf(database: Database, resource: ResourceName): PlatformRecord[] {
  if (resource !== 'declarationComponents') return database.all(resource)
  return database.all('declarations').flatMap(({ components }) => components)
}

export const readPath = (record: unknown, path: string): unknown => path.split('.').reduce(readField, record)
