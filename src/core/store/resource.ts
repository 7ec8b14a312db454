import { type Atom, atom, type Getter, type PrimitiveAtom } from 'jotai'
import { atomWithLazy } from 'jotai/utils'
import { compileFilter } from '../filter/evaluate'
import type { FilterQuery } from '../filter/query'
import { compact, isSameValue } from '../util/lists'
import { uniqueId } from '../util/uniqueId'
import { enrichRecords, getEnricher, protect, type ResourceAtoms } from './enrichment'
import {
  type PlatformRecord,
  type RecordSource,
  readRecords,
  type SyncedRecords,
  type SyncedResourceName,
} from './record'
import type { RecordsById } from './relations'

/** Of a record that may not be there, as a number or its text. */
export type OptionalRecordId = number | string | null | undefined

/** One resource of the store. All lists are in ascending order of id. */
export interface SyncResource<Model extends PlatformRecord = PlatformRecord> {
  name: string
  state: {
    /** The stored records; all else follows from these. */
    allById: PrimitiveAtom<RecordsById<Model>>
    all: Atom<Model[]>
    /** The records with their relations in place. */
    enrichedById: Atom<RecordsById<Model>>
    enriched: Atom<Model[]>
    ids: Atom<string[]>
    model: (id: OptionalRecordId) => Atom<Model | null>
    models: (ids: readonly OptionalRecordId[] | null | undefined) => Atom<Model[]>
    filter: (query: FilterQuery) => Atom<Model[]>
  }
}

/** The resources of a store by name; one that the user may not read is missing. */
export type SyncResources = {
  readonly [Name in SyncedResourceName]?: SyncResource<SyncedRecords[Name]>
}

/** Keyed by id; of records with the same id the last one counts. */
export function keyRecords(records: Iterable<PlatformRecord>): RecordsById {
  const keyed = new Map<number, PlatformRecord>()
  let lastId = Number.NEGATIVE_INFINITY
  let isSorted = true
  for (const record of records) {
    if (record.id < lastId) isSorted = false
    lastId = record.id
    keyed.set(record.id, record)
  }
  // the platform, the device's copy and an earlier list have them in order
  return isSorted ? keyed : new Map([...keyed].sort(([one], [other]) => one - other))
}

export function createSyncResourceAtom(source: RecordSource, name: string): PrimitiveAtom<RecordsById> {
  const allById = atomWithLazy(() => keyRecords(readRecords(source)))
  allById.debugLabel = `sync:${name}:${uniqueId()}`
  return allById
}

/** Gives the same atom for the same key for as long as anyone holds on to it. */
function createAtomFamily<Value>() {
  const atoms = new Map<string, WeakRef<Atom<Value>>>()
  const forget = new FinalizationRegistry<string>((key) => {
    if (!atoms.get(key)?.deref()) atoms.delete(key)
  })
  return (key: string, create: () => Atom<Value>): Atom<Value> => {
    const known = atoms.get(key)?.deref()
    if (known) return known
    const created = create()
    atoms.set(key, new WeakRef(created))
    forget.register(created, key)
    return created
  }
}

/** A list that stays the same one for as long as its records do, so that its readers stay at rest. */
function createListAtom<Item>(read: (get: Getter) => Item[]): Atom<Item[]> {
  let latest: Item[] = []
  return atom((get) => {
    const list = read(get)
    if (!isSameValue(list, latest)) latest = protect(list)
    return latest
  })
}

interface ResourceSource {
  atoms: ResourceAtoms
  resource: string
}

/** The readable state of one resource; its relations are found among the given atoms. */
export function createSyncResource({ atoms, resource }: ResourceSource): SyncResource {
  const allById = atoms[resource]
  if (!allById) throw new Error(`Resource ${resource} not loaded!`)

  const enriched = createListAtom((get) =>
    enrichRecords({ atoms, resource, models: get(allById).values(), get }),
  )
  const enrichedById = atom((get) => keyRecords(get(enriched)))
  const modelFamily = createAtomFamily<PlatformRecord | null>()
  const modelsFamily = createAtomFamily<PlatformRecord[]>()
  const filterFamily = createAtomFamily<PlatformRecord[]>()

  // these enrich what is asked for and no more: a label doesn't wait for the whole resource
  const findModels = (get: Getter, ids: readonly OptionalRecordId[]): PlatformRecord[] => {
    const stored = get(allById)
    const records = compact(ids.map((id) => stored.get(Number(id))))
    // the records of all relations are unpacked for it
    return records.length ? records.map(getEnricher({ atoms, resource, get })) : []
  }

  return {
    name: resource,
    state: {
      allById,
      all: createListAtom((get) => [...get(allById).values()]),
      enrichedById,
      enriched,
      ids: createListAtom((get) => Array.from(get(allById).keys(), String)),
      model: (id) => modelFamily(`${id}`, () => atom((get) => findModels(get, [id])[0] ?? null)),
      models: (ids) => modelsFamily(`${ids}`, () => createListAtom((get) => findModels(get, ids ?? []))),
      filter: (query) =>
        filterFamily(JSON.stringify(query), () =>
          createListAtom((get) => get(enriched).filter(compileFilter(query))),
        ),
    },
  }
}

/** Every resource of a store over the atoms that hold its records. */
export const createSyncResources = (atoms: ResourceAtoms): SyncResources =>
  // the platform answers each resource with records of its declared type
  Object.fromEntries(
    Object.keys(atoms).map((resource) => [resource, createSyncResource({ atoms, resource })]),
  ) as SyncResources
