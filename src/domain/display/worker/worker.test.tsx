// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import type { ComponentProps } from 'react'
import { expect, test, vi } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { Relationship } from '@/domain/records/people'
import { WorkerProfileCard } from './WorkerProfileCard'

// Without fake timers this changes only the date, and timers keep running. The relative texts
// below depend on it: from noon on 4 March the start of 1 April is less than 28 full days away, so
// the table expects 27.
vi.setSystemTime('2026-03-04T12:00:00Z')

/**
 * No shifts and the status 'Introduced', the one status that doesn't count as having started.
 */
const introduced: Relationship = {
  id: 1,
  worker_id: 7,
  client_id: 2,
  location_id: 12,
  status: 'Introduced',
  number_of_worked_shifts: 0,
  number_of_worked_hours: 0,
  number_of_booked_shifts: 0,
  number_of_active_manual_placements: 0,
}

/**
 * Any status but 'Introduced' counts as a start; the last shift lies about two months before the
 * date set above.
 */
const worked: Relationship = {
  ...introduced,
  status: 'Stale',
  number_of_worked_shifts: 3,
  last_worked_shift_date: '2026-01-07',
}

/**
 * Renders the card of worker 7 and gives back only the text of the figures. The relationships get
 * new ids from 1 up, so that rows spread from the same object don't share one.
 */
function readFigures(
  relationships: Relationship[],
  props: Partial<ComponentProps<typeof WorkerProfileCard>> = {},
): string {
  const { container } = renderForUser(<WorkerProfileCard worker={7} {...props} />, {
    users: [{ id: 4, first_name: 'Anna', last_name: 'Bos' }],
    workers: [{ id: 7, user_id: 4, date_of_birth: '1990-03-05' }],
    clients: [],
    locations: [
      { id: 12, name: 'Centrum' },
      { id: 13, name: 'Noord' },
    ],
    clientContacts: [],
    relationships: relationships.map((one, index) => ({ ...one, id: index + 1 })),
    messageConfigurations: [],
    tenantSettings: [],
  })
  // The state of the alerts is the last text before the figures, and with these records it says
  // that there are none. Other records or another wording would leave the name and properties in
  // the result.
  return readText(container).replace(/^.*Geen urgente oproepen/, '')
}

// An icon is read as its name between angle brackets, before its label. Where two relationships
// have 3 shifts each, the sum is 6 over 2 locations, and the later of the two dates decides what
// is said of last week.
test.each<[relationships: Relationship[], figures: string]>([
  [[], ''],
  [[introduced], '<star>Nieuw'],
  [
    [worked],
    '<history>3 diensten gewerkt bij Centrum<calendar-day>Laatste dienst ongeveer 2 maanden geleden',
  ],
  [
    [worked, { ...worked, location_id: 13, last_worked_shift_date: '2026-02-26' }],
    '<history>6 diensten gewerkt op 2 locaties<house-leave>Werkte vorige week',
  ],
  // a response elsewhere makes nobody new
  [
    [worked, { ...introduced, location_id: 13 }],
    '<history>3 diensten gewerkt bij Centrum<calendar-day>Laatste dienst ongeveer 2 maanden geleden',
  ],
  [
    [{ ...worked, next_booked_shift_date: '2026-04-01' }],
    '<history>3 diensten gewerkt bij Centrum<handshake>Werkt weer over 27 dagen',
  ],
  // nobody has declared the shift of last Friday yet
  [
    [{ ...worked, next_booked_shift_date: '2026-02-27' }],
    '<history>3 diensten gewerkt bij Centrum<calendar-day>Laatste dienst ongeveer 2 maanden geleden',
  ],
  [
    [{ ...introduced, status: 'Booked', next_booked_shift_date: '2026-04-01' }],
    '<history>0 diensten gewerkt<handshake>Eerste dienst over 27 dagen',
  ],
])('what a worker has done, %#', (relationships, figures) => {
  // Compares the whole text, so a figure too many fails as well.
  expect(readFigures(relationships)).toBe(figures)
})

