// Days as the texts "yyyy-MM-dd" that records hold: no clock, so none that changes.

const dayLength = 86_400_000

const toNumber = (date: string) => Date.parse(`${date.slice(0, 10)}T00:00:00Z`) / dayLength

/** The day that is so many days on, or back; "INVALID" when there is no date. */
export function daysFrom(date: string, days: number): string {
  const moved = (toNumber(date) + days) * dayLength
  return Number.isNaN(moved) ? 'INVALID' : new Date(moved).toISOString().slice(0, 10)
}

/** From the first to the last day; 0 for the same. */
export const daysBetween = (first: string, last: string): number => toNumber(last) - toNumber(first)

/** Every day from the first through the last; none when that lies before it. */
export const listDays = (first: string, last: string): string[] =>
  Array.from({ length: Math.max(0, daysBetween(first, last) + 1) }, (_, index) => daysFrom(first, index))
