/*
 * Shows a client's shifts as a timetable, with lanes by location as the default. The base filter
 * of the provider holds the shifts to this client, and the timetable gets the client itself too.
 */
import { filterFromObject } from '@/core/filter/query'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Client } from '@/domain/records/people'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Timetable } from '@/shell/dataviews/timetable/Timetable'

export const ClientTimetableTab = ({ client }: { client: Client }) => (
  <ResourceViewProvider resource="shifts" baseFilter={filterFromObject({ client_id: client.id })}>
    <Timetable
      client={client}
      shiftsTableUri={staffRoutes.clients.show(client.id).shifts}
      defaultSwimlaneType="Location"
    />
  </ResourceViewProvider>
)
