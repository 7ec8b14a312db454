/*
 * Joins records from outside the store with the stored records that they refer to by id. A
 * relation map is turned into one join per field, and the joins run inside a derived atom:
 * whatever they read with `get` becomes its dependency, so a change in the store recomputes the
 * result. The hook for a single record wraps it in a list and goes the same way.
 */
import { snakeCase } from 'es-toolkit'
import { atom, type Getter } from 'jotai'
import { useMemo } from 'react'
import { useSyncContext } from '@/core/store/context'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import type { SyncResource, SyncResources } from '@/core/store/resource'
import { useStoreValue } from '@/core/store/storeValue'
import { useSteadyValue } from '@/core/util/useSteadyValue'

/** Where the records of a field come from: a resource, with the field that holds their ids unless it is usual. */
type RelationSource = SyncedResourceName | readonly [field: string, resource: SyncedResourceName]

interface RelationMap {
  readonly [name: string]: RelationSource
}

/**
 * Follows the same rule as `createJoin`: a field name with `_ids` in it gives a list, another a
 * single record. The two must change together, as the result is cast to this type unchecked.
 */
type SourceRecord<Source> = Source extends readonly [infer Field, infer Name extends SyncedResourceName]
  ? Field extends `${string}_ids${string}`
    ? SyncedRecords[Name][]
    : SyncedRecords[Name]
  : Source extends SyncedResourceName
    ? SyncedRecords[Source]
    : never

type RequiredRelations<Relations> = boolean | readonly (keyof Relations & string)[]

type IsRequired<Name, Required> = Required extends true
  ? true
  : Required extends readonly (infer Each)[]
    ? Name extends Each
      ? true
      : false
    : false

/** A record with the store's records in the fields of a relation map. */
export type EnrichedModel<Model, Relations, Required = false> = Omit<Model, keyof Relations> & {
  /**
   * A required relation loses its `null`, because records without it are left out.
   */
  [Name in keyof Relations]:
    | SourceRecord<Relations[Name]>
    | (IsRequired<Name, Required> extends true ? never : null)
}

/** "clientContacts" gives "client_contact_id". */
const usualIdField = (resource: string): string =>
  `${snakeCase(resource)
    .replace(/ies$/, 'y')
    .replace(/(ss)es$|s$/, '$1')}_id`

/**
 * Undefined when the store lacks the resource; its relations then come out as null or empty lists
 * rather than as an error.
 */
function readRecords<Name extends SyncedResourceName>(name: Name, resources: SyncResources, get: Getter) {
  const resource: SyncResource<SyncedRecords[Name]> | undefined = resources[name]
  return resource && get(resource.state.enrichedById)
}

type Join = (model: object) => unknown

/**
 * With `workers` as source the id is read from `worker_id`: 3 gives the worker with id 3, or null
 * when there is none. For `['worker_ids', 'workers']`, `[3, 99]` gives only worker 3 if 99 is
 * unknown. A list field that holds no list gives `[]`, not null.
 */
function createJoin(source: RelationSource, resources: SyncResources, get: Getter): Join {
  const [field, resource] = typeof source === 'string' ? [usualIdField(source), source] : source
  const recordsById = readRecords(resource, resources, get)
  const find = (id: unknown) => recordsById?.get(Number(id)) ?? null
  return (model) => {
    const value: unknown = Reflect.get(model, field)
    if (Array.isArray(value)) return value.map(find).filter((record) => record !== null)
    if (field.includes('_ids')) return []
    return typeof value === 'number' ? find(value) : null
  }
}

const noModels: never[] = []

/**
 * Records from elsewhere with the store's records that they refer to; follows every sync. Those that lack
 * a required relation are left out.
 */
export function useEnrichedModels<
  Model extends object,
  const Relations extends RelationMap,
  const Required extends RequiredRelations<Relations> = true,
>(
  models: readonly Model[] | null | undefined,
  relations: Relations,
  require?: Required,
): EnrichedModel<Model, Relations, Required>[] {
  const resources = useSyncContext()?.resources
  const latestModels = useSteadyValue(models ?? noModels)
  const latestRelations = useSteadyValue(relations)
  const required = useSteadyValue<RequiredRelations<Relations>>(require ?? true)
  // The atom is kept between renders, as a new one would have to compute all joins again.
  const joinedAtom = useMemo(
    () =>
      atom((get) => {
        const joins = Object.entries(latestRelations).map(
          ([name, source]) => [name, createJoin(source, resources ?? {}, get)] as const,
        )
        const isRequired = (name: string) =>
          typeof required === 'boolean' ? required : required.some((each) => each === name)
        // Only null makes a record incomplete: an empty list passes even when the relation is
        // required. Joined fields are spread last and replace fields of the same name.
        return latestModels.flatMap((model) => {
          const joined = joins.map(([name, join]) => [name, join(model)] as const)
          const isIncomplete = joined.some(([name, value]) => value === null && isRequired(name))
          return isIncomplete ? [] : { ...model, ...Object.fromEntries(joined) }
        })
      }),
    [resources, latestModels, latestRelations, required],
  )
  // each join gives what its place in the map says
  return useStoreValue(joinedAtom) as unknown as EnrichedModel<Model, Relations, Required>[]
}

/** As `useEnrichedModels` for one record, whatever it lacks. */
export function useEnrichedModel<Model extends object, const Relations extends RelationMap>(
  model: Model,
  relations: Relations,
): EnrichedModel<Model, Relations> {
  const models = useMemo(() => [model], [model])
  const [joined] = useEnrichedModels(models, relations, false)
  // Doesn't occur while `false` is passed above: without required relations each model yields one
  // record. The check also takes `undefined` out of the type.
  if (!joined) throw new Error('A record was lost while joining it')
  return joined
}
