import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { type Locale, translateValue } from '@/core/i18n/translationValue'
import { useSyncModel } from '@/core/store/readers'
import type { Job } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

type TitledJob = Pick<Job, 'title' | 'internal_title'>

/** The title by which the agency knows a job. */
export const getJobTitle = ({ title, internal_title }: TitledJob, locale: Locale): string =>
  internal_title || translateValue(title, locale)

/** Gives the title of a job as the signed-in user knows it: the internal one is for staff only. */
export function useTitleOfJob(): (job: TitledJob, internal?: boolean) => string {
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { locale } = useLocale()
  return (job, internal = isStaff) =>
    internal ? getJobTitle(job, locale) : translateValue(job.title, locale)
}

interface JobTitleInput {
  job_id: RecordId | null | undefined
  /** By default staff see a job's internal title, and others don't. */
  internal?: boolean
  /** When there is no such job. */
  fallback?: string | null
}

export function useJobDisplayTitle({ job_id, internal, fallback = null }: JobTitleInput): string | null {
  const job = useSyncModel('jobs', job_id)
  const titleOf = useTitleOfJob()
  return job ? titleOf(job, internal) : fallback
}
