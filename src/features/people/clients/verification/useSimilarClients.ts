/*
 * Runs findSimilarClients over the clients and locations in the synced store, and again when one
 * of those changes.
 */
import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { Client, Location } from '@/domain/records/people'
import { findSimilarClients, type SimilarClient } from './similarClients'

interface SimilarClientsSearch {
  client: Client
  location?: Location | null
}

/** The clients that may be the same business as the given one. */
export function useSimilarClients({ client, location }: SimilarClientsSearch): SimilarClient[] {
  const clients = useSyncResource('clients')
  const locations = useSyncResource('locations')
  // Each search compares names and distances across both lists, so the result is kept between
  // renders. A caller that passes a new client or location object every time loses that gain.
  return useMemo(
    () => findSimilarClients({ client, location, clients, locations }),
    [client, location, clients, locations],
  )
}
