import { appConfig } from '@/core/api/config'

/** A host without a name of its own: this machine, or an address of digits and dots. */
const isNamelessHost = (domain: string): boolean => domain === 'localhost' || /^(\d[\d.]+)?$/.test(domain)

/**
 * Whether this copy serves every agency, so that the user has to find theirs. On a phone the app's identifier
 * decides, in a browser the host name.
 */
export const isMultiTenantApp = (domain: string, appId: string | undefined): boolean =>
  appId === undefined ? isNamelessHost(domain) : appId === appConfig.defaultAppId
