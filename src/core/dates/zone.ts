const hour = 3_600_000
const day = 24 * hour

const offsetFormat = new Intl.DateTimeFormat('en-US', {
  timeZone: 'Europe/Amsterdam',
  timeZoneName: 'longOffset',
})

/** Asking the platform is slow, so the answers are kept: per UTC day, and per hour on days with a change. */
const dayOffsets = new Map<number, number>()
const hourOffsets = new Map<number, number>()
const changing = Number.NaN

function readOffset(instant: number): number {
  const [, sign, hours = 0, minutes = 0, seconds = 0] =
    /GMT([+-])(\d+):(\d+):?(\d+)?/.exec(offsetFormat.format(instant)) ?? []
  const size = (Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds)) * 1000
  return sign === '-' ? -size : size
}

function remember(offsets: Map<number, number>, key: number, read: () => number): number {
  const known = offsets.get(key)
  if (known !== undefined) return known
  const offset = read()
  offsets.set(key, offset)
  return offset
}

function readDayOffset(dayNumber: number): number {
  const first = readOffset(dayNumber * day)
  return first === readOffset((dayNumber + 1) * day - 1000) ? first : changing
}

/** Milliseconds that the clock in Amsterdam is ahead of UTC at an instant. */
export function amsterdamOffset(instant: number): number {
  if (Number.isNaN(instant)) return Number.NaN
  const dayNumber = Math.floor(instant / day)
  const offset = remember(dayOffsets, dayNumber, () => readDayOffset(dayNumber))
  if (!Number.isNaN(offset)) return offset
  const hourNumber = Math.floor(instant / hour)
  return remember(hourOffsets, hourNumber, () => readOffset(hourNumber * hour))
}

/** The date and time on a clock in Amsterdam: read and change it with the UTC methods only. */
export const toWallClock = (instant: number): Date => new Date(instant + amsterdamOffset(instant))

/**
 * The instant at which the clock in Amsterdam shows a time, given as if that time were UTC.
 * A time that summer time skips moves an hour on; of a time that comes twice it is the first.
 */
export function fromWallClock(wallClock: number): number {
  const earlier = wallClock - amsterdamOffset(wallClock - day)
  const later = wallClock - amsterdamOffset(wallClock + day)
  const shows = (instant: number) => instant + amsterdamOffset(instant) === wallClock
  return earlier === later || shows(earlier) || !shows(later) ? earlier : later
}
