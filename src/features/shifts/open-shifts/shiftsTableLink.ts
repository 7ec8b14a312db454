import { filterFromObject, isEmptyFilter } from '@/core/filter/query'
import { withFilterParameter } from '@/core/query/withFilterParameter'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

const { clients, workers, shifts } = staffRoutes

const pages = {
  Client: (id: RecordId) => clients.show(id).shifts,
  Location: (id: RecordId) => clients.locations.show(id).shifts,
  Worker: (id: RecordId) => workers.show(id).shifts,
}

interface ShiftsTableLinkInput {
  filter: { role?: Pick<Role, 'id'>; status?: Shift['status'] }
  modelId?: RecordId
  /** Whose shifts to show; without it the table of all shifts. */
  modelPage?: keyof typeof pages
}

/** The address of a table with some of the shifts. */
export function shiftsTableLink({
  filter: { role, status },
  modelId = -1,
  modelPage,
}: ShiftsTableLinkInput): string {
  const filter = filterFromObject({
    role_id: role && { type: 'ModelId', operator: 'IN', values: [role.id] },
    status: status && [status],
  })
  const path = modelPage ? pages[modelPage](modelId) : shifts.overview
  // no view: the one that was last chosen there has other shifts
  return isEmptyFilter(filter) ? path : withFilterParameter(`${path}?view=`, filter)
}
