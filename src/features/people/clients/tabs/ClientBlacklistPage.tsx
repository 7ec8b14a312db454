/*
 * Fixes the shared pool list to the blacklist of one client.
 */
import type { Client } from '@/domain/records/people'
import { PoolMembersList } from '../pools/PoolMembersList'

export const ClientBlacklistPage = ({ client }: { client: Client }) => (
  <PoolMembersList model={client} poolType="Blacklist" />
)
