import { staffRoutes } from '@/core/routes/staffRoutes'
import { CancelShiftsPage } from '@/features/shifts/cancel/CancelShiftsPage'
import { ArchiveJobForm } from '@/features/shifts/jobs/ArchiveJobForm'
import { CreateJobPage } from '@/features/shifts/jobs/CreateJobPage'
import { DeleteJobForm } from '@/features/shifts/jobs/DeleteJobForm'
import { EditJobForm } from '@/features/shifts/jobs/form/EditJobForm'
import { JobDetailsTab } from '@/features/shifts/jobs/JobDetailsTab'
import { JobPageHeader } from '@/features/shifts/jobs/JobPageHeader'
import { JobShiftsPage } from '@/features/shifts/jobs/JobShiftsPage'
import { JobsIndexPage } from '@/features/shifts/jobs/JobsIndexPage'
import { JobsSubMenu } from '@/features/shifts/jobs/JobsSubMenu'
import { JobTimetablePage } from '@/features/shifts/jobs/JobTimetablePage'
import { ShiftsSubMenu } from '@/features/shifts/table/ShiftsSubMenu'
import { ShiftsTablePage } from '@/features/shifts/table/ShiftsTablePage'
import { MessagesPage } from '../account/messages/MessagesPage'
import { Redirect } from '../Redirect'
import type { AppScreens } from '../routePlan'
import { NewTabPage } from './NewTabPage'

/** A page shows up in menus and gets its route once its screen stands here. */
export const staffScreens: AppScreens = {
  pages: {
    'dashboard.new-tab': NewTabPage,
    jobs: JobsIndexPage,
    'jobs.create': CreateJobPage,
    'jobs.show': JobPageHeader,
    'jobs.show.overview': JobDetailsTab,
    'jobs.show.timetable': JobTimetablePage,
    'jobs.show.shifts': JobShiftsPage,
    'jobs.show.edit': EditJobForm,
    'jobs.show.archive': ArchiveJobForm,
    'jobs.show.delete': DeleteJobForm,
    messages: MessagesPage,
    // the section opens with its table until there is a page of open shifts
    'shifts.open-shifts': () => Redirect({ to: staffRoutes.shifts.overview }),
    'shifts.cancel': CancelShiftsPage,
    'shifts.overview': ShiftsTablePage,
  },
  subMenus: {
    jobs: JobsSubMenu,
    shifts: ShiftsSubMenu,
  },
}
