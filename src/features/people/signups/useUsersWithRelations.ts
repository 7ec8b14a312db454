/*
 * Joins users who are still signing up to the records made for them, so that one row can show
 * both. Users are first narrowed by type and signup state, then each is matched by id: to a
 * worker, or else to a contact, that contact's client and one of the client's locations.
 */
import { useMemo } from 'react'
import type { User, UserType } from '@/core/auth/user'
import { useSyncResources } from '@/core/store/readers'
import type { Client, ClientContact, Location, Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { isSignupComplete } from '@/domain/store/userState'

/** Someone who is signing up, with the records that this has made so far. */
export interface SigningUpUser extends User {
  worker?: Worker
  role_ids?: RecordId[]
  contact?: ClientContact
  client?: Client
  /** The client's first. */
  location?: Location
}

/** Everyone of a type whose signup isn't complete. */
export function useUsersWithRelations({ userType }: { userType: UserType }): SigningUpUser[] {
  const { users, workers, locations, clients, clientContacts } = useSyncResources(
    ...(['users', 'workers', 'locations', 'clients', 'clientContacts'] as const),
  )
  return useMemo(() => {
    const newcomers = users.filter((user) => user.type === userType && !isSignupComplete(user))
    return newcomers.map((user): SigningUpUser => {
      if (userType === 'Worker') {
        const worker = workers.find(({ user_id }) => user_id === user.id)
        // The roles are copied up from the worker, so a user without a worker record gets
        // undefined here, not an empty list.
        return { ...user, worker, role_ids: worker?.role_ids }
      }
      const contact = clientContacts.find(({ user_id }) => user_id === user.id)
      // Each step needs the one before: without a contact there is no client, and without a client
      // no location.
      const client = contact && clients.find(({ id }) => id === contact.client_id)
      const location = client && locations.find(({ client_id }) => client_id === client.id)
      return { ...user, contact, client, location }
    })
  }, [users, workers, locations, clients, clientContacts, userType])
}
