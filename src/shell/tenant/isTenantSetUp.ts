import type { Tenant } from '@/core/tenant/tenant'

/** Until then only the set-up wizard opens. */
export const isTenantSetUp = ({ initialization_state }: Pick<Tenant, 'initialization_state'>): boolean =>
  initialization_state === 'SetupComplete'
