/*
 * Lays out the job section: the index, a page to create a job, and the pages of one job. The
 * record is named once, in the syncModel of 'show', and the sub pages for shifts and editing build
 * on that.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { modelIcons } from '@/ui/icons/modelIcons'
import { idParameter } from '../../routeParameters'
import type { PlannedPage } from '../../routePlan'

const { jobs } = staffRoutes
/**
 * Leaves the id open as a parameter, so `job.$` and the sub paths below it fit any job.
 */
const job = jobs.show(idParameter())

/**
 * 'show' is hidden from the menu because its path needs an id, whereas 'create' can be linked to
 * directly.
 */
export const jobsRouteGroup: PlannedPage = {
  key: 'jobs',
  path: jobs.index,
  icon: modelIcons.job.icon,
  sub: [
    {
      category: 'actions',
      pages: [
        { key: 'create', path: jobs.create(), icon: 'message-plus' },
        {
          key: 'show',
          path: job.$,
          icon: 'message-dots',
          hideFromMenu: true,
          rendersSubPages: true,
          syncModel: { resource: 'jobs', as: 'job' },
          sub: [
            {
              pages: [{ key: 'overview', path: job.overview, icon: 'clipboard', hideSubPageTitle: true }],
            },
            {
              category: 'shifts',
              pages: [
                { key: 'timetable', path: job.timetable, icon: modelIcons.timetable.icon },
                { key: 'shifts', path: job.shifts, icon: modelIcons.shiftsTable.icon },
              ],
            },
            {
              category: 'edit',
              pages: [
                { key: 'edit', path: job.edit, icon: 'edit', scroll: true },
                { key: 'archive', path: job.archive, icon: 'archive', scroll: true },
                { key: 'delete', path: job.delete, icon: 'trash', scroll: true },
              ],
            },
          ],
        },
      ],
    },
  ],
}
