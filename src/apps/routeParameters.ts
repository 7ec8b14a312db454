import type { ApiGetOptions } from '@/core/api/request'
import { filterFromObject } from '@/core/filter/query'
import type { RouteParams } from '@/core/router/patterns'
import type { PageFetch } from '@/core/routes/definition'
import { parseIdList } from '@/core/routes/paths'

/** A route parameter that takes digits only. */
export const idParameter = (name = 'id') => `:${name}(\\d+)`

/** A route parameter that takes a list as `encodeIdRanges` writes it. */
export const idListParameter = ':ids([\\d\\+-]+)'

/** Reads the record whose id is in the address. */
export const fetchRecord =
  (resource: string, include?: string[], parameter = 'id') =>
  ({ [parameter]: id }: RouteParams): PageFetch | undefined =>
    id ? [`/resources/${resource}/${id}`, { include }] : undefined

/** Reads all bookings whose ids are in the address, however many. */
export function fetchListedBookings({ ids = '' }: RouteParams): PageFetch {
  const options: ApiGetOptions = { filter: filterFromObject({ id: parseIdList(ids) }), pageSize: 10_000 }
  return ['/resources/bookings', options]
}
