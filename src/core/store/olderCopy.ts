import { isString } from 'es-toolkit'
import type * as indexedDatabase from 'idb-keyval'
import { readStored, writeStored } from '../util/persistentValue'
import type { PlatformRecord, ResourceRecords } from './record'
import { leaveOutSecrets } from './tenantSecrets'

const timeKeyOf = (key: string) => `${key}:at`

export const readOlderTime = (key: string): string | undefined => readStored(timeKeyOf(key), isString)

/** From here on the copy counts as gone. */
export const removeOlderTime = (key: string): void => writeStored(timeKeyOf(key), null)

/**
 * The records as earlier versions of the app save them, all in one map or in a list for each resource, with the
 * entries that hold them.
 */
export async function readOlderCopy(
  key: string,
  database: Pick<typeof indexedDatabase, 'get' | 'getMany'>,
): Promise<{ resources: ResourceRecords; entries: string[] }> {
  const mapKey = `${key}:data`
  const namesKey = `${key}:names`
  const names = (await database.get<string[]>(namesKey)) ?? []
  const listKeys = names.map((name) => `${mapKey}:${name}`)
  const map = await database.get<ResourceRecords>(mapKey)
  const lists = await database.getMany<PlatformRecord[]>(listKeys)
  if (!map && (!names.length || lists.includes(undefined))) throw new Error('The copy is incomplete')
  const resources = map ?? Object.fromEntries(names.map((name, index) => [name, lists[index] ?? []]))
  return { resources: leaveOutSecrets(resources), entries: [mapKey, namesKey, ...listKeys] }
}
