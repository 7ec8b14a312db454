import { createContext, useContext } from 'react'
import type { Tenant } from './tenant'

export interface SelectedTenant {
  domain: string | null
  tenant: Tenant
  /** Returns to the choice of an agency; only in the app that serves every tenant. */
  unsetTenant?: () => void
  /** Reads the tenant's record again. */
  refetch: () => Promise<void>
}

export const TenantContext = createContext<SelectedTenant | null>(null)

/** The same as `useTenant`, for what also shows before there is a tenant. */
export const useOptionalTenant = (): SelectedTenant | null => useContext(TenantContext)

export function useTenant(): SelectedTenant {
  const selected = useOptionalTenant()
  if (!selected) throw new Error('useTenant needs a TenantContext')
  return selected
}
