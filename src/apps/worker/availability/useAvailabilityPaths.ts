import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import type { Worker } from '@/domain/records/people'

/** Where the signed-in user finds a worker's calendar and fills it in: staff do both on the worker's own pages. */
export function useAvailabilityPaths({ id }: Pick<Worker, 'id'>) {
  const isStaff = isStaffUser(useAuthContext()?.user)
  if (isStaff) {
    const { updateAvailability, workerCalendar } = staffRoutes.workers.show(id)
    return { isStaff, update: updateAvailability, calendar: workerCalendar }
  }
  return { isStaff, update: workerAppRoutes.availability.update(), calendar: workerAppRoutes.calendar.index }
}
