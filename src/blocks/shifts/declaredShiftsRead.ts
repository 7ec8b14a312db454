import type { ApiGetOptions } from '@/core/api/request'
import { filterFromObject } from '@/core/filter/query'
import type { Shift } from '@/domain/records/shifts'

/** How to read shifts of long ago, with what was declared for them: the store of staff lacks both. */
export const describeDeclaredRead = (shifts: readonly Shift[]): ApiGetOptions => ({
  filter: filterFromObject({ id: shifts.map(({ id }) => id) }),
  include: ['declarations'],
  pageSize: 10_000,
})
