import { createContext, useContext } from 'react'
import type { createLockOperations } from './locking'
import type { SessionState } from './session'
import type { createSignInOperations } from './signIn'
import type { createVerificationOperations } from './verification'

type Operations = ReturnType<typeof createSignInOperations> &
  ReturnType<typeof createVerificationOperations> &
  ReturnType<typeof createLockOperations>

export interface Authentication extends SessionState, Operations {
  /** The phone holds a password in its secure storage. */
  hasStoredPassword: boolean
  getStoredPassword: () => string | null
  clearStoredPassword: () => void
  /** Takes over a new password of the user, where the phone keeps the old one. */
  renewStoredPassword: (password: string) => void
  /** Absent when a password is not stored or may not be used without the person. */
  unlockTokenWithStoredPassword?: (rethrow?: boolean) => Promise<void>
  isStaff: boolean
  isWorker: boolean
  isClient: boolean
  /** One of the staff users who may do what only administrators may. */
  isAdmin: boolean
}

export const AuthContext = createContext<Authentication | null>(null)

/** The same as `useAuth`, for what also shows where nobody can sign in. */
export const useAuthContext = (): Authentication | null => useContext(AuthContext)

export function useAuth(): Authentication {
  const authentication = useAuthContext()
  if (!authentication) throw new Error('useAuth needs an AuthProvider')
  return authentication
}
