import type { Duration } from '@/core/dates/calendar'

type DurationUnit = 'years' | 'months' | 'weeks' | 'days' | 'hours' | 'minutes' | 'seconds'

/** "P1Y6M", "P4W", "PT36H" and so on. */
const durationForm =
  /^P(?!$)(?:(\d+)Y)?(?:(\d+)M)?(?:(\d+)W)?(?:(\d+)D)?(?:T(?=\d)(?:(\d+)H)?(?:(\d+)M)?(?:(\d+)S)?)?$/

/** Reads an ISO 8601 duration in whole numbers; null when it is none. */
export function parseDuration(text: string): Record<DurationUnit, number> | null {
  const [, ...parts] = durationForm.exec(text) ?? []
  if (!parts.length) return null
  const [years = 0, months = 0, weeks = 0, days = 0, hours = 0, minutes = 0, seconds = 0] = parts.map(
    (part) => Number(part ?? 0),
  )
  return { years, months, weeks, days, hours, minutes, seconds }
}

const dateLetters = { years: 'Y', months: 'M', weeks: 'W', days: 'D' } as const
const timeLetters = { hours: 'H', minutes: 'M', seconds: 'S' } as const

const writeParts = (duration: Duration, letters: { [unit in DurationUnit]?: string }) =>
  Object.entries(letters)
    .map(([unit, letter]) => [duration[unit as DurationUnit], letter])
    .filter(([count]) => count)
    .flat()
    .join('')

/** Writes an ISO 8601 duration, an empty text for none at all; null for parts that can't be written. */
export function writeDuration(duration: Duration): string | null {
  if (Object.values(duration).some((count) => !Number.isInteger(count) || count < 0)) return null
  const time = writeParts(duration, timeLetters)
  const text = `${writeParts(duration, dateLetters)}${time && `T${time}`}`
  return text && `P${text}`
}
