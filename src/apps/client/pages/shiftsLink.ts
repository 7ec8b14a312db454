import type { FilterQuery } from '@/core/filter/query'
import { withFilterParameter } from '@/core/query/withFilterParameter'
import { clientRoutes } from '@/core/routes/clientRoutes'

/** The address of the table with the client's shifts that match a filter. */
export const shiftsLink = (filter: FilterQuery): string =>
  // no view: this filter would else show as a change of the one that was last chosen there
  withFilterParameter(`${clientRoutes.calendar.shifts}?view=`, filter)
