/*
 * Defines how shifts are put into groups. Each way of grouping turns a shift into a text, and
 * shifts with equal texts belong together; the texts have meaning within one grouping only, as "7"
 * can be a shift under None and a role under Role.
 */
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import { groupShiftsByKeys } from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'

/**
 * Just the fields that the groupings read, so callers needn't have a complete shift.
 */
export type GroupableShift = Pick<Shift, 'id' | 'date' | 'location_id' | 'role_id' | 'job_id' | 'status'>

interface ShiftGrouping extends EnumMeta {
  /** Shifts with the same text stand together. */
  groupBy: (shift: GroupableShift) => string
  /** The columns that the heading of a group makes needless. */
  hideAttributes?: readonly string[]
}

const groupings: Record<(typeof groupShiftsByKeys)[number], ShiftGrouping> = {
  None: { icon: 'ban', groupBy: ({ id }) => `${id}` },
  DateAndLocation: {
    icon: 'calendar-day',
    // The role counts too: two roles at one location on one day make two groups.
    groupBy: ({ location_id, date, role_id }) => `${location_id}-${date}-${role_id}`,
  },
  Location: {
    icon: modelIcons.location.icon,
    // A shift without a job gets X, as in "3/7/X", which no numeric id can equal. The slashes keep
    // location 3 with role 71 apart from location 37 with role 1.
    groupBy: ({ location_id, role_id, job_id }) => `${location_id}/${role_id}/${job_id ?? 'X'}`,
    hideAttributes: ['location_id'],
  },
  Role: { icon: modelIcons.role.icon, groupBy: ({ role_id }) => `${role_id}`, hideAttributes: ['role_id'] },
  LocationAndRole: {
    icon: modelIcons.role.icon,
    groupBy: ({ role_id, location_id }) => `${role_id}@${location_id}`,
    hideAttributes: ['role_id', 'location_id'],
  },
  ShiftStatus: { icon: 'adjust', groupBy: ({ status, role_id }) => `${status}/${role_id}` },
}

/** How lists and calendars group shifts. */
export const GroupShiftsBy = registerEnum('GroupShiftsBy', groupShiftsByKeys, groupings)
export type GroupShiftsBy = KeyOf<typeof GroupShiftsBy>
