import type { FilterQuery } from '@/core/filter/query'
import { compressFilter } from '@/core/query/compressedFilter'
import { clientRoutes } from '@/core/routes/clientRoutes'

/** The address of the table with the client's shifts that match a filter. */
export const shiftsLink = (filter: FilterQuery): string =>
  `${clientRoutes.calendar.shifts}?filter=${compressFilter(filter)}`
