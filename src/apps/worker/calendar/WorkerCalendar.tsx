/*
 * Lets the user switch the calendar's view and shows the pane for it. The choice lives in the
 * query parameter `view`, not in local state, so control and pane follow the address.
 */
import { useQueryParam } from '@/core/query/useQueryParam'
import { EnumSegmentedControl } from '@/ui/inputs/choices/EnumSegmentedControl'
import { WorkerCalendarViewPane } from './WorkerCalendarViewPane'
import { WorkerCalendarView } from './workerCalendarView'

/** The calendar of the `WorkerCalendarProvider` around it, in the view that the address names. */
export function WorkerCalendar() {
  const [view, setView] = useQueryParam({ name: 'view', castAs: WorkerCalendarView })
  // Without a view in the address the month is shown, but not written there.
  const shownView = view ?? 'Month'
  return (
    <>
      <EnumSegmentedControl<WorkerCalendarView>
        enumeration={WorkerCalendarView}
        value={shownView}
        onChange={setView}
        margin={[0, 2, 2]}
      />
      <WorkerCalendarViewPane view={shownView} />
    </>
  )
}
