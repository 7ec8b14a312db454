/*
 * Splits shifts into groups by worker, by location, by both or not at all, and gathers the roles
 * that occur in each group. The chosen key picks an entry of the registered enum, and that entry's
 * `groupBy` turns a shift into text. Shifts with equal text share a group, which keeps the text as
 * its `key`.
 */
import { groupBy, uniqBy } from 'es-toolkit/array'
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import { compact } from '@/core/util/lists'
import type { Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'

type GroupableShift = Pick<Shift, 'location_id' | 'worker_id' | 'role'>

interface ApprovalGrouping extends EnumMeta {
  /** Shifts with the same text stand together. */
  groupBy: (shift: GroupableShift) => string
}

const keys = ['Worker', 'WorkerAndLocation', 'Location', 'None'] as const

const groupings: Record<(typeof keys)[number], ApprovalGrouping> = {
  Worker: {
    icon: modelIcons.worker.icon,
    color: 'primary',
    groupBy: ({ worker_id }) => String(worker_id),
  },
  WorkerAndLocation: {
    icon: 'house-user',
    color: 'primary',
    // The colon keeps the ids apart: location 1 with worker 23 gives `1:23` and location 12 with
    // worker 3 gives `12:3`, where bare digits would give `123` for both.
    groupBy: ({ location_id, worker_id }) => `${location_id}:${worker_id}`,
  },
  Location: {
    icon: modelIcons.location.icon,
    color: 'secondary',
    groupBy: ({ location_id }) => String(location_id),
  },
  None: { icon: 'calendar', color: 'tertiary', groupBy: () => 'default' },
}

/** How shifts that wait for approval are put together. */
export const GroupShiftsWithApprovableDeclarationsBy = registerEnum(
  'GroupShiftsWithApprovableDeclarationsBy',
  keys,
  groupings,
)
export type GroupShiftsWithApprovableDeclarationsBy = KeyOf<typeof GroupShiftsWithApprovableDeclarationsBy>

export interface AuditShiftGroup<AuditedShift extends GroupableShift = GroupableShift> {
  key: string
  groupedBy: GroupShiftsWithApprovableDeclarationsBy
  shifts: AuditedShift[]
  /**
   * Holds one role per id, the first one met among the group's shifts.
   */
  roles: Role[]
}

/**
 * `Object.entries` puts whole-number keys first, in ascending order, so groups by a numeric id
 * don't follow the order of `shifts`. An empty list gives no groups, even for `None`.
 */
export const groupApprovableShifts = <AuditedShift extends GroupableShift>(
  shifts: readonly AuditedShift[],
  groupedBy: GroupShiftsWithApprovableDeclarationsBy,
): AuditShiftGroup<AuditedShift>[] =>
  Object.entries(groupBy(shifts, GroupShiftsWithApprovableDeclarationsBy.enum[groupedBy].groupBy)).map(
    ([key, own]) => ({
      key,
      groupedBy,
      shifts: own,
      roles: uniqBy(compact(own.map(({ role }) => role)), ({ id }) => id),
    }),
  )
