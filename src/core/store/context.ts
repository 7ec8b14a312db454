import { atom, useAtomValue } from 'jotai'
import { createContext, useContext } from 'react'
import type { UserType } from '../auth/user'
import type { SyncResources } from './resource'
import type { SyncEngine } from './syncEngine'

export interface SyncContextValue
  extends Pick<SyncEngine, 'syncNow' | 'registerHook' | 'unregisterHook' | 'isOutdatedAtom'> {
  userType: UserType
  /** As `syncNow`, but a burst of calls gives one sync; settles with the sync that covers the call. */
  sync: (full?: boolean) => Promise<void>
  resources: SyncResources
}

export const SyncContext = createContext<SyncContextValue | null>(null)

/** The nearest store; null outside one. */
export const useSyncContext = (): SyncContextValue | null => useContext(SyncContext)

/** Brings the nearest store up to date. */
export function useSync(): SyncContextValue['sync'] {
  const context = useSyncContext()
  if (!context) throw new Error('Missing SyncProvider')
  return context.sync
}

const never = atom(false)

/** Whether the nearest store has missed its last news, and may lack what has just been saved. */
export const useIsStoreOutdated = (): boolean => useAtomValue(useSyncContext()?.isOutdatedAtom ?? never)
