/*
 * Shows a job's title with an icon, from a given record or one found by id, and links it when
 * useLabelTarget gives a page.
 */
import { useSyncModel } from '@/core/store/readers'
import type { Job } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { useTitleOfJob } from './jobTitle'
import { LabelLink } from './LabelLink'
import { useLabelTarget } from './recordPage'

interface JobLabelProps {
  job?: Pick<Job, 'id' | 'title' | 'internal_title'> | null
  /** Of a job in the store, when there is no record at hand. */
  id?: RecordId | null
  link?: boolean
}

export function JobLabel({ job, id, link }: JobLabelProps) {
  const stored = useSyncModel(job ? null : 'jobs', id)
  const shown = job ?? stored
  const page = useLabelTarget('jobs', shown, { link })
  const titleOf = useTitleOfJob()
  // A missing job and a job with an empty title both end up as '-', so the icon stays in place
  // either way.
  const title = (shown && titleOf(shown)) || '-'
  return (
    <LabelLink to={page}>
      <IconLabel {...modelIcons.job} wrapped label={title} />
    </LabelLink>
  )
}
