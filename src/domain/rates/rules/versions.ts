import { sortBy } from 'es-toolkit/array'
import { daysFrom } from '@/core/dates/days'
import { type DateValue, toApiDate } from '@/core/dates/parse'
import type { ApiDate } from '@/domain/records/values'
import { dayOf, isValidOnDay, type ValidityPeriod } from '@/domain/validity'

/** How long before a record has no version any more it is told, in days. */
const noticePeriod = 60

/** The first day of a period; empty when it has always held. */
export const startOf = ({ valid_from }: ValidityPeriod): ApiDate => dayOf(valid_from ?? '')

export interface EndOfVersions {
  lastDay: ApiDate
  /** What an earlier version says holds again from then on. */
  isReturn: boolean
}

/** When no version holds any more, once that is near or past; undefined while another one follows. */
function findLastDay(versions: readonly ValidityPeriod[], today: ApiDate): ApiDate | undefined {
  const ends = versions
    .filter(({ valid_from }) => !valid_from || dayOf(valid_from) <= today)
    .map(({ valid_through }) => (valid_through ? dayOf(valid_through) : undefined))
  if (!ends.length || ends.includes(undefined)) return undefined
  const end = ends.sort().at(-1) ?? today
  if (end >= daysFrom(today, noticePeriod)) return undefined
  return versions.some((version) => isValidOnDay(version, daysFrom(end, 1))) ? undefined : end
}

/** When the newest version ends with its year and an older one goes on; one for a summer is meant to end so. */
function findDayOfReturn(versions: readonly ValidityPeriod[], today: ApiDate): ApiDate | undefined {
  const begun = versions.filter((version) => startOf(version) <= today)
  const newest = sortBy(begun, [startOf]).at(-1)
  const end = dayOf(newest?.valid_through ?? '')
  const isNear = end > daysFrom(today, -noticePeriod) && end < daysFrom(today, noticePeriod)
  if (!newest || !isNear || !end.endsWith('-12-31')) return undefined
  const next = getActiveVersion({ versions }, daysFrom(end, 1))
  return next && startOf(next) < startOf(newest) ? end : undefined
}

/** The last day on which the versions say what they should. */
export function findEndOfVersions(
  versions: readonly ValidityPeriod[],
  today: ApiDate,
): EndOfVersions | undefined {
  const lastDay = findLastDay(versions, today)
  if (lastDay) return { lastDay, isReturn: false }
  const dayOfReturn = findDayOfReturn(versions, today)
  return dayOfReturn ? { lastDay: dayOfReturn, isReturn: true } : undefined
}

/** The first day on which a record has a version; empty when it always had one. */
export const getFirstDay = ({ versions }: { versions?: readonly ValidityPeriod[] | null }): string =>
  (versions ?? []).map(startOf).sort()[0] ?? ''

/** The first version that is valid on the date. */
export function getActiveVersion<Version extends ValidityPeriod>(
  record: { versions?: readonly Version[] | null },
  date: DateValue = new Date(),
): Version | undefined {
  const day = toApiDate(date)
  return record.versions?.find((version) => isValidOnDay(version, day))
}
