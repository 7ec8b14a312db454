import type { User } from '@/core/auth/user'
import type { Locale } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import { getRecordTitle } from '@/core/titles/recordTitle'

type OptionRecord = PlatformRecord & { user?: Partial<User> | null }

/** What tells the records of a column of ids apart, and no more. */
export const importOptionRecords = (
  resource: string,
  records: readonly OptionRecord[],
  locale: Locale,
): Record<string, unknown>[] =>
  records.map((record) => {
    const { id, user } = record
    if (resource !== 'workers') return { id, title: getRecordTitle(record, locale) }
    return {
      id,
      first_name: user?.first_name,
      prefix: user?.last_name_prefix,
      last_name: user?.last_name,
      email: user?.email,
    }
  })
