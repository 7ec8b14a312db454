/*
 * Types the server actions that create and delete a worker; creating takes user and worker fields
 * in one request and answers with a list.
 */
import type { User } from '@/core/auth/user'
import type { Worker } from '@/domain/records/people'
import type { DeleteRequest } from './locations'

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    /** The user signs in with the given password. */
    create_worker: (request: {
      user: Partial<User> & { password?: string }
      worker: Partial<Worker>
    }) => Worker[]
    delete_worker: (request: DeleteRequest) => void
  }
}
