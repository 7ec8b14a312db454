/*
 * Offers three ways on from a selected event: its planning, a table with its open shifts, and a
 * new shift alert. The groups come from the calendar's context. useSelectedGroup carries the
 * selection over to the groups of this moment, and SelectionActions then works on the groups that
 * show, which it gets as the records of a DataProvider. Each action gives only an address to go
 * to.
 */
import { useShownGroups } from '@/blocks/shifts/calendar/views/useShownGroups'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Shift } from '@/domain/records/shifts'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { SelectionActions } from '@/shell/dataviews/selection/SelectionActions'
import type { SelectionAction } from '@/shell/dataviews/selection/selectionAction'
import { useCalendarEvents } from '@/ui/calendar/context'
import type { CalendarEventGroup } from '@/ui/calendar/events/calendarEvent'
import { modelIcons } from '@/ui/icons/modelIcons'
import { shiftsTableLink } from './shiftsTableLink'
import { useGroupPlanningUri } from './useGroupPlanningUri'
import { useSelectedGroup } from './useSelectedGroup'

type ShiftGroup = CalendarEventGroup<Shift>

/**
 * One fixed list, because useSelectedGroup runs its effect again for each new array.
 */
const noGroups: readonly CalendarEventGroup[] = []

/** An action runs for groups only, and each has shifts. */
const firstShiftOf = ([group]: readonly ShiftGroup[]): Shift => group!.records[0]!

/** What staff can do with the selected open shifts. */
export function StaffShiftCalendarActions() {
  const { t } = useI18n('components.calendar.staff-shift-calendar-actions')
  const { groupedEvents = noGroups } = useCalendarEvents()
  useSelectedGroup(groupedEvents)
  const getPlanningUri = useGroupPlanningUri()
  // what is selected in another week would be acted on unseen
  const shownGroups = useShownGroups()
  const actions: SelectionAction<ShiftGroup>[] = [
    {
      key: 'planning',
      icon: modelIcons.planning.icon,
      variant: 'primary',
      label: t('open-planning'),
      // Goes by the first group only, unlike the alert below, which joins the shifts of all
      // selected groups.
      uri: ([group]) => getPlanningUri(group!.records),
    },
    {
      key: 'view-shifts',
      icon: 'table-list',
      variant: 'secondary',
      label: t('view-shifts'),
      uri: (groups) => {
        // The first shift speaks for its group: with role 2 at location 3 the link is
        // /klanten/locaties/3/shifts, filtered on that role and on Open.
        const { role_id, location_id } = firstShiftOf(groups)
        const filter = { role: { id: role_id }, status: 'Open' } as const
        return shiftsTableLink({ filter, modelId: location_id, modelPage: 'Location' })
      },
    },
    {
      key: 'shift-alert',
      icon: modelIcons.shiftAlert.icon,
      variant: 'secondary',
      label: t('create-shift-alert'),
      uri: (groups) => staffRoutes.shifts.alerts.create(groups.flatMap(({ records }) => records)),
    },
  ]
  return (
    <DataProvider records={shownGroups} disableFilters disableSorting>
      <SelectionActions actions={actions} hideSelectionCount />
    </DataProvider>
  )
}
