import { groupBy, mapValues, withTimeout } from 'es-toolkit'
import * as indexedDatabase from 'idb-keyval'
import { isSameValue } from '../util/lists'
import { createCopyWriter } from './copyWriter'
import { readOlderCopy, readOlderTime, removeOlderTime } from './olderCopy'
import type { PlatformRecord, ResourceRecords } from './record'

/** The records that a device keeps between visits, complete up to the time saved with them. */
export interface DeviceCopy {
  /** Of the copy that `read` gives, if it can. */
  time: string | undefined
  /** Nothing when there is no copy, or one that can't be read. */
  read: () => Promise<{ resources: ResourceRecords; at: string } | undefined>
  /** Takes the place of all that was saved. */
  replace: (resources: ResourceRecords, at: string) => void
  /** Takes the place of the given resources; the others have not changed up to this time. */
  update: (resources: ResourceRecords, at: string) => void
  /** Ends the saving once what was handed in has been written. */
  close: () => void
}

/** The records of one resource, by the number of the entry that holds them. */
type Pieces = { readonly [number: string]: readonly PlatformRecord[] }

type Entry = [key: string, value: unknown]

/** Records with neighbouring ids share an entry, so that one that changes takes few others along. */
const idsPerPiece = 250

/** Milliseconds after which a device that doesn't answer counts as empty. */
const patience = 10_000

function checkPiece(records: readonly PlatformRecord[] | undefined): readonly PlatformRecord[] {
  if (!records?.every(({ id }) => Number.isInteger(id))) throw new Error('The copy is damaged')
  return records
}

export function createDeviceCopy(
  key: string,
  database: Pick<typeof indexedDatabase, 'get' | 'getMany' | 'setMany'> = indexedDatabase,
): DeviceCopy {
  const indexKey = `${key}:pieces`
  const pieceKey = (resource: string, number: string) => `${indexKey}:${resource}:${number}`
  const writer = createCopyWriter({
    name: key,
    timeKey: `${indexKey}:at`,
    database,
    onSaved: () => removeOlderTime(key),
  })
  const ownTime = writer.readTime()
  const time = ownTime ?? readOlderTime(key)
  /** As they are on the device, or soon will be. */
  const saved = new Map<string, Pieces>()

  /** Gives the entries that change with these records of a resource. */
  function changePieces(name: string, records: readonly PlatformRecord[]): Entry[] {
    const before = saved.get(name) ?? {}
    const pieces: Pieces = {
      // a piece that has lost its last record is saved as an empty one
      ...mapValues(before, () => []),
      ...groupBy(records, ({ id }) => Math.floor(id / idsPerPiece)),
    }
    saved.set(name, pieces)
    return Object.entries(pieces)
      .filter(([number, piece]) => !isSameValue(piece, before[number]))
      .map(([number, piece]) => [pieceKey(name, number), piece])
  }

  const changeResources = (resources: ResourceRecords): Entry[] =>
    Object.entries(resources).flatMap(([name, records]) => changePieces(name, records))

  const buildIndex = (): Entry => [
    indexKey,
    Object.fromEntries(Array.from(saved, ([name, pieces]) => [name, Object.keys(pieces)])),
  ]

  function replace(resources: ResourceRecords, at: string) {
    const gone = [...saved.keys()].filter((name) => !(name in resources))
    const emptied = gone.flatMap((name) => changePieces(name, []))
    for (const name of gone) saved.delete(name)
    writer.save([...emptied, ...changeResources(resources), buildIndex()], at)
  }

  async function readPieces(): Promise<[name: string, pieces: Pieces][]> {
    const index = await database.get<Record<string, string[]>>(indexKey)
    if (!index) throw new Error('There is no index')
    return Promise.all(
      Object.entries(index).map(async ([name, numbers]) => {
        const pieces = await database.getMany<PlatformRecord[]>(numbers.map((each) => pieceKey(name, each)))
        return [name, Object.fromEntries(numbers.map((number, place) => [number, checkPiece(pieces[place])]))]
      }),
    )
  }

  /** Another window may write meanwhile, also older records: only what it leaves alone belongs to the time. */
  async function readUndisturbed() {
    for (;;) {
      const at = writer.readTime()
      if (!at) throw new Error('The copy is being replaced')
      const resources = await readPieces()
      if (writer.readTime() === at) return { at, resources }
    }
  }

  async function readOwnCopy() {
    const { at, resources } = await withTimeout(readUndisturbed, patience)
    for (const [name, pieces] of resources) saved.set(name, pieces)
    return {
      at,
      resources: Object.fromEntries(resources.map(([name, pieces]) => [name, Object.values(pieces).flat()])),
    }
  }

  async function takeOverOlderCopy(at: string) {
    const { resources, entries } = await withTimeout(() => readOlderCopy(key, database), patience)
    replace(resources, at)
    writer.save(
      entries.map((entry) => [entry, undefined]),
      at,
    )
    return { at, resources }
  }

  return {
    time,
    async read() {
      if (!time) return undefined
      try {
        return await (ownTime ? readOwnCopy() : takeOverOlderCopy(time))
      } catch (error) {
        console.warn(`Failed reading "${key}"`, error)
        return undefined
      }
    },
    replace,
    update(resources, at) {
      const entries = changeResources(resources)
      writer.save(entries.length ? [...entries, buildIndex()] : [], at)
    },
    close: writer.close,
  }
}
