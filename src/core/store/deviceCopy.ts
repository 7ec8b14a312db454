import { delay, groupBy, isEmptyObject, mapValues, withTimeout } from 'es-toolkit'
import * as indexedDatabase from 'idb-keyval'
import { isSameValue } from '../util/lists'
import { whenIdle } from '../util/whenIdle'
import { createCopyWriter } from './copyWriter'
import { readOlderCopy, readOlderTime, removeOlderTime } from './olderCopy'
import type { PlatformRecord, RecordSource, ResourceRecords } from './record'

/** The records that a device keeps between visits, complete up to the time saved with them. */
export interface DeviceCopy {
  /** Of the copy that `read` gives, if it can. */
  time: string | undefined
  /** Nothing when there is no copy, or one that can't be read. */
  read: () => Promise<{ resources: { readonly [name: string]: RecordSource }; at: string } | undefined>
  /** Takes the place of all that was saved. */
  replace: (resources: ResourceRecords, at: string) => void
  /**
   * Takes the place of the given resources; the others have not changed up to this time. What the platform told
   * of is saved also where this window sees no change: another one may have saved a record that is gone since.
   */
  update: (resources: ResourceRecords, at: string, told?: ResourceRecords) => void
  /** Ends the saving, also of what was handed in but not yet written. */
  close: () => void
}

/** The records of one entry; as text until someone needs them, because reading them all would hold up the start. */
interface Piece {
  content: string | readonly PlatformRecord[]
}

/** Those of one resource, by the number of their entry. */
type Pieces = { readonly [number: string]: Piece }

type Entry = [key: string, value: unknown]

/** Records with neighbouring ids share an entry, so that one that changes takes few others along. */
const idsPerPiece = 250

/** Milliseconds in which the first screen comes, also on a slow device. */
const timeOfStart = 3000

/** Milliseconds after which a device that doesn't answer counts as empty. */
const patience = 10_000

/** Earlier versions of the app save the records themselves. Half a text would only fail once a screen needs it. */
function openPiece(content: Piece['content'] | undefined): Piece {
  const isWhole =
    typeof content === 'string' ? content.endsWith(']') : content?.every(({ id }) => Number.isInteger(id))
  if (content && isWhole) return { content }
  throw new Error('The copy is damaged')
}

function readPiece(piece: Piece): readonly PlatformRecord[] {
  const { content } = piece
  if (typeof content !== 'string') return content
  const records: readonly PlatformRecord[] = JSON.parse(content)
  piece.content = records
  return records
}

const pieceOf = ({ id }: PlatformRecord) => String(Math.floor(id / idsPerPiece))

const toText = (value: unknown) => (Array.isArray(value) ? JSON.stringify(value) : value)

export function createDeviceCopy(
  key: string,
  database: Pick<typeof indexedDatabase, 'get' | 'getMany' | 'keys' | 'setMany'> = indexedDatabase,
): DeviceCopy {
  const indexKey = `${key}:pieces`
  const pieceKey = (resource: string, number: string) => `${indexKey}:${resource}:${number}`
  const writer = createCopyWriter({
    name: key,
    timeKey: `${indexKey}:at`,
    database: {
      keys: () => database.keys(),
      setMany: (entries) => database.setMany(entries.map(([entryKey, value]) => [entryKey, toText(value)])),
    },
    listEntries: () => [
      ...[...saved].flatMap(([name, pieces]) =>
        Object.entries(pieces).map(([number, { content }]): Entry => [pieceKey(name, number), content]),
      ),
      buildIndex(),
    ],
    onSaved: () => removeOlderTime(key),
  })
  const ownTime = writer.readTime()
  const time = ownTime ?? readOlderTime(key)
  /** As they are on the device, or soon will be. */
  const saved = new Map<string, Pieces>()
  let isClosed = false

  /** Gives the entries that change with these records of a resource. */
  function changePieces(
    name: string,
    records: readonly PlatformRecord[],
    told: readonly PlatformRecord[] = [],
  ): Entry[] {
    const before = saved.get(name) ?? {}
    const toldPieces = new Set(told.map(pieceOf))
    const contents: { [number: string]: readonly PlatformRecord[] } = {
      // a piece that has lost its last record is saved as an empty one
      ...mapValues(before, () => []),
      ...groupBy(records, pieceOf),
    }
    saved.set(
      name,
      mapValues(contents, (content) => ({ content })),
    )
    return Object.entries(contents)
      .filter(([number, content]) => toldPieces.has(number) || !isSameValue(content, before[number]?.content))
      .map(([number, content]) => [pieceKey(name, number), content])
  }

  const changeResources = (resources: ResourceRecords, told: ResourceRecords = {}): Entry[] =>
    Object.entries(resources).flatMap(([name, records]) => changePieces(name, records, told[name]))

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
        const contents = await database.getMany<Piece['content']>(numbers.map((each) => pieceKey(name, each)))
        return [
          name,
          Object.fromEntries(numbers.map((number, place) => [number, openPiece(contents[place])])),
        ]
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
    writer.continueFrom(at)
    for (const [name, pieces] of resources) saved.set(name, pieces)
    const allPieces = resources.flatMap(([, pieces]) => Object.values(pieces))
    void readWhileIdle(allPieces)
    return {
      at,
      resources: Object.fromEntries(
        resources.map(([name, pieces]) => [name, () => Object.values(pieces).flatMap(readPiece)]),
      ),
    }
  }

  /** So that the screens that need them later don't wait either; the first one goes before. */
  async function readWhileIdle(pieces: readonly Piece[]) {
    await delay(timeOfStart)
    for (const piece of pieces) {
      if (typeof piece.content !== 'string') continue
      await whenIdle()
      if (isClosed) return
      readPiece(piece)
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
    update(resources, at, told) {
      // the index leaves out what only another window has saved
      const entries = isEmptyObject(resources) ? [] : [...changeResources(resources, told), buildIndex()]
      writer.save(entries, at)
    },
    close() {
      isClosed = true
      writer.close()
    },
  }
}
