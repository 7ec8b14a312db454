import { useLayoutEffect } from 'react'
import type { CalendarEventGroup } from '@/ui/calendar/events/calendarEvent'
import { useSelectionContext } from '@/ui/selection/context'
import type { SelectionKey } from '@/ui/selection/selectionRules'

/** The key of a group names its shifts: when one of them is booked, or another comes in, it is a new key. */
function findKeyNow(key: SelectionKey, groups: readonly CalendarEventGroup[]): SelectionKey {
  if (groups.some(({ id }) => id === key)) return key
  const groupOf = (shiftId: string) => groups.find(({ id }) => id.split('+').includes(shiftId))
  const shiftId = String(key).split('+').find(groupOf)
  return (shiftId && groupOf(shiftId)?.id) || key
}

/** Keeps the selected group selected while colleagues book its shifts. */
export function useSelectedGroup(groups: readonly CalendarEventGroup[]): void {
  const correctKeys = useSelectionContext()?.correctKeys
  // before the selection loses what is there no longer
  useLayoutEffect(() => {
    correctKeys?.((keys) => keys.map((key) => findKeyNow(key, groups)))
  }, [correctKeys, groups])
}
