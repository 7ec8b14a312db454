import type { ReactNode } from 'react'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { User } from '@/core/auth/user'
import { SyncContext, type SyncContextValue } from '@/core/store/context'
import type { PlatformRecord, SyncedResourceName } from '@/core/store/record'
import { createSyncResourceAtom, createSyncResources } from '@/core/store/resource'

type TestRecord = PlatformRecord | (PlatformRecord & Record<string, unknown>)

export type TestRecords = { [Name in SyncedResourceName]?: readonly TestRecord[] }

/** Surrounds what a test renders with a store of these records only, read by a signed-in user. */
export function createTestStore(records: TestRecords, user?: Partial<User>) {
  // A name given with undefined still becomes an empty resource; a name left out gets no atom at
  // all.
  const atoms = Object.fromEntries(
    Object.entries(records).map(([name, list]) => [name, createSyncResourceAtom(list ?? [], name)]),
  )
  // Syncing resolves at once and leaves the records as they are, so tests change data through the
  // returned atoms.
  const store = { resources: createSyncResources(atoms), sync: async () => {} } as SyncContextValue
  const authentication = { user, isReplaced: () => false } as unknown as Authentication
  const wrapper = ({ children }: { children: ReactNode }) => (
    <AuthContext value={authentication}>
      <SyncContext value={store}>{children}</SyncContext>
    </AuthContext>
  )
  return { atoms, wrapper }
}
