import { useSetAtom } from 'jotai'
import { type ReactNode, useCallback, useEffect, useLayoutEffect, useMemo, useState } from 'react'
import { appConfig } from '../api/config'
import { useDevice } from '../device/context'
import { useSecureStorageValue } from '../device/useSecureStorageValue'
import { drawerIsOpenAtom } from '../layout/layoutState'
import { useCoreScreens } from '../screens/context'
import { useTenant } from '../tenant/context'
import { AuthContext, type Authentication } from './context'
import { useFeedbackIdentity } from './feedbackWidget'
import { createLockOperations } from './locking'
import { createSession, getStorageKey, type Session } from './session'
import { createSignInOperations, type SignInSurroundings } from './signIn'
import { useBackgroundLock } from './useBackgroundLock'
import { isStaffUser, type User } from './user'
import { createVerificationOperations } from './verification'
import { lockInApp, watchToken } from './watchToken'

function createOperations(session: Session, surroundings: SignInSurroundings) {
  return {
    ...createSignInOperations(session, surroundings),
    ...createVerificationOperations(session),
    ...createLockOperations(session, surroundings),
  }
}

function getRoles(user: User | null) {
  return {
    isStaff: isStaffUser(user),
    isWorker: user?.type === 'Worker',
    isClient: user?.type === 'Client',
    isAdmin: user !== null && isStaffUser(user) && appConfig.adminEmails.includes(user.email),
  }
}

function TenantAuthProvider({ children }: { children: ReactNode }) {
  const { LoadingScreen } = useCoreScreens()
  const { tenant } = useTenant()
  const device = useDevice()
  const setIsDrawerOpen = useSetAtom(drawerIsOpenAtom)
  const [storedPassword, storePassword, isPasswordLoaded] = useSecureStorageValue(
    getStorageKey(tenant.id, '.storedPassword'),
  )

  const [session] = useState(() => createSession(tenant.id))
  const [operations] = useState(() =>
    createOperations(session, { device, storePassword, onLogout: () => setIsDrawerOpen(false) }),
  )
  const [sessionState, setSessionState] = useState(session.read)
  const { state, user } = sessionState

  // before the effects of the children, which may send requests at once
  useLayoutEffect(() => {
    const disconnect = session.connect(setSessionState)
    const stopWatching = watchToken(session)
    return () => {
      stopWatching()
      disconnect()
    }
  }, [session])

  const lock = useCallback(() => lockInApp(session), [session])
  useBackgroundLock(device.isMobileApp && !device.isActive && state === 'Active', lock)
  useFeedbackIdentity(user, tenant)

  const canUnlockSilently = storedPassword !== null && !isStaffUser(user)
  useEffect(() => {
    const { isExecutingAction, verificationMethods, unlockMethods } = session.read()
    if (isExecutingAction || !isPasswordLoaded) return
    if (state === 'PendingVerification' && !verificationMethods) void operations.fetchVerificationMethods()
    if (state === 'Locked' && !unlockMethods && !canUnlockSilently) void operations.fetchUnlockMethods()
  }, [session, operations, state, canUnlockSilently, isPasswordLoaded])

  const authentication = useMemo<Authentication>(
    () => ({
      ...sessionState,
      ...operations,
      ...getRoles(sessionState.user),
      hasStoredPassword: storedPassword !== null,
      getStoredPassword: () => storedPassword,
      clearStoredPassword: () => storePassword(null),
      unlockTokenWithStoredPassword:
        storedPassword !== null && canUnlockSilently
          ? (rethrow) => operations.unlockTokenWithPassword(storedPassword, rethrow)
          : undefined,
    }),
    [sessionState, operations, storedPassword, storePassword, canUnlockSilently],
  )

  return isPasswordLoaded ? <AuthContext value={authentication}>{children}</AuthContext> : <LoadingScreen />
}

/** Holds the sign-in of the present tenant; another tenant starts with a sign-in of its own. */
export function AuthProvider({ children }: { children: ReactNode }) {
  const { tenant } = useTenant()
  return <TenantAuthProvider key={tenant.id}>{children}</TenantAuthProvider>
}
