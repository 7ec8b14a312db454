import { useEffect, useMemo, useRef } from 'react'
import { type LinkedShift, selectPossibleJobs } from '@/blocks/shifts/selection/jobLinks'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { LinkToJob } from '@/domain/enums/shifts'
import type { Job } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { useFormValuesByName } from '../form/useFormValuesByName'
import { JobFormFields } from '../jobs/form/JobFormFields'

interface ShiftJobSectionProps {
  /** Where the form holds the place, the role and the link. */
  name?: string
  disableCreateJob?: boolean
  /** One of the shifts as it exists: these can keep their job. */
  stored?: LinkedShift
}

interface JobLink {
  location_id?: RecordId | null
  role_id?: RecordId | null
  link_to_job?: LinkToJob
  job_id?: RecordId | null
}

const linkFields = ['location_id', 'role_id', 'link_to_job', 'job_id'] as const

const noJobs: Job[] = []

/** The jobs that shifts of the chosen role at the chosen location can belong to. */
function useEligibleJobs({ location_id, role_id }: JobLink, stored: LinkedShift | undefined): Job[] {
  const jobs = useSyncResource('jobs')
  const clientId = useSyncModel('locations', location_id)?.client_id
  return useMemo(
    () =>
      location_id && role_id && clientId
        ? selectPossibleJobs(jobs, [{ location_id, role_id, client_id: clientId }], stored)
        : noJobs,
    [jobs, location_id, role_id, clientId, stored],
  )
}

/** Whether shifts belong to a job: one that exists, or one that is made with them. */
export function ShiftJobSection({
  name = 'shift_attributes',
  disableCreateJob,
  stored,
}: ShiftJobSectionProps) {
  const { t } = useI18n('modules.create-shifts.job')
  const getLabel = useEnumLabel(LinkToJob)
  const link = useFormValuesByName<JobLink>(linkFields.map((field) => `${name}.${field}`))
  const jobs = useEligibleJobs(link, stored)
  useFittingJob(name, link, jobs)
  if (!link.location_id || !link.role_id) return null

  // the chosen job stays when a colleague puts it away, and its field asks for another one
  const isOffered = { New: !disableCreateJob, Existing: jobs.length > 0 || Boolean(link.job_id), None: true }
  const options = LinkToJob.keys
    .filter((key) => isOffered[key])
    .map((key) => ({
      ...LinkToJob.enum[key],
      value: key,
      title: getLabel(key),
      body: t(`link-to-job.${key}`),
    }))
  return (
    <>
      <FormSection title={t('title')} icon="message-dots" name={name}>
        <FormField name="link_to_job" label={t('title')} hideLabel>
          <RadioCardSelect options={options} />
        </FormField>
        {link.link_to_job === 'Existing' && (
          <FormField name="job_id">
            <ResourceSelect resource="jobs" ids={jobs.map(({ id }) => id)} />
          </FormField>
        )}
      </FormSection>
      {link.link_to_job === 'New' && <JobFormFields name="job_attributes" withinShiftCreation />}
    </>
  )
}

/**
 * A job goes when it doesn't fit the place and role any more; without any that does, so does the link. Both return
 * with the earlier place and role, unless something else was chosen meanwhile.
 */
function useFittingJob(name: string, { location_id, role_id, job_id, link_to_job }: JobLink, jobs: Job[]) {
  const { setValue } = useEnclosingForm('ShiftJobSection')
  /** With the link that was left. */
  const dropped = useRef<{ id: RecordId; link: LinkToJob }>(undefined)
  /** The choice that fitted last, with its place and role. */
  const fitting = useRef<string>(undefined)
  const isSettled = Boolean(location_id && role_id)
  useEffect(() => {
    if (!isSettled) return
    const fits = (id: RecordId) => jobs.some((job) => job.id === id)
    const isLinked = link_to_job === 'Existing'
    const choice = [job_id, location_id, role_id].join('/')
    if (job_id && fits(job_id)) fitting.current = choice
    else if (job_id && isLinked && fitting.current === choice) return
    const earlier = dropped.current
    if (job_id && !fits(job_id)) {
      dropped.current = isLinked ? { id: job_id, link: jobs.length ? 'Existing' : 'None' } : undefined
      setValue(`${name}.job_id`, null)
    } else if (!job_id && earlier && link_to_job === earlier.link && fits(earlier.id)) {
      dropped.current = undefined
      setValue(`${name}.job_id`, earlier.id)
      setValue(`${name}.link_to_job`, 'Existing')
    }
    if (isLinked && !jobs.length) setValue(`${name}.link_to_job`, 'None')
  }, [isSettled, location_id, role_id, job_id, link_to_job, jobs, name, setValue])
}
