import { useAtomValue, useStore } from 'jotai'
import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { getErrorMessage } from '../api/errors'
import { useAuth } from '../auth/context'
import type { User } from '../auth/user'
import { RealtimeSyncTrigger } from '../realtime/RealtimeSyncTrigger'
import { useCoreScreens } from '../screens/context'
import { useTenant } from '../tenant/context'
import { useDebouncedCallback } from '../util/useDebouncedCallback'
import { SyncContext, type SyncContextValue } from './context'
import { getStoreKey, takeStoreSources } from './firstRequests'
import { createSyncEngine, type SyncEngine } from './syncEngine'
import { useSyncingState } from './syncingState'

const loadingMessage = 'De gegevens worden ingeladen...'

/** None where the browser keeps its storage closed: each window then only asks the platform. */
function openChannel(name: string): BroadcastChannel | undefined {
  try {
    return new BroadcastChannel(name)
  } catch (error) {
    console.warn(`Failed opening the channel "${name}"`, error)
    return undefined
  }
}

/** A store that runs for as long as the key and the component stay; none before the first effect. */
function useSyncEngine(key: string): SyncEngine | undefined {
  const store = useStore()
  const { isSyncingAtom } = useSyncingState()
  const [engine, setEngine] = useState<SyncEngine>()
  useEffect(() => {
    const created = createSyncEngine({
      store,
      isSyncingAtom,
      ...takeStoreSources(key),
      channel: openChannel(key),
    })
    setEngine(created)
    void created.start()
    return created.stop
  }, [store, isSyncingAtom, key])
  return engine
}

function SyncProgressBar() {
  const { BusyBar } = useCoreScreens()
  const { isSyncingAtom } = useSyncingState()
  return useAtomValue(isSyncingAtom) && <BusyBar />
}

function WindowFocusSyncTrigger({ sync }: Pick<SyncContextValue, 'sync'>) {
  useEffect(() => {
    const handleFocus = () => void sync()
    window.addEventListener('focus', handleFocus)
    return () => window.removeEventListener('focus', handleFocus)
  }, [sync])
  return null
}

interface StoreProps {
  user: User
  tenantId: number
  children: ReactNode
}

/** One sync for a burst of calls: of everything when one of them asked for that. */
function useDebouncedSync({ syncNow }: SyncEngine): SyncContextValue['sync'] {
  const wantsAll = useRef(false)
  const run = () => {
    const full = wantsAll.current
    wantsAll.current = false
    return syncNow(full)
  }
  const runAfterBurst = useDebouncedCallback(run, { delay: 500, maxDelay: 3000 }, [syncNow])
  return useCallback(
    (full = false) => {
      wantsAll.current ||= full
      return runAfterBurst()
    },
    [runAfterBurst],
  )
}

function StoreScreens({ engine, user, tenantId, children }: StoreProps & { engine: SyncEngine }) {
  const { LoadingScreen, FailureScreen } = useCoreScreens()
  const { isLoading, resources, error } = useAtomValue(engine.stateAtom)
  const sync = useDebouncedSync(engine)
  const context = useMemo((): SyncContextValue | undefined => {
    const { syncNow, registerHook, unregisterHook, isOutdatedAtom } = engine
    return (
      resources && {
        userType: user.type,
        syncNow,
        sync,
        registerHook,
        unregisterHook,
        isOutdatedAtom,
        resources,
      }
    )
  }, [engine, resources, sync, user.type])

  if (isLoading) return <LoadingScreen message={loadingMessage} />
  if (!context) return <FailureScreen title={getErrorMessage(error)} />
  return (
    <SyncContext value={context}>
      <SyncProgressBar />
      <RealtimeSyncTrigger user={user} tenantId={tenantId} onUpdate={sync} />
      <WindowFocusSyncTrigger sync={sync} />
      {children}
    </SyncContext>
  )
}

function UserStore({ storageKey, ...props }: StoreProps & { storageKey: string }) {
  const { LoadingScreen } = useCoreScreens()
  const engine = useSyncEngine(storageKey)
  return engine ? <StoreScreens engine={engine} {...props} /> : <LoadingScreen message={loadingMessage} />
}

interface SyncProviderProps {
  /** Sets the saved copies of separate stores apart. */
  storageKey?: string
  children: ReactNode
}

/** Holds the signed-in user's records and keeps them up to date; screens show once they are there. */
export function SyncProvider({ storageKey, children }: SyncProviderProps) {
  const { user } = useAuth()
  const { tenant } = useTenant()
  if (!user || !tenant) return null
  // with its key, nothing of one user's store lives on in another's
  const key = getStoreKey({ tenantId: tenant.id, userId: user.id, storageKey })
  return (
    <UserStore key={key} storageKey={key} user={user} tenantId={tenant.id}>
      {children}
    </UserStore>
  )
}
