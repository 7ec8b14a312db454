import { staffRoutes } from '@/core/routes/staffRoutes'
import { JobsSubMenu } from '@/features/shifts/jobs/JobsSubMenu'
import { ShiftsSubMenu } from '@/features/shifts/table/ShiftsSubMenu'
import { sendsOnTo } from '../Redirect'
import { type AppScreens, onDemand } from '../routePlan'

/** A page shows up in menus and gets its route once its screen stands here. */
export const staffScreens: AppScreens = {
  pages: {
    'dashboard.new-tab': onDemand(() => import('./NewTabPage'), 'NewTabPage'),
    jobs: onDemand(() => import('@/features/shifts/jobs/JobsIndexPage'), 'JobsIndexPage'),
    'jobs.create': onDemand(() => import('@/features/shifts/jobs/CreateJobPage'), 'CreateJobPage'),
    'jobs.show': onDemand(() => import('@/features/shifts/jobs/JobPage'), 'JobPage'),
    'jobs.show.overview': onDemand(() => import('@/features/shifts/jobs/JobDetailsPage'), 'JobDetailsPage'),
    'jobs.show.timetable': onDemand(
      () => import('@/features/shifts/jobs/JobTimetablePage'),
      'JobTimetablePage',
    ),
    'jobs.show.shifts': onDemand(() => import('@/features/shifts/jobs/JobShiftsPage'), 'JobShiftsPage'),
    'jobs.show.edit': onDemand(() => import('@/features/shifts/jobs/EditJobPage'), 'EditJobPage'),
    'jobs.show.archive': onDemand(() => import('@/features/shifts/jobs/ArchiveJobPage'), 'ArchiveJobPage'),
    'jobs.show.delete': onDemand(() => import('@/features/shifts/jobs/DeleteJobPage'), 'DeleteJobPage'),
    messages: onDemand(() => import('../account/messages/MessagesPage'), 'MessagesPage'),
    // the section opens with its table until there is a page of open shifts
    'shifts.open-shifts': sendsOnTo(staffRoutes.shifts.overview),
    'shifts.booking-confirmation': onDemand(
      () => import('@/features/shifts/BookingConfirmationPage'),
      'BookingConfirmationPage',
    ),
    'shifts.cancel': onDemand(() => import('@/features/shifts/cancel/CancelShiftsPage'), 'CancelShiftsPage'),
    'shifts.overview': onDemand(() => import('@/features/shifts/table/ShiftsTablePage'), 'ShiftsTablePage'),
    'shifts.timetable': onDemand(
      () => import('@/features/shifts/ShiftsTimetablePage'),
      'ShiftsTimetablePage',
    ),
  },
  subMenus: { jobs: JobsSubMenu, shifts: ShiftsSubMenu },
}
