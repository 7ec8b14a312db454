/*
 * Fixes the shared pool list to the favourites of one client.
 */
import type { Client } from '@/domain/records/people'
import { PoolMembersList } from '../pools/PoolMembersList'

export const ClientFavoritesPage = ({ client }: { client: Client }) => (
  <PoolMembersList model={client} poolType="Favorites" />
)
