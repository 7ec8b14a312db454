import { daysFrom } from '@/core/dates/days'
import { type DateValue, toApiDate } from '@/core/dates/parse'
import type { ApiDate } from '@/domain/records/values'

export interface ValidityPeriod {
  valid_from?: ApiDate | null
  /** This day included. */
  valid_through?: ApiDate | null
}

const dayOf = (date: string): ApiDate => date.slice(0, 10)

/** A period ends on its first day at the earliest; either date may be open. */
export const endsAfterStart = ({ valid_from, valid_through }: ValidityPeriod): boolean =>
  !valid_from || !valid_through || dayOf(valid_through) >= dayOf(valid_from)

export const isValidOnDay = ({ valid_from, valid_through }: ValidityPeriod, day: ApiDate): boolean =>
  !(valid_from && day < dayOf(valid_from)) && !(valid_through && day > dayOf(valid_through))

/** Whether a period holds on all days of another. */
export const coversPeriod = (period: ValidityPeriod, other: ValidityPeriod): boolean =>
  dayOf(period.valid_from || '') <= dayOf(other.valid_from || '') &&
  dayOf(period.valid_through || '~') >= dayOf(other.valid_through || '~')

export const isVersionValidOn = (version: ValidityPeriod, date: DateValue): boolean =>
  isValidOnDay(version, toApiDate(date))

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
