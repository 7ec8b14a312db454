import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useSyncModel } from '@/core/store/readers'
import type { RecordId } from '@/domain/records/values'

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
  return ((internal ?? isStaff) && job.internal_title) || translateValue(job.title, locale)
}
