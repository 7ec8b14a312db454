/*
 * Shows the shifts of a location in a timetable, with swimlanes by worker to begin with. The
 * provider's base filter on `location_id` limits the shifts; the timetable also gets the location
 * itself and the address of the shifts tab.
 */
import { filterFromObject } from '@/core/filter/query'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Location } from '@/domain/records/people'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Timetable } from '@/shell/dataviews/timetable/Timetable'

export const LocationTimetableTab = ({ location }: { location: Location }) => (
  <ResourceViewProvider resource="shifts" baseFilter={filterFromObject({ location_id: location.id })}>
    <Timetable
      location={location}
      shiftsTableUri={staffRoutes.clients.locations.show(location.id).shifts}
      defaultSwimlaneType="Worker"
    />
  </ResourceViewProvider>
)
