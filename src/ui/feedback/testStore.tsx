/*
 * Puts plain lists of records in the sync context, so that components can read them as if they had
 * been synced.
 */
import { mapValues } from 'es-toolkit'
import { atom } from 'jotai'
import type { ReactNode } from 'react'
import { SyncContext } from '@/core/store/context'
import type { PlatformRecord } from '@/core/store/record'
import { createSyncResourceAtom, createSyncResources } from '@/core/store/resource'

/**
 * Rejects, so a test that does try to sync fails with a clear reason rather than waiting.
 */
const never = () => Promise.reject(new Error('There is nothing to sync with'))

interface TestStoreProps {
  records: Record<string, readonly PlatformRecord[]>
  children: ReactNode
}

/** For tests: a store that holds these records. */
export function TestStore({ records, children }: TestStoreProps) {
  // The keys stay: the list under shifts becomes the atom for shifts.
  const resources = createSyncResources(mapValues(records, createSyncResourceAtom))
  const context = {
    userType: 'Worker' as const,
    resources,
    sync: never,
    syncNow: never,
    registerHook: () => {},
    unregisterHook: () => {},
    isOutdatedAtom: atom(false),
  }
  return <SyncContext value={context}>{children}</SyncContext>
}
