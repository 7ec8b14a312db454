/*
 * Turns shifts into the items of a small list, with date and times as the title and further facts
 * as meta. The flags switch on the places, location and role; the on-call mark and the break don't
 * depend on them. Other props go to List unchanged, but the items are always built here.
 */
import type { ComponentProps } from 'react'
import { dateFormats, formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { HoursCell } from '@/domain/cells/valueCells'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { ShiftCommentsBadge } from '@/domain/labels/ShiftCommentsBadge'
import { useOnCallMeta } from '@/domain/labels/useOnCallMeta'
import type { Location } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { List } from '@/ui/lists/List'

/**
 * Replaces the location and role of Shift by optional records that may be null, so shifts can be
 * listed with or without them.
 */
type ListedShift = Omit<Shift, 'location' | 'role'> & { location?: Location | null; role?: Role | null }

interface ShiftListItemsProps extends Omit<ComponentProps<typeof List>, 'items'> {
  shifts: readonly ListedShift[]
  showLocation?: boolean
  showRole?: boolean
  /** Says how many workers a shift for several still needs. */
  showPlaces?: boolean
}

/** Shifts in a small list. */
export function ShiftListItems({ shifts, showLocation, showRole, showPlaces, ...list }: ShiftListItemsProps) {
  const { word } = useI18n()
  const titleOf = useTitleOfRole()
  const tellOnCall = useOnCallMeta()
  const { formatDate } = useLocale()
  // `compact` drops the facts that don't apply. The number of workers counts as 1 when it is
  // missing and is shown only above 1: 3 gives a line, 1 or null doesn't. A location without a
  // name, also an empty one, falls back on its client's name and then on a dash. A missing role
  // likewise gives a dash, with the general role icon.
  return (
    <List
      {...list}
      items={shifts.map((shift) => ({
        key: shift.id,
        icon: 'calendar',
        color: 'primary',
        title: (
          <>
            <div>{formatDate(shift.date, dateFormats.friendlyWithShortWeekDay)}</div>
            <div>
              {formatShiftTimes(shift)} <ShiftCommentsBadge shift={shift} />
            </div>
          </>
        ),
        meta: compact([
          tellOnCall(shift),
          {
            key: 'breaktime',
            icon: modelIcons.breaktime.icon,
            iconLabel: word('breaktime'),
            label: <HoursCell value={shift.hours_breaktime} />,
          },
          showPlaces &&
            (shift.number_of_workers ?? 1) > 1 && {
              key: 'number-of-workers',
              icon: 'users',
              label: word('x-workers-required', { count: shift.number_of_workers ?? 1 }),
            },
          showLocation && {
            key: 'location',
            icon: modelIcons.location.icon,
            label: shift.location?.name || shift.location?.client?.name || '-',
          },
          showRole && {
            key: 'role',
            icon: toIconName(shift.role?.icon || modelIcons.role.icon),
            label: shift.role ? titleOf(shift.role) : '-',
          },
        ]),
      }))}
    />
  )
}
