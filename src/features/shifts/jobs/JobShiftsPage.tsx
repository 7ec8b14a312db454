/*
 * Shows the table of a job's shifts, or an explanation when the job can't have them.
 */
import { ShiftTable } from '@/blocks/shifts/table/ShiftTable'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Job } from '@/domain/records/shifts'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { Callout } from '@/ui/primitives/notices/Callout'

/** The shifts of a job, for one that can have them. */
export function JobShiftsPage({ job }: { job: Job }) {
  const t = useBundleTranslator('modules.jobs.shifts.cant-have-shifts')
  // Returning here keeps the filter provider and the table from being mounted for a job that has
  // nothing to list.
  if (!job.can_have_shifts) {
    return <Callout icon="info-circle" title={t('title')} message={t('message')} margin={2} />
  }
  return (
    <FilterProvider type="Shift">
      <ShiftTable contextModel={job} context="Job" />
    </FilterProvider>
  )
}
