/*
 * Keeps one session for each mounted tenant and offers it to the tree through AuthContext. The
 * session lives outside React: operations change it, a listener copies its state into React state,
 * and the context value joins that state with the operations, the roles and the stored password.
 * Children are drawn only once secure storage has been read. Effects beside this lock a phone app
 * that is left alone, forget copies of other users and fetch the methods by which a locked or
 * unverified user can go on.
 */
import { useSetAtom } from 'jotai'
import {
  type ReactNode,
  type RefObject,
  useCallback,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { appConfig } from '../api/config'
import { useDevice } from '../device/context'
import { shell } from '../device/shell'
import { useSecureStorageValue } from '../device/useSecureStorageValue'
import { drawerIsOpenAtom } from '../layout/layoutState'
import { useCoreScreens } from '../screens/context'
import { forgetOtherCopies } from '../store/forgetCopies'
import { useTenant } from '../tenant/context'
import { whenIdle } from '../util/whenIdle'
import { lockInApp } from './autoLock'
import { AuthContext, type Authentication } from './context'
import { useFeedbackIdentity } from './feedbackWidget'
import { createLockOperations } from './locking'
import { createSession, getStorageKey, type Session } from './session'
import { createSignInOperations, type SignInSurroundings } from './signIn'
import { useBackgroundLock } from './useBackgroundLock'
import { isStaffUser, type User } from './user'
import { createVerificationOperations } from './verification'
import { watchToken } from './watchToken'

function createOperations(session: Session, surroundings: SignInSurroundings) {
  return {
    ...createSignInOperations(session, surroundings),
    ...createVerificationOperations(session),
    ...createLockOperations(session, surroundings),
  }
}

/**
 * Being listed in `adminEmails` is not enough to be an admin: the user has to be staff as well.
 * Without a user every role is false or left to what `isStaffUser` makes of null.
 */
function getRoles(user: User | null) {
  return {
    isStaff: isStaffUser(user),
    isWorker: user?.type === 'Worker',
    isClient: user?.type === 'Client',
    isAdmin: user !== null && isStaffUser(user) && appConfig.adminEmails.includes(user.email),
  }
}

/**
 * Removes the records that other users left on the device; all of them once nobody is signed in. What someone had
 * filled in goes only when they have signed out themselves.
 */
function useForgottenCopies(
  tenantId: number,
  userId: number | undefined,
  leaverId: RefObject<number | undefined>,
): void {
  useEffect(() => {
    const hasNobody = userId === undefined
    // While somebody is signed in no leaver is passed on, even if the ref still holds the one who
    // left before them.
    const options = { leaverId: hasNobody ? leaverId.current : undefined }
    // removing them can wait until the page of whoever is signed in has been drawn
    const isReady = hasNobody ? Promise.resolve() : whenIdle()
    isReady
      .then(() => forgetOtherCopies(tenantId, userId, options))
      // a device that doesn't let itself be read has kept nothing either
      .catch(() => {})
  }, [tenantId, userId, leaverId])
}

function TenantAuthProvider({ children }: { children: ReactNode }) {
  const { LoadingScreen } = useCoreScreens()
  const { tenant } = useTenant()
  const device = useDevice()
  const setIsDrawerOpen = useSetAtom(drawerIsOpenAtom)
  const [storedPassword, storePassword, isPasswordLoaded] = useSecureStorageValue(
    getStorageKey(tenant.id, '.storedPassword'),
  )

  const leaverId = useRef<number>(undefined)
  // Made once for each mount. AuthProvider's key mounts this component anew for another tenant, so
  // the session never has to change its tenant.
  const [session] = useState(() =>
    createSession(tenant.id, (options) => {
      // When the state is NoToken already, the ref keeps what it held; Active puts the user's id
      // in it, and any other state, such as Locked, empties it.
      const { state, user } = session.read()
      // behind a lock it may be somebody else who signs them out
      if (state !== 'NoToken') leaverId.current = state === 'Active' ? user?.id : undefined
      setIsDrawerOpen(false)
      if (!options?.keepsPassword) storePassword(null)
      shell.removeSharedFiles().catch((error) => console.warn('Failed removing shared files', error))
    }),
  )
  const [operations] = useState(() => createOperations(session, { device, storePassword }))
  const [sessionState, setSessionState] = useState(session.read)
  const { state, user, unlockMethods } = sessionState

  // before the effects of the children, which may send requests at once
  useLayoutEffect(() => {
    // The array is filled from left to right, so the listener is in place before the session
    // connects.
    const ending = [session.listen(setSessionState), session.connect(), watchToken(session, tenant.id)]
    return () => {
      for (const end of ending) end()
    }
  }, [session, tenant.id])

  const lock = useCallback(() => lockInApp(session), [session])
  useBackgroundLock({
    isLeftAlone: device.isMobileApp && !device.isActive && state === 'Active',
    timeKey: getStorageKey(tenant.id, 'leftAt'),
    lock,
  })
  useFeedbackIdentity(user, tenant)
  useForgottenCopies(tenant.id, user?.id, leaverId)

  // Staff have to choose a method themselves even when the phone holds their password; for others
  // the unlock methods need not be fetched as long as it does.
  const canUnlockSilently = storedPassword !== null && !isStaffUser(user)
  useEffect(() => {
    // Read from the session and not from the last render, so that an action which has begun since
    // then counts and no second one starts beside it.
    const { isExecutingAction, verificationMethods } = session.read()
    if (isExecutingAction || !isPasswordLoaded) return
    if (state === 'PendingVerification' && !verificationMethods) void operations.fetchVerificationMethods()
    if (state === 'Locked' && !unlockMethods && !canUnlockSilently) void operations.fetchUnlockMethods()
  }, [session, operations, state, unlockMethods, canUnlockSilently, isPasswordLoaded])

  const authentication = useMemo<Authentication>(
    () => ({
      ...sessionState,
      ...operations,
      ...getRoles(sessionState.user),
      hasStoredPassword: storedPassword !== null,
      getStoredPassword: () => storedPassword,
      clearStoredPassword: () => storePassword(null),
      renewStoredPassword(password) {
        // Only replaces a password that is there: without one, nothing gets stored that the user
        // never asked to keep.
        if (storedPassword !== null) storePassword(password)
      },
      unlockTokenWithStoredPassword:
        storedPassword !== null && canUnlockSilently
          ? (rethrow) => operations.unlockTokenWithKnownPassword(storedPassword, rethrow)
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
