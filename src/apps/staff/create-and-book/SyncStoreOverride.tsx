import { type Atom, useStore } from 'jotai'
import { type ReactNode, useMemo, useState } from 'react'
import { SyncContext, useSyncContext } from '@/core/store/context'
import type { PlatformRecord, SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { createSyncResourceAtom, createSyncResources } from '@/core/store/resource'

type OverrideProps = { children: ReactNode } & {
  readonly [Name in SyncedResourceName]?: readonly SyncedRecords[Name][]
}

/**
 * Shows the screens in it the store as it is when they open, with other records for the resources that are
 * given. What changes later doesn't reach them; syncing still brings the real store up to date.
 */
export function SyncStoreOverride({ children, ...records }: OverrideProps) {
  const store = useStore()
  const outer = useSyncContext()
  if (!outer) throw new Error('Missing SyncProvider')
  const [resources] = useState(() => {
    const given = new Map(Object.entries(records))
    const atoms = Object.values(outer.resources).map(({ name, state }) => {
      const all: Atom<PlatformRecord[]> = state.all
      return [name, createSyncResourceAtom(given.get(name) ?? store.get(all), name)]
    })
    return createSyncResources(Object.fromEntries(atoms))
  })
  const context = useMemo(() => ({ ...outer, resources }), [outer, resources])
  return <SyncContext value={context}>{children}</SyncContext>
}
