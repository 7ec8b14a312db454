import { useTenant } from '@/core/tenant/context'

/** Gives the function that writes the public address of a path. */
export function useTenantPublicUrl(): (path: string) => string {
  const domain = useTenant().tenant.domains[0]?.domain ?? ''
  return (path) => `https://${domain}/${path.replace(/^\//, '')}`
}
