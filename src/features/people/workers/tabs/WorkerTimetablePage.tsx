/*
 * Shows one worker's shifts as a timetable, with a swimlane per location by default. The
 * provider's base filter limits the shifts to this worker, and the timetable gets a link to the
 * table of the same shifts.
 */
import { filterFromObject } from '@/core/filter/query'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Worker } from '@/domain/records/people'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Timetable } from '@/shell/dataviews/timetable/Timetable'

export const WorkerTimetablePage = ({ worker }: { worker: Worker }) => (
  <ResourceViewProvider resource="shifts" baseFilter={filterFromObject({ worker_id: worker.id })}>
    <Timetable
      worker={worker}
      shiftsTableUri={staffRoutes.workers.show(worker.id).shifts}
      defaultSwimlaneType="Location"
    />
  </ResourceViewProvider>
)
