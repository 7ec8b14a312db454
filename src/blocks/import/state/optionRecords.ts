import type { User } from '@/core/auth/user'
import type { Locale } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import { getLocationTitle, getRecordTitle } from '@/core/titles/recordTitle'
import { distinguish, listWorkerFacts } from '@/domain/labels/namesakes'
import type { ImportColumnOption } from '../importTypes'

type OptionRecord = PlatformRecord & {
  user?: Partial<User> | null
  name?: string | null
  client?: { name?: string | null } | null
  address?: { city?: string | null } | null
  date_of_birth?: string | null
}

/** What tells the records of a column of ids apart, and no more. */
const importOptionRecords = (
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

/**
 * The records of a resource to choose from. Locations are named with their client, and any that share their name
 * with something that only they have.
 */
export function listRecordOptions(
  resource: string,
  records: readonly OptionRecord[],
  locale: Locale,
): ImportColumnOption[] {
  const metas = importOptionRecords(resource, records, locale)
  const names = records.map((record) => getRecordTitle(record, locale))
  const listNamesakes = () =>
    records.map((record, index) => ({
      id: record.id,
      name: names[index],
      listFacts: () => [
        record.client?.name,
        ...listWorkerFacts(record, record.address?.city),
        record.user?.email,
      ],
    }))
  // shifts have no names of their own
  const distinctions = distinguish(resource === 'shifts' ? [] : listNamesakes())
  return records.map((record, index) => {
    const title = resource === 'locations' ? getLocationTitle(record) : (names[index] ?? '')
    const option = { value: record.id, label: title, meta: metas[index] }
    const own = distinctions.get(record.id)
    if (!own) return option
    const [first = ''] = own
    return { ...option, label: title.includes(first) ? title : `${title} (${first})`, distinctions: own }
  })
}