test("on a location's page the location goes without saying", () => {
  // The bracket of the next icon follows at once, which proves that no place is named in between.
  expect(readFigures([worked], { forLocation: true })).toMatch(/^<history>3 diensten gewerkt</)
})

test('on the page of a client only the work there counts', () => {
  // Differs in both client and location, so that each filter below leaves exactly one of the two.
  const elsewhere = { ...worked, client_id: 3, location_id: 13, last_worked_shift_date: '2026-02-26' }
  expect(readFigures([worked, elsewhere], { clientId: 3 })).toBe(
    '<history>3 diensten gewerkt bij Noord<house-leave>Werkte er vorige week',
  )
  expect(readFigures([worked, elsewhere], { locationId: 12 })).toMatch(/gewerkt bij Centrum</)
})

test('shift alerts go to who is accepted, and are in the app where no channel reaches someone', () => {
  // Each call renders anew and reads its own container, so earlier cards don't mix into the text.
  const readCard = (user: object, hide_from_inbox = false) =>
    renderForUser(<WorkerProfileCard worker={7} />, {
      users: [{ id: 4, first_name: 'Anna', last_name: 'Bos', ...user }],
      workers: [{ id: 7, user_id: 4 }],
      workerSearchProfiles: [{ id: 1, worker_id: 7, receive_shift_alerts: true }],
      messageConfigurations: [
        {
          id: 5,
          triggered_by_event: 'Planning\\ShiftAlertRecipientCreated',
          channels: ['Email'],
          always_use_channels: [],
          hide_from_inbox,
        },
      ],
      ...{ clients: [], locations: [], clientContacts: [], relationships: [], tenantSettings: [] },
    }).container.textContent
  expect(readCard({ email: 'anna@vlot.example' })).toContain('Urgente oproepen via e-mail')
  // Without an address the e-mail channel falls away, and the card names the app instead.
  expect(readCard({ email: null })).toContain('Urgente oproepen via app')
  // Hidden from the inbox too, the alert has no way left to arrive, so it counts as off.
  expect(readCard({ email: null }, true)).toContain('Geen urgente oproepen')
  const waiting = { email: 'anna@vlot.example', signup_state: 'PendingStaffValidation' }
  expect(readCard(waiting)).toContain('Geen urgente oproepen')
})

test('a client finds the number by which lists tell namesakes apart on their cards, and no hidden signs', () => {
  // Both workers have the same name, with marks in it that turn the direction of text. FullName
  // cuts the first name off the full name by its length, so both must have lost these marks in the
  // same way.
  const records = {
    users: [4, 5].map((id) => ({ id, first_name: '\u202eAn\u202ena', last_name: 'Bos' })),
    workers: [4, 5].map((id) => ({ id, user_id: id })),
    ...{ clients: [], locations: [], clientContacts: [], relationships: [] },
  }
  renderForUser(<WorkerProfileCard worker={5} />, records, { id: 1, type: 'Client' })
  expect(screen.getByRole('heading').textContent).toBe('Anna Bos (#5)')
})

test('a worker that the store does not hold has no card', () => {
  expect(renderForUser(<WorkerProfileCard worker={99} />, { workers: [] }).container.innerHTML).toBe('')
})

test('on a card left open over the weekend, next week has become this week', () => {
  // Late on a Thursday, with the shift on the Thursday after it, so that the next week also lies
  // in the next year.
  vi.useFakeTimers({ now: new Date('2026-12-31T22:00:00Z') })
  readFigures([{ ...worked, next_booked_shift_date: '2027-01-07' }])
  expect(screen.getByText('Werkt volgende week')).toBeTruthy()
  // Moves the clock to Monday but fires no timer; only the minute that passes below lets the card
  // render again.
  vi.setSystemTime('2027-01-04T08:00:00Z')
  act(() => vi.advanceTimersByTime(60_000))
  expect(screen.getByText('Werkt deze week')).toBeTruthy()
  // Also ends the date set at the top, so a test added after this one would run on the real date.
  vi.useRealTimers()
})
