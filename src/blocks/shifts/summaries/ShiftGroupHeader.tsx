/*
 * Renders the heading above one group of shifts, named by location, role or both. The names come
 * from the first shift, which can stand for the group only if all its shifts share what they were
 * grouped by.
 */
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { GroupShiftsBy } from '@/domain/enums/shiftGroups'
import type { Shift } from '@/domain/records/shifts'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { Heading, type HeadingProps } from '@/ui/primitives/text/Heading'

interface ShiftGroupHeaderProps extends HeadingProps {
  /** Of one group. */
  shifts: readonly Shift[]
  groupBy: GroupShiftsBy
}

/** Says what the shifts of a group have in common. */
export function ShiftGroupHeader({ shifts, groupBy, ...heading }: ShiftGroupHeaderProps) {
  const { tt } = useI18n()
  // Role and location are both looked up whatever the grouping, since hooks can't depend on a
  // condition. An empty group gives an undefined id instead of an error here.
  const role = tt(useSyncModel('roles', shifts[0]?.role_id)?.title)
  const location = getLocationTitle(useSyncModel('locations', shifts[0]?.location_id))
  return (
    <Heading element="h4" color="primary" icon={toIconName(GroupShiftsBy.enum[groupBy].icon)} {...heading}>
      {nameGroup(groupBy, role, location)}
    </Heading>
  )
}

/**
 * A grouping that is added to the enum needs a case here too; until then its heading throws while
 * rendering.
 */
function nameGroup(groupBy: GroupShiftsBy, role: string | undefined, location: string): ReactNode {
  switch (groupBy) {
    case 'Location':
      return location
    case 'Role':
      return role
    case 'LocationAndRole':
      return (
        <>
          {role} <IconGlyph icon="arrow-right" color="muted" size="sm" inline /> {location}
        </>
      )
    default:
      throw new Error(`Not supported: ${groupBy}`)
  }
}
