import { atom } from 'jotai'
import { useMemo } from 'react'
import { useSyncContext } from '@/core/store/context'
import { useSyncModel } from '@/core/store/readers'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { useStoreValue } from '@/core/store/storeValue'

const noIds = atom<string[]>([])

/** Any one record, for previews; another is drawn only when records are added or removed. */
export function useRandomModel<Name extends SyncedResourceName>(
  name?: Name | null,
): SyncedRecords[Name] | null {
  const resources = useSyncContext()?.resources
  const ids = useStoreValue((name && resources?.[name]?.state.ids) || noIds)
  const id = useMemo(() => ids[Math.floor(Math.random() * ids.length)], [ids])
  return useSyncModel(name, id)
}
