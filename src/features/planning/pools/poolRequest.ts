import type { PoolFields } from '@/domain/actions/pools'
import { PoolType } from '@/domain/enums/people'
import { limitTo } from '@/domain/records/limitTo'

/** What is sent of a pool's form: only some types are limited to clients, locations and roles. */
export function toPoolRequest<Fields extends PoolFields>(fields: Fields) {
  const { client_ids, location_ids, role_ids, ...pool } = fields
  if (!PoolType.enum[pool.pool_type].canHaveFilter) return pool
  return {
    ...pool,
    client_ids: limitTo(client_ids),
    location_ids: limitTo(location_ids),
    role_ids: limitTo(role_ids),
  }
}
