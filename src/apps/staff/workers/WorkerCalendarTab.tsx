import type { Worker } from '@/domain/records/people'
import { WorkerCalendar } from '../../worker/calendar/WorkerCalendar'
import { WorkerCalendarProvider } from '../../worker/calendar/WorkerCalendarProvider'

/** The calendar as the worker sees it. */
export const WorkerCalendarTab = ({ worker }: { worker: Worker }) => (
  <WorkerCalendarProvider worker={worker}>
    <WorkerCalendar />
  </WorkerCalendarProvider>
)
