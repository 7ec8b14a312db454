import type { PoolType } from '@/domain/records/enumKeys'
import type { AvailabilityRequest, Pool } from '@/domain/records/planning'
import type { RecordId } from '@/domain/records/values'

/** The clients, locations and roles are only of types that are limited to some. */
export interface PoolFields
  extends Pick<Pool, 'pool_type' | 'title' | 'client_ids' | 'location_ids' | 'role_ids'> {
  worker_ids: RecordId[]
}

export interface EditedPool extends PoolFields {
  id: RecordId
}

/** Goes to the members of a pool, or else to the given workers. */
export interface AvailabilityRequestFields
  extends Pick<AvailabilityRequest, 'pool_id' | 'shift_type_set_id' | 'from_date' | 'through_date'> {
  worker_ids?: RecordId[]
}

/** The pools that are kept with a client or a location. */
export type ClientPoolType = Extract<PoolType, 'Favorites' | 'Blacklist'>

/** Goes to the favourites or the blacklist of a client; without a location it counts everywhere. */
export interface AddedPoolWorkers {
  pool_type: ClientPoolType
  client_id: RecordId
  location_id: RecordId | null
  worker_ids: RecordId[]
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_pool: (pool: PoolFields) => Pool[]
    edit_pool: (pool: EditedPool) => void
    delete_pool: (request: { id: RecordId }) => void
    add_workers_to_pool: (request: AddedPoolWorkers) => void
    remove_workers_from_pool: (request: { pool_id: RecordId; worker_ids: RecordId[] }) => void
    create_availability_request: (request: AvailabilityRequestFields) => void
  }
}
