import { orderBy, sortBy } from 'es-toolkit'
import { daysFrom } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { compact } from '@/core/util/lists'
import { startOf } from '@/domain/rates/rules/versions'
import type { SalaryHouseVersion } from '@/domain/records/rates'
import type { ApiDate } from '@/domain/records/values'
import { coversPeriod, isValidOnDay, type ValidityPeriod } from '@/domain/validity'

/** After every date. */
const always = '~'

/** The positions of versions as their tabs stand: the newest first, after those without dates. */
export const orderVersions = (versions: readonly ValidityPeriod[]): number[] =>
  orderBy(
    versions
      .map(({ valid_from, valid_through }, position) => ({
        position,
        start: valid_from || valid_through || always,
      }))
      .reverse(),
    ['start'],
    ['desc'],
  ).map(({ position }) => position)

/** The position of the version that counts on a day: of those that are valid, the first in the list. */
export function findVersionOfDay(versions: readonly ValidityPeriod[], day: ApiDate): number | undefined {
  const position = versions.findIndex((version) => isValidOnDay(version, day))
  return position < 0 ? undefined : position
}

const findLatest = (days: readonly (ApiDate | null | undefined)[]): ApiDate =>
  compact(days).sort().at(-1) ?? ''

/** The last day before a new version: one that has started for good goes on until New Year at least. */
function findLastDay(versions: readonly ValidityPeriod[], today: ApiDate): ApiDate {
  const end = findLatest(versions.map(({ valid_through }) => valid_through))
  const start = findLatest(
    versions.map(({ valid_from, valid_through }) => (valid_through ? null : valid_from)),
  )
  return end > start ? end : `${findLatest([today, start]).slice(0, 4)}-12-31`
}

/**
 * What follows the last version, with the surcharges of the first tab. It ends with the year, unless an earlier
 * version would hold again after it.
 */
export function createNextVersion(
  versions: readonly SalaryHouseVersion[],
  today: ApiDate = toApiDate(new Date()),
): SalaryHouseVersion {
  const base = versions[orderVersions(versions)[0] ?? 0]
  const validFrom = daysFrom(findLastDay(versions, today), 1)
  const lastDay = `${validFrom.slice(0, 4)}-12-31`
  const goesOn = versions.some((version) => isValidOnDay(version, daysFrom(lastDay, 1)))
  return {
    ...base,
    breaktime_algorithm: base?.breaktime_algorithm ?? 'LowestRate',
    rates: [],
    surcharges: structuredClone(base?.surcharges ?? []),
    valid_from: validFrom,
    valid_through: goesOn ? null : lastDay,
  }
}

/** Whether work may have been paid by a version. */
export const hasBegun = ({ valid_from }: ValidityPeriod, today: ApiDate): boolean =>
  !valid_from || valid_from <= today

/** Whether some days before the limit had a version, and have none any more. */
export function losesDaysBefore(
  limit: ApiDate,
  versions: readonly ValidityPeriod[],
  left: readonly ValidityPeriod[],
): boolean {
  // such days begin with a version that was there, or after one that is left
  const firstDays = [
    ...versions.map(startOf),
    ...left.flatMap(({ valid_through }) => (valid_through ? daysFrom(valid_through, 1) : [])),
  ]
  const isHeld = (periods: readonly ValidityPeriod[], day: ApiDate) =>
    periods.some((period) => isValidOnDay(period, day))
  return firstDays.some((day) => day < limit && isHeld(versions, day) && !isHeld(left, day))
}

/** The day to come on which a later version takes over. */
export function findNextStart(
  versions: readonly ValidityPeriod[],
  version: ValidityPeriod,
  today: ApiDate,
): ApiDate | undefined {
  const starts = versions.map(startOf).filter((start) => start > startOf(version))
  const next = starts.sort()[0]
  return next && next > today ? next : undefined
}

/** The day from which a version that has begun can still change without changing earlier work. */
export function findDayOfChange(
  versions: readonly ValidityPeriod[],
  version: ValidityPeriod,
  today: ApiDate,
): ApiDate | undefined {
  const tomorrow = daysFrom(today, 1)
  const isOver = version.valid_through && version.valid_through < tomorrow
  return isOver || findNextStart(versions, version, today) === tomorrow ? undefined : tomorrow
}

/** Where a new version comes in the list: the first one that is valid counts, so before any that never ends. */
export function findPlaceOfVersion(
  versions: readonly ValidityPeriod[],
  { valid_from }: ValidityPeriod,
): number {
  const place = versions.findIndex((version) => valid_from && isValidOnDay(version, valid_from))
  return place < 0 ? versions.length : place
}

/** The place of an earlier version that still counts when the given one begins, as it stands before it in the list. */
function findHidingVersion(versions: readonly ValidityPeriod[], version: ValidityPeriod): number {
  const start = startOf(version)
  return versions
    .slice(0, versions.indexOf(version))
    .findIndex((one) => startOf(one) < start && isValidOnDay(one, start))
}

/**
 * Each version counts from its first day on, until a later one begins, also when it was moved into the midst of an
 * earlier one. Those that never counted on their first day stay behind: what is paid changes by intent only.
 */
export function placeMovedVersions(
  versions: readonly SalaryHouseVersion[],
  stored: readonly ValidityPeriod[],
): SalaryHouseVersion[] {
  const hiddenStarts = stored.filter((one) => findHidingVersion(stored, one) >= 0).map(startOf)
  const placed = [...versions]
  for (const version of sortBy(versions, [startOf])) {
    const place = findHidingVersion(placed, version)
    if (place < 0 || hiddenStarts.includes(startOf(version))) continue
    placed.splice(placed.indexOf(version), 1)
    placed.splice(place, 0, version)
  }
  return placed
}

/** A version that never counts: on all its days one before it in the list does. */
export function findHiddenVersion(
  versions: readonly ValidityPeriod[],
  stored: readonly ValidityPeriod[],
): ValidityPeriod | undefined {
  const placed = placeMovedVersions(versions, stored)
  return placed.find((version, place) => placed.slice(0, place).some((one) => coversPeriod(one, version)))
}

const haveSameDates = (one: ValidityPeriod, other: ValidityPeriod): boolean =>
  (one.valid_from ?? null) === (other.valid_from ?? null) &&
  (one.valid_through ?? null) === (other.valid_through ?? null)

/** What a tab was before it was changed. With other dates it is the version of today that no tab shows any more. */
export const findStoredVersion = (
  stored: readonly SalaryHouseVersion[],
  tabs: readonly ValidityPeriod[],
  position: number,
  today: ApiDate,
): SalaryHouseVersion | undefined =>
  stored.find((version) => haveSameDates(version, tabs[position] ?? {})) ??
  stored.find((version) => isValidOnDay(version, today) && !tabs.some((tab) => haveSameDates(version, tab)))
