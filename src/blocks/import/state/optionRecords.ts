import { countBy } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import { dateFormats, formatDate } from '@/core/dates/format'
import type { Locale } from '@/core/i18n/translationValue'
import type { PlatformRecord } from '@/core/store/record'
import { getLocationTitle, getRecordTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import type { ImportColumnOption } from '../importTypes'

type OptionRecord = PlatformRecord & {
  user?: Partial<User> | null
  name?: string | null
  client?: { name?: string | null } | null
  address?: { city?: string | null } | null
  date_of_birth?: string | null
}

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

/** What may tell a record from others of its name, the best first. */
const listFacts = ({ id, user, client, address, date_of_birth: birth }: OptionRecord, locale: Locale) =>
  compact([
    client?.name,
    address?.city,
    birth && formatDate(birth, locale, dateFormats.short),
    user?.email,
    `#${id}`,
  ])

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
  const options = records.map((record, index) => {
    const name = getRecordTitle(record, locale)
    const label = resource === 'locations' ? getLocationTitle(record) : name
    return { record, name, option: { value: record.id, label, meta: metas[index] } }
  })
  // shifts have no names of their own
  const counts = countBy(resource === 'shifts' ? [] : options, ({ name }) => name)
  const namesakes = options
    .filter(({ name }) => (counts[name] ?? 0) > 1)
    .map((each) => ({ ...each, facts: listFacts(each.record, locale) }))
  const factCounts = countBy(
    namesakes.flatMap(({ name, facts }) => facts.map((fact) => `${name}\n${fact}`)),
    (key) => key,
  )
  const distinguished = new Map(
    namesakes.map(({ name, option, facts }) => {
      const distinctions = facts.filter((fact) => factCounts[`${name}\n${fact}`] === 1)
      const [first = ''] = distinctions
      const label = option.label.includes(first) ? option.label : `${option.label} (${first})`
      return [option.value, { ...option, label, distinctions }]
    }),
  )
  return options.map(({ option }) => distinguished.get(option.value) ?? option)
}
