/*
 * Shows a job twice as a worker meets it: as an item in the find-work list and as the opened
 * details. Both draw on one shift group derived from the job. The component is memoized, so
 * callers should pass the same job object until something in it changes, or the group is built
 * anew on each render.
 */
import { memo } from 'react'
import { FindWorkGroupDetails } from '@/blocks/find-work/FindWorkGroupDetails'
import { FindWorkListItem } from '@/blocks/find-work/FindWorkListItem'
import { toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import type { Job } from '@/domain/records/shifts'
import { isVisibleToWorkers } from '@/domain/shifts/alertableShifts'
import { CardList } from '@/shell/dataviews/list/CardList'
import { FormPreview } from '@/ui/forms/FormPreview'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { usePreviewGroup } from './usePreviewGroup'

/**
 * A field counts as different only if the job has a value for it. A job with role 3 and a visible
 * open shift with role 2 gives the warning; a job without a role does not, since it contradicts
 * nothing.
 */
const settledByJob = ['client_id', 'location_id', 'role_id'] as const

/** Whether workers find shifts of the job at the place or with the role that it had before. */
const hasOtherShifts = (job: Job) =>
  job.open_shifts?.some(
    (shift) =>
      isVisibleToWorkers(shift, toApiDate('Today')) &&
      settledByJob.some((field) => job[field] && job[field] !== shift[field]),
  )

/** How the worker of the find-work context sees a job. */
export const JobPreview = memo(function JobPreview({ job }: { job: Job }) {
  const { t } = useI18n('modules.jobs.preview')
  // The group is built even for a job that can't have shifts, because the hook must run before the
  // early return.
  const group = usePreviewGroup(job)
  if (!job.can_have_shifts) return <NoContent message={t('no-shifts')} />
  return (
    <Flex vertical gap={2}>
      <Callout icon="info" message={t('intro')} />
      {hasOtherShifts(job) && (
        <Callout variant="warning" icon="exclamation-triangle" message={t('other-shifts')} />
      )}
      <FormPreview title={t('find-work')}>
        <CardList margin={0}>
          <FindWorkListItem group={group} />
        </CardList>
      </FormPreview>
      <FormPreview title={t('details')}>
        <FindWorkGroupDetails shiftGroup={group} />
      </FormPreview>
    </Flex>
  )
})
