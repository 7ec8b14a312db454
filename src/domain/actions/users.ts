/*
 * Types the server actions that create, change and delete staff users, and that delete worker and
 * client users. Creating and editing share one request shape, so the compiler doesn't ask for an
 * `id` in either.
 */
import type { User } from '@/core/auth/user'
import type { RecordId } from '@/domain/records/values'

export interface StaffUserDetails
  extends Pick<User, 'first_name' | 'last_name_prefix' | 'last_name' | 'email' | 'phone_number'> {
  /** Of the one that is changed. */
  id?: RecordId
  /** Empty keeps the one that there is. */
  password?: string | null
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_staff_user: (request: StaffUserDetails) => void
    edit_staff_user: (request: StaffUserDetails) => void
    delete_staff_user: (request: { id: RecordId }) => void
    delete_worker_user: (request: { id: RecordId }) => void
    delete_client_user: (request: { id: RecordId }) => void
  }
}
