import { daysFrom } from '@/core/dates/days'
import { type DateValue, toApiDate } from '@/core/dates/parse'
import type { ApiDate } from '@/domain/records/values'
import { dayOf, isValidOnDay, type ValidityPeriod } from '@/domain/validity'

/** How long before a record has no version any more it is told, in days. */
const noticePeriod = 60

/** The last day with a version, once it is near or past; undefined while another version follows. */
export function findEndOfVersions(versions: readonly ValidityPeriod[], today: ApiDate): ApiDate | undefined {
  const ends = versions
    .filter(({ valid_from }) => !valid_from || dayOf(valid_from) <= today)
    .map(({ valid_through }) => (valid_through ? dayOf(valid_through) : undefined))
  if (!ends.length || ends.includes(undefined)) return undefined
  const end = ends.sort().at(-1) ?? today
  if (end >= daysFrom(today, noticePeriod)) return undefined
  return versions.some((version) => isValidOnDay(version, daysFrom(end, 1))) ? undefined : end
}

/** The first version that is valid on the date. */
export function getActiveVersion<Version extends ValidityPeriod>(
  record: { versions?: readonly Version[] | null },
  date: DateValue = new Date(),
): Version | undefined {
  const day = toApiDate(date)
  return record.versions?.find((version) => isValidOnDay(version, day))
}
