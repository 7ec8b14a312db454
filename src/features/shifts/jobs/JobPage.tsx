/*
 * Frames the sub-pages of a job with its icon, badges, actions and notes, and builds the address
 * for adding shifts to it. That address carries the job's place, role and id as query values; for
 * client 3 and location 7 it names only the location, and without a location it names client 3.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import type { Job } from '@/domain/records/shifts'
import { NotesSidebar } from '@/shell/notes/NotesSidebar'
import { SubNavigationLayout } from '@/shell/subnav/SubNavigationLayout'
import { modelIcons } from '@/ui/icons/modelIcons'

/** The page of a job, around its sub-pages. */
export function JobPage({ job }: { job: Job }) {
  const { t, word } = useI18n('modules.jobs.details')
  // One flag steers both lists: an archived job gains the badge and loses the action to add
  // shifts.
  const isArchived = Boolean(job.archived_at)
  return (
    <SubNavigationLayout
      icon={modelIcons.job.icon}
      badges={compact([
        isArchived && { key: 'archived', icon: 'archive', color: 'muted', label: word('archived') },
      ])}
      actions={compact([
        job.can_have_shifts &&
          !isArchived && {
            key: 'add-shifts',
            icon: 'calendar-plus',
            label: t('add-shifts'),
            uri: getAddShiftsPath(job),
          },
      ])}
      sidebar={<NotesSidebar model={job} />}
    />
  )
}

/** Where shifts are created for a job; a location settles the client. */
export const getAddShiftsPath = ({ id, location_id, client_id, role_id }: Job): string =>
  staffRoutes.shifts.create({
    locatie: location_id,
    klant: location_id ? null : client_id,
    rol: role_id,
    vacature: id,
  })
