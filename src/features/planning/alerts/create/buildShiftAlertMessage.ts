/*
 * Builds the proposed text of an alert, as one question per requested language. The question
 * always has the dates; the place is added only when all shifts share one location, and the
 * client's name only when every shift allows it. Both languages are written first, and then handed
 * out to the locales.
 */
import { uniq, uniqBy } from 'es-toolkit'
import { canSeeClientDetails } from '@/blocks/find-work/clientDetails'
import { dateFormats, formatDate } from '@/core/dates/format'
import { formatDateRange } from '@/core/dates/range'
import type { Locale, TranslationValue } from '@/core/i18n/translationValue'
import type { Shift } from '@/domain/records/shifts'

type CalledShift = Pick<
  Shift,
  'date' | 'location_id' | 'location_city' | 'location' | 'client' | 'flow_configuration'
>

/** Workers who don't read Dutch get English. */
const phrases = {
  nl: {
    question: 'Ben jij beschikbaar',
    on: 'op',
    between: 'tussen',
    and: 'en',
    shifts: 'diensten',
    toWork: 'om te werken',
    at: 'bij',
  },
  en: {
    question: 'Are you available',
    on: 'on',
    between: 'between',
    and: 'and',
    shifts: 'shifts',
    toWork: 'to work',
    at: 'at',
  },
} as const

/** The text that staff start from: when and, for a single location, where there is work. */
export function buildShiftAlertMessage(
  shifts: readonly CalledShift[],
  locales: readonly Locale[],
): TranslationValue {
  const [first] = shifts
  // Without shifts there is nothing to ask, and the result has only an empty Dutch text, whatever
  // the locales.
  if (!first) return { nl: '' }
  const texts = { nl: askInLanguage('nl', first, shifts), en: askInLanguage('en', first, shifts) }
  // For `nl` and `de` this gives the Dutch text under `nl` and the English one under `de`.
  return Object.fromEntries(locales.map((locale) => [locale, texts[locale === 'nl' ? 'nl' : 'en']]))
}

function askInLanguage(locale: 'nl' | 'en', first: CalledShift, shifts: readonly CalledShift[]): string {
  const { question, toWork, at } = phrases[locale]
  const when = `${question} ${describeDates(locale, shifts)}`
  // From here on there is one location at most, so the first shift can speak for all.
  if (uniqBy(shifts, ({ location_id }) => location_id).length > 1) return `${when}?`
  // One text goes to all recipients, so the strictest shift decides.
  const mayNameClient = shifts.every(({ flow_configuration }) =>
    canSeeClientDetails(flow_configuration, false),
  )
  const name = mayNameClient && (first.location?.name || first.location?.client?.name)
  // Missing parts drop out, so that no loose preposition remains.
  const place = [name && `${at} ${name}`, first.location_city && `in ${first.location_city}`].filter(Boolean)
  return place.length ? `${when} ${toWork} ${place.join(' ')}?` : `${when}?`
}

function describeDates(locale: 'nl' | 'en', shifts: readonly CalledShift[]): string {
  const { on, between, and, shifts: noun } = phrases[locale]
  // Sorting as text puts dates like 2026-03-02 in order of time.
  const dates = uniq(shifts.map(({ date }) => date)).sort()
  const [first = '', last = ''] = [dates[0], dates.at(-1)]
  if (first === last) return `${on} ${formatDate(first, locale, dateFormats.friendlyWithWeekDay)}`
  // the shifts are between two days, also when these begin and end a month
  const range = formatDateRange(first, last, { divider: and, locale, onlyMonthAndYear: false })
  return `${between} ${range} (${shifts.length} ${noun})`
}
