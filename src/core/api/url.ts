/*
 * Builds the full address of an API path from the configured base and a tenant prefix shared by
 * the whole module, which has to be set before a tenant-scoped path is built.
 */
import { appConfig } from './config'

let tenantPrefix: string | null = null

/** Points every tenant-scoped request at a tenant, or at none. */
export function setTenantUrlPrefix(tenantId: number | null | undefined): void {
  tenantPrefix = tenantId ? `/tenant/${tenantId}` : null
}

export function buildApiUrl(path: string, withoutTenantUriPrefix = false): string {
  const base = appConfig.apiUrl.replace(/\/$/, '')
  // These paths work without a tenant, so they come before the check that throws.
  if (withoutTenantUriPrefix || path.startsWith('/tenants/')) return base + path
  if (!tenantPrefix) throw new Error('Tenant ID should be set before making Tenant API request')
  return base + tenantPrefix + path
}
