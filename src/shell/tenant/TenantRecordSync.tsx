import { useSyncResource } from '@/core/store/readers'
import { useTenant } from '@/core/tenant/context'
import { useChange } from '@/core/util/useChange'
import type { TenantSettingType } from '@/domain/records/enumKeys'

/** Settings that the agency's own record shows, to visitors too. */
const shownTypes: readonly TenantSettingType[] = ['Theme', 'PublicTheme', 'Privacy', 'SocialMedia']

/** Reads the agency's record again when staff change its look: every open window follows. */
export function TenantRecordSync() {
  const { refetch } = useTenant()
  const shown = useSyncResource('tenantSettings').filter(({ type }) => shownTypes.includes(type))
  useChange(shown.map(({ updated_at }) => updated_at).join(), () => void refetch())
  return null
}
