import { atom } from 'jotai'
import { useMemo } from 'react'
import { toArray } from '../util/lists'
import { useSyncContext } from './context'
import type { SyncedRecords, SyncedResourceName } from './record'
import type { OptionalRecordId, SyncResource } from './resource'
import { useStoreValue } from './storeValue'

type Records<Name extends SyncedResourceName> = SyncedRecords[Name][]

const noRecord = atom(null)
const noRecords = atom<never[]>([])

function useResource<Name extends SyncedResourceName>(
  name: Name | null | undefined,
): SyncResource<SyncedRecords[Name]> | undefined {
  const resources = useSyncContext()?.resources
  return name ? resources?.[name] : undefined
}

/** The records of a resource with their relations; fails when the store doesn't hold it. */
export function useSyncResource<Name extends SyncedResourceName>(name: Name): Records<Name> {
  const resource = useResource(name)
  if (!resource) throw new Error(`The ${name} resource is not loaded!`)
  return useStoreValue(resource.state.enriched)
}

/** As `useSyncResource`, but an empty list when there is no store or no such resource. */
export function useOptionalSyncResource<Name extends SyncedResourceName>(
  name: Name | null | undefined,
): Records<Name> {
  return useStoreValue(useResource(name)?.state.enriched ?? noRecords)
}

/** One record with its relations; null when it isn't there. */
export function useSyncModel<Name extends SyncedResourceName>(
  name: Name | null | undefined,
  id: OptionalRecordId,
): SyncedRecords[Name] | null {
  return useStoreValue(useResource(name)?.state.model(id) ?? noRecord)
}

/** The records with the given ids, in that order; unknown ids are left out. */
export function useSyncModels<Name extends SyncedResourceName>(
  name: Name | null | undefined,
  ids: OptionalRecordId | readonly OptionalRecordId[],
): Records<Name> {
  return useStoreValue(useResource(name)?.state.models(toArray(ids)) ?? noRecords)
}

/** The records of several resources by name; fails when the store lacks one of them. */
export function useSyncResources<Name extends SyncedResourceName>(
  ...names: Name[]
): { [Each in Name]: Records<Each> } {
  const resources = useSyncContext()?.resources
  // biome-ignore lint/correctness/useExhaustiveDependencies: the names are a new list at every render
  const recordsAtom = useMemo(
    () =>
      atom((get) => {
        const entries = names.map((name) => {
          const resource = resources?.[name]
          if (!resource) throw new Error(`Sync resource ${name} is not available`)
          return [name, get(resource.state.enriched)]
        })
        return Object.fromEntries(entries) as { [Each in Name]: Records<Each> }
      }),
    [resources, names.join(',')],
  )
  return useStoreValue(recordsAtom)
}
