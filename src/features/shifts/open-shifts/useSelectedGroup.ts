import { intersection, maxBy, union } from 'es-toolkit'
import { useLayoutEffect } from 'react'
import type { CalendarEventGroup } from '@/ui/calendar/events/calendarEvent'
import { useSelectionContext } from '@/ui/selection/context'
import type { SelectionKey } from '@/ui/selection/selectionRules'

const readShiftIds = (key: SelectionKey) => String(key).split('+')

/**
 * The key of a group names its shifts: when one of them is booked, or another comes in, it is a new key. Of a
 * group that was split, the part that has most in common with it goes on.
 */
function findKeyNow(key: SelectionKey, groups: readonly CalendarEventGroup[]): SelectionKey {
  if (groups.some(({ id }) => id === key)) return key
  const before = readShiftIds(key)
  const readLikeness = ({ id }: CalendarEventGroup) =>
    intersection(readShiftIds(id), before).length / union(readShiftIds(id), before).length
  const nearest = maxBy(groups, readLikeness)
  return nearest && readLikeness(nearest) ? nearest.id : key
}

/** Keeps the selected group selected while colleagues book its shifts. */
export function useSelectedGroup(groups: readonly CalendarEventGroup[]): void {
  const correctKeys = useSelectionContext()?.correctKeys
  // before the selection loses what is there no longer
  useLayoutEffect(() => {
    correctKeys?.((keys) => keys.map((key) => findKeyNow(key, groups)))
  }, [correctKeys, groups])
}
