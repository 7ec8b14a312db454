/*
 * Shows the client pool list for a location, limited to the 'Blacklist' type.
 */
import type { Location } from '@/domain/records/people'
import { PoolMembersList } from '../../clients/pools/PoolMembersList'

export const LocationBlacklistTab = ({ location }: { location: Location }) => (
  <PoolMembersList model={location} poolType="Blacklist" />
)
