import { atom, type PrimitiveAtom } from 'jotai'
import { createContext, type ReactNode, useContext, useState } from 'react'
import { uniqueId } from '../util/uniqueId'

interface SyncingState {
  /** True while changes are being fetched behind the screens. */
  isSyncingAtom: PrimitiveAtom<boolean>
}

function createSyncingState(): SyncingState {
  const isSyncingAtom = atom(false)
  isSyncingAtom.debugLabel = `is-syncing-${uniqueId()}`
  return { isSyncingAtom }
}

const SyncingStateContext = createContext<SyncingState | null>(null)

export function useSyncingState(): SyncingState {
  const state = useContext(SyncingStateContext)
  if (!state) throw new Error('Missing SyncingStateProvider')
  return state
}

/** Stands outside the store, so that what surrounds it can show that it syncs. */
export function SyncingStateProvider({ children }: { children: ReactNode }) {
  const [state] = useState(createSyncingState)
  return <SyncingStateContext value={state}>{children}</SyncingStateContext>
}
