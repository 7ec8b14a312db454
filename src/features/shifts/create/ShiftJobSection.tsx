import { useEffect, useMemo } from 'react'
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

  const isOffered = { New: !disableCreateJob, Existing: jobs.length > 0, None: true }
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

/** A job goes when it doesn't fit the place and role any more; without any that does, so does the link. */
function useFittingJob(name: string, { location_id, role_id, job_id, link_to_job }: JobLink, jobs: Job[]) {
  const { setValue } = useEnclosingForm('ShiftJobSection')
  const isSettled = Boolean(location_id && role_id)
  const isMisfit = isSettled && Boolean(job_id) && !jobs.some(({ id }) => id === job_id)
  const isLoose = isSettled && link_to_job === 'Existing' && !jobs.length
  useEffect(() => {
    if (isMisfit) setValue(`${name}.job_id`, null)
    if (isLoose) setValue(`${name}.link_to_job`, 'None')
  }, [isMisfit, isLoose, name, setValue])
}
