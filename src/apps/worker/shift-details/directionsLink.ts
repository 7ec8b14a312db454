import { appConfig } from '@/core/api/config'
import { formatAddressLine } from '@/domain/address/format'
import type { PostalAddress } from '@/domain/records/people'

/** A page that shows the way to an address. */
export const buildDirectionsLink = (address: PostalAddress): string =>
  `${appConfig.directionsUrl}?${new URLSearchParams({ api: '1', destination: formatAddressLine(address) })}`
