import { useAuthContext } from '@/core/auth/context'
import { useCurrentClientContact } from '@/domain/shifts/permissions'

/** Which rates of a shift the signed-in user may see. */
export function useShownRates(): { worker: boolean; client: boolean } {
  const userType = useAuthContext()?.user?.type
  const hidesRates = useCurrentClientContact(true)?.flags?.hide_rates
  const isStaff = userType === 'Staff'
  return { worker: isStaff, client: isStaff || (userType === 'Client' && !hidesRates) }
}
