import { clientRoutes } from '@/core/routes/clientRoutes'
import { ViewsOfPage } from '@/features/shifts/table/ShiftsSubMenu'

/** The pages with the client's shifts, each with its saved views. */
export const CalendarSubMenu = () => (
  <>
    <ViewsOfPage type="Timetable" path={clientRoutes.calendar.timetable} />
    <ViewsOfPage type="Shift" path={clientRoutes.calendar.shifts} />
  </>
)
