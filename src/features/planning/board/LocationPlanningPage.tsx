/*
 * Reads a location, a role and a job from the address and opens a planning board for them. The
 * location is required; a role or job may be absent, but one that is named and can't be found
 * gives a not-found page instead of a wider board. The records then go to PlanningProvider, with a
 * filter that narrows the shifts to the job.
 */
import { useFilterFromObject } from '@/core/filter/useFilterFromObject'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useSyncModel } from '@/core/store/readers'
import { MobileUnfriendlyGate } from '@/shell/dataviews/timetable/MobileUnfriendlyGate'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { PlanningBoard } from './PlanningBoard'
import { PlanningPageFrame } from './PlanningPageFrame'
import { PlanningProvider } from './PlanningProvider'

/** The planning of a location's shifts: those of one job, or those without a job. */
export function LocationPlanningPage() {
  const t = useBundleTranslator('modules.planning')
  const [locationId] = useQueryParam({ name: 'locatie', castAs: 'number' })
  const [roleId] = useQueryParam({ name: 'rol', castAs: 'number' })
  const [jobId] = useQueryParam({ name: 'vacature', castAs: 'number' })
  const location = useSyncModel('locations', locationId)
  const role = useSyncModel('roles', roleId)
  const job = useSyncModel('jobs', jobId)
  // Null is a choice of its own here: without a job the board is limited to shifts whose job_id is
  // null. The filter is made before the checks below, as hooks must run on every render.
  const shiftFilter = useFilterFromObject({ job_id: job?.id ?? null })
  if (!location) return <NotFoundPage />
  // Compares the id with undefined, so that a role nobody asked for isn't reported as missing.
  if (roleId !== undefined && !role) return <NotFoundPage message={t('role-not-found')} />
  if (jobId !== undefined && !job) return <NotFoundPage message={t('job-not-found')} />
  return (
    <PlanningProvider
      // another board, with choices of its own
      key={`${locationId} ${roleId} ${jobId}`}
      locations={[location]}
      roles={role ? [role] : undefined}
      jobs={job ? [job] : undefined}
      shiftFilter={shiftFilter}
    >
      <PlanningPageFrame>
        <MobileUnfriendlyGate>
          <PlanningBoard />
        </MobileUnfriendlyGate>
      </PlanningPageFrame>
    </PlanningProvider>
  )
}
