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

export const isVersionValidOn = (version: ValidityPeriod, date: DateValue): boolean =>
  isValidOnDay(version, toApiDate(date))

/** The first version that is valid on the date. */
export function getActiveVersion<Version extends ValidityPeriod>(
  record: { versions?: readonly Version[] | null },
  date: DateValue = new Date(),
): Version | undefined {
  const day = toApiDate(date)
  return record.versions?.find((version) => isValidOnDay(version, day))
}
