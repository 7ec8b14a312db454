import type { User } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import type { PoolType } from '@/domain/records/enumKeys'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { Role } from '@/domain/records/settings'
import type { ApiDate, ApiDateTime, ApiTime, RecordId } from '@/domain/records/values'
import type { Plain } from './plain'

/** A group of workers; without clients, locations or roles it is not limited to any. */
export interface Pool extends PlatformRecord {
  /** The types "Planning" and "Workers" always have one. */
  title?: string | null
  pool_type: PoolType
  client_ids?: RecordId[] | null
  location_ids?: RecordId[] | null
  role_ids?: RecordId[] | null

  members?: Plain<PoolMember>[]
  roles?: Plain<Role>[]
  locations?: Plain<Location>[]
  clients?: Plain<Client>[]
}

export interface PoolMember extends PlatformRecord {
  pool_id: RecordId
  worker_id: RecordId
  created_by_user_id?: RecordId | null

  worker?: Worker
  created_by_user?: User
}

/** Not available, or from and until a time; "+1" ends on the next day. */
export type StoredAvailability =
  false | [from: ApiTime, until: ApiTime] | [from: ApiTime, until: ApiTime, '+1']

interface AvailabilityUpdate {
  at: ApiDateTime
  dates: ApiDate[]
}

/** Each worker has one. */
export interface AvailabilityCalendar extends PlatformRecord {
  worker_id: RecordId
  /** By date. */
  availability: Record<ApiDate, StoredAvailability>
  update_log: AvailabilityUpdate[]

  worker?: Worker
}

/** Asks workers when they can work. */
export interface AvailabilityRequest extends PlatformRecord {
  /** Absent when it went to a list of workers. */
  pool_id?: RecordId | null
  shift_type_set_id?: RecordId | null
  from_date: ApiDate
  through_date: ApiDate
  created_by_user_id: RecordId

  recipients?: Plain<AvailabilityRequestRecipient>[]
  shift_type_set?: ShiftTypeSet
  created_by_user?: User
}

export interface AvailabilityRequestRecipient extends PlatformRecord {
  availability_request_id: RecordId
  worker_id: RecordId
  responded_at?: ApiDateTime | null

  worker?: Worker
  availability_request?: AvailabilityRequest
}
