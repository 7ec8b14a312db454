/*
 * Answers a Dutch question in markdown by trying patterns in a fixed order; the first match calls
 * its answer function with the database. Only the question about open shifts reads records, while
 * those about adding something give a fixed text with a link. A question that fits no pattern gets
 * a list of what can be asked.
 */
import { dateFormats, formatDate } from '@/core/dates/format'
import { escapeMarks } from '@/core/i18n/plainValues'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { isOpenShift } from '@/domain/shifts/rules'
import { addDays, weekday } from './data/calendar'
import type { Database } from './database'

const mostShifts = 5

function describeOpenShifts(database: Database): string {
  // Days are compared as text below, which works because year, month and day stand in that order.
  const today = database.now().slice(0, 10)
  // The number of days left shrinks as the weekday grows: weekday 4 adds three days, and weekday 7
  // adds none, so that the week ends today.
  const sunday = addDays(today, 7 - weekday(today))
  const shifts = database
    .all('shifts')
    .filter((shift) => isOpenShift(shift) && shift.date >= today && shift.date <= sunday)
    .sort((one, other) => one.starts_at.localeCompare(other.starts_at))
  if (!shifts.length) return 'Deze week staan er geen diensten meer open.'
  // Only the list is cut off; the count further on uses all shifts, so 8 open ones give "8
  // diensten" above five lines.
  const lines = shifts.slice(0, mostShifts).map(({ id, date, location_id, starts_at }) => {
    const when = `${formatDate(date, 'nl', dateFormats.weekDay)} ${starts_at.slice(11, 16)}`
    const location = database.find('locations', location_id)
    const place = getLocationTitle(
      location && { ...location, client: database.find('clients', location.client_id) },
    )
    // a client's own words: they are no marks
    return `- [${when}](${staffRoutes.shifts.inspect(id)}), ${escapeMarks(place)}`
  })
  const count =
    shifts.length === 1 ? 'staat er nog **1 dienst**' : `staan er nog **${shifts.length} diensten**`
  return `Deze week ${count} open${shifts.length > mostShifts ? '. Dit zijn de eerste' : ''}:

${lines.join('\n')}

Bekijk ze allemaal bij [openstaande diensten](${staffRoutes.shifts.openShifts}).`
}

/**
 * Gives a function that ignores the database, so that fixed texts fit in `topics` beside answers
 * that need records.
 */
const howToAdd = (what: string, path: string, next: string) => () =>
  `Ga naar [${what} toevoegen](${path}) en vul de gegevens in.\n\n${next}`

const adds = '(toevoeg|voeg|aanmak|maak|nieuwe|inschrij|schrijf)'
/**
 * Either order counts, and parts of words do too: "Hoe voeg ik een klant toe?" fits by "voeg"
 * before "klant", "klant toevoegen" by the reverse.
 */
const isAboutAdding = (what: string) => new RegExp(`${adds}.*${what}|${what}.*${adds}`, 'i')

/** What the assistant can tell; the first that fits the question answers it. */
const topics: [question: RegExp, answer: (database: Database) => string][] = [
  [/open(staa?nde?)?\b.*dienst|dienst.*\bopen/i, describeOpenShifts],
  [
    isAboutAdding('kandida'),
    howToAdd('kandidaat', staffRoutes.workers.create, 'De kandidaat krijgt daarna een mail om in te loggen.'),
  ],
  [
    isAboutAdding('klant'),
    howToAdd('klant', staffRoutes.clients.create, 'Daarna voeg je er locaties en contactpersonen aan toe.'),
  ],
  [
    isAboutAdding('dienst'),
    howToAdd('dienst', staffRoutes.shifts.create(), 'Daarna kun je er meteen iemand op boeken.'),
  ],
]

const unknownAnswer = `Dat weet ik niet. Ik kan je vertellen:

- welke diensten deze week openstaan
- hoe je een kandidaat, klant of dienst toevoegt`

/** Answers in markdown, out of the agency's own records. */
export const answerQuestion = (database: Database, question: string): string =>
  topics.find(([pattern]) => pattern.test(question))?.[1](database) ?? unknownAnswer
