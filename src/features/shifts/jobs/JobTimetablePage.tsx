import { filterFromObject } from '@/core/filter/query'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Job } from '@/domain/records/shifts'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Timetable } from '@/shell/dataviews/timetable/Timetable'

/** The shifts of a job, day by day. */
export const JobTimetablePage = ({ job }: { job: Job }) => (
  <ResourceViewProvider resource="shifts" baseFilter={filterFromObject({ job_id: job.id })}>
    <Timetable
      job={job}
      shiftsTableUri={staffRoutes.jobs.show(job.id).shifts}
      defaultSwimlaneType="Location"
    />
  </ResourceViewProvider>
)
