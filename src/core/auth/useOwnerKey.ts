import { useOptionalTenant } from '../tenant/context'
import { useAuthContext } from './context'

/** Names whoever is signed in: what is kept in memory under it never shows to the next user of the device. */
export const useOwnerKey = (): string => `${useOptionalTenant()?.tenant?.id}/${useAuthContext()?.user?.id}`
