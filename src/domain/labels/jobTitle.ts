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

interface JobTitleInput {
  job_id: RecordId | null | undefined
  /** By default staff see a job's internal title, and others don't. */
  internal?: boolean
  /** When there is no such job. */
  fallback?: string | null
}

export function useJobDisplayTitle({ job_id, internal, fallback = null }: JobTitleInput): string | null {
  const job = useSyncModel('jobs', job_id)
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { locale } = useLocale()
  if (!job) return fallback
  return (internal ?? isStaff) ? getJobTitle(job, locale) : translateValue(job.title, locale)
}
