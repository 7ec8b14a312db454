import { type Atom, atom, useStore } from 'jotai'
import { type ReactNode, useMemo, useState } from 'react'
import { SyncContext, useSyncContext } from '@/core/store/context'
import type { PlatformRecord, SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { createSyncResourceAtom, createSyncResources, keyRecords } from '@/core/store/resource'
import type { Shift } from '@/domain/records/shifts'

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

/** Shows the screens in it the store with further shifts; what changes in the store does reach them. */
export function StoreWithShifts(props: { shifts: readonly Shift[]; children: ReactNode }) {
  const outer = useSyncContext()
  if (!outer) throw new Error('Missing SyncProvider')
  // they may be built anew when a record behind them changes
  const [shifts] = useState(props.shifts)
  const context = useMemo(() => {
    const stored = outer.resources.shifts?.state.allById
    const all = atom((get) => keyRecords([...(stored ? get(stored).values() : []), ...shifts]))
    const atoms = Object.values(outer.resources).map(({ name, state }) => [
      name,
      name === 'shifts' ? all : state.allById,
    ])
    return { ...outer, resources: createSyncResources(Object.fromEntries(atoms)) }
  }, [outer, shifts])
  return <SyncContext value={context}>{props.children}</SyncContext>
}
