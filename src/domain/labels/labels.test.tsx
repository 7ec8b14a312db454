// @vitest-environment jsdom
import { fireEvent, renderHook, screen, within } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { RoutesContext } from '@/core/routes/RoutesProvider'
import { useResourceLinkBuilders } from '@/core/routes/useResourceUri'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { createTestStore } from '@/domain/store/testStore'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { ClientContactSelect } from './ClientContactSelect'
import { ClientLabel } from './ClientLabel'
import { JobLabel } from './JobLabel'
import { LocationLabel } from './LocationLabel'
import { LocationsLabel } from './LocationsLabel'
import { ModelLink } from './ModelLink'
import { ShiftTimes } from './ShiftTimes'
import { listShiftTypes, ShiftTypeSelect } from './ShiftTypeSelect'
import { WorkerLabel } from './WorkerLabel'

/**
 * The tests lean on how these ids connect: user 4 is worker 7, contact 1 has a role at location 12
 * and contact 2 only at location 13. Location 13 has no name and job 3 has an empty title, to
 * reach the fallbacks.
 */
const records = {
  users: [
    { id: 4, type: 'Worker', first_name: 'Anna', last_name: 'Bos' },
    { id: 5, type: 'Client', first_name: 'Bram', last_name: 'Smit', email: 'bram@linde.example' },
    { id: 6, type: 'Client', first_name: 'Chris', last_name: 'Vos' },
  ],
  workers: [{ id: 7, user_id: 4 }],
  clients: [{ id: 2, name: 'De Linde' }],
  locations: [
    { id: 12, client_id: 2, name: 'Centrum' },
    { id: 13, client_id: 2 },
    { id: 14, client_id: 2, name: 'Noord' },
  ],
  jobs: [
    { id: 3, title: {} },
    { id: 4, title: { nl: 'Nachtzorg' }, internal_title: 'Nacht (moeilijk)' },
  ],
  roles: [{ id: 1, title: { nl: 'Kok' }, internal_title: 'Kok niveau 2' }],
  clientContacts: [
    { id: 1, client_id: 2, user_id: 5, location_roles: { 12: ['Edit'] } },
    { id: 2, client_id: 2, user_id: 6, location_roles: { 13: ['View'] } },
  ],
  workerRateAgreements: [{ id: 8, worker_id: 7 }],
}

/**
 * The one page that the routes hold by default, so that labels of workers have somewhere to lead.
 */
const workerPages = [{ key: 'workers.show', path: clientRoutes.workers.show(':id'), component: () => null }]

/**
 * Signs in as user 4 whatever the type, so a 'Worker' here is worker 7 looking at their own
 * record.
 */
const show = (content: ReactNode, type: UserType = 'Staff', flatRoutes = workerPages) =>
  renderForUser(
    <RoutesContext value={{ routes: flatRoutes, flatRoutes }}>{content}</RoutesContext>,
    records,
    { id: 4, type },
  ).container

// `link` asks for the record's own page, which depends on the type of user: a client gets one for
// a worker but not for a client. An explicit `linkTo` holds even for a worker who gets no page
// otherwise.
test.each<[label: ReactNode, type: UserType, address: string | undefined]>([
  [<ClientLabel key="1" id={2} link />, 'Staff', '/klanten/2/'],
  [<ClientLabel key="2" id={2} />, 'Staff', undefined],
  [<ClientLabel key="3" id={2} link />, 'Client', undefined],
  [<WorkerLabel key="4" id={7} link />, 'Client', '/kandidaten/7'],
  [<WorkerLabel key="5" id={7} link />, 'Worker', undefined],
  [<WorkerLabel key="6" id={7} linkTo="/elders" />, 'Worker', '/elders'],
  [<LocationLabel key="7" id={12} link />, 'Staff', '/klanten/locaties/12/'],
])('a label leads to the page that the user has for the record', (label, type, address) => {
  // A link without an address would give null, which is folded into the undefined of having no
  // link at all.
  expect(show(label, type).querySelector('a')?.getAttribute('href') ?? undefined).toBe(address)
})

test('a contact without pages of workers reads a name that is no link', () => {
  // The empty list takes away the page of workers, which the same label does lead to for a client
  // in the cases above.
  const label = show(<WorkerLabel id={7} link />, 'Client', [])
  expect(label.textContent).toContain('Anna Bos')
  expect(label.querySelector('a')).toBeNull()
})

test('following a label does not press the row that it stands in', () => {
  const handleRowClick = vi.fn()
  renderForUser(
    // biome-ignore lint/a11y/noStaticElementInteractions: a row as tables have them
    // biome-ignore lint/a11y/useKeyWithClickEvents: only the mouse matters here
    <div onClick={handleRowClick}>
      <ClientLabel id={2} link />
    </div>,
    records,
  )
  // The click bubbles up from the text, so it would reach the handler of the row if the label let
  // it through.
  fireEvent.click(screen.getByText('De Linde'))
  expect(handleRowClick).not.toHaveBeenCalled()
})

// Icons read as their name in angle brackets. Records that aren't in the store differ by label:
// client 99 gives a dash, role 9 nothing, and invoice 12 its type and number unless `fallback` is
// null.
test.each<[label: ReactNode, type: UserType, text: string]>([
  [<ClientLabel key="1" id={99} />, 'Staff', '<dash>'],
  [<JobLabel key="2" id={3} />, 'Staff', '<message-dots>-'],
  [<JobLabel key="10" id={4} />, 'Staff', '<message-dots>Nacht (moeilijk)'],
  [<JobLabel key="11" id={4} />, 'Client', '<message-dots>Nachtzorg'],
  [<ModelLink key="3" model={{ $model: 'Role', id: 1 }} />, 'Staff', '<user-tag>Kok niveau 2'],
  [<ModelLink key="4" model={{ $model: 'Role', id: 1 }} />, 'Worker', '<user-tag>Kok'],
  [<ModelLink key="5" model={{ $model: 'Role', id: 9 }} />, 'Staff', ''],
  [<LocationLabel key="6" id={13} hideIcon />, 'Staff', 'De Linde'],
  [<ModelLink key="7" model={{ $model: 'Invoice', id: 12 }} />, 'Staff', '<question-circle>Invoice #12'],
  [<ModelLink key="8" model={{ $model: 'Invoice', id: 12 }} fallback={null} />, 'Staff', ''],
  [<ModelLink key="9" model={{ $model: 'Client', id: 2 }} />, 'Staff', '<house-user>De Linde'],
])('what a label says', (label, type, text) => {
  expect(readText(show(label, type))).toBe(text)
})

// Three locations exceed what is written out, so they become a count with an info icon, while none
// at all is a count with the icon of a building.
test('two locations by name, more as a number', () => {
  const locations = records.locations.map((location) => ({ ...location }))
  // Leaves out the first, so 13 and 14 remain; only the name of 14 is looked for, since 13 has
  // none of its own.
  expect(readText(show(<LocationsLabel locations={locations.slice(1)} />))).toMatch(/Noord/)
  expect(readText(show(<LocationsLabel locations={locations} />))).toBe('<info-circle>3 locaties')
  expect(readText(show(<LocationsLabel locations={[]} />))).toBe('<building>0 locaties')
})

test('a night shift ends a day after the day that it is listed on', () => {
  // days are counted on the device's calendar
  vi.stubEnv('TZ', 'Europe/Amsterdam')
  const shift = {
    starts_at: '2026-03-04 22:00:00',
    ends_at: '2026-03-05 06:00:00',
    hours_breaktime: 0.5,
    status: 'Booked',
  } as const
  // Just the end is off the reference date, by one day, so only that time gets a suffix. Half an
  // hour of break reads as 0:30.
  expect(readText(show(<ShiftTimes shift={shift} referenceDate="2026-03-04" />))).toBe(
    '22:00 - 06:00 (+1d)<utensils>0:30',
  )
  // Without a reference date there is nothing to count from, so the end shows no offset although
  // it is on the next day.
  expect(readText(show(<ShiftTimes shift={shift} hideBreaktime />))).toBe('22:00 - 06:00')
})

test('the contacts of a location, with what they may do there', () => {
  // Contact 2 has a role at location 13 alone and must not be offered for 12.
  show(<ClientContactSelect locationId={12} />)
  fireEvent.click(screen.getByRole('combobox'))
  // The comparison is of the whole list, so a second option would fail it. The pattern leaves open
  // what stands between name and email.
  expect(screen.getAllByRole('option').map(({ textContent }) => textContent)).toEqual([
    expect.stringMatching(/^Bram Smit.*bram@linde\.example$/),
  ])
})

test('a chosen contact who has left, or has no role there any more, can be taken away', () => {
  const onChange = vi.fn()
  // With `valueAttribute` the values are ids of users, not of contacts: 5 has a role at location
  // 12, 6 has one elsewhere, and 99 is in no record.
  const select = { locationId: 12, valueAttribute: 'user_id', multiple: true } as const
  show(<ClientContactSelect {...select} value={[5, 6, 99]} onChange={onChange} />)
  // getByText throws when it finds nothing, so this line is itself the check that user 6 still
  // shows.
  screen.getByText('Chris Vos')
  // An unknown user shows as a number, and the button beside it takes that value away.
  fireEvent.click(within(screen.getByText('#99').parentElement!).getByRole('button'))
  // Removing 99 must leave 6 in place, though that contact has no role here any more.
  expect(onChange.mock.lastCall?.[0]).toEqual([5, 6])
})

test('the shift types of a Sunday, the earliest first', () => {
  // Without `days_of_week` a type is offered on any day.
  const type = (id: number, start_time: string, days_of_week?: number[]) => ({
    id,
    shift_type_set_id: 1,
    key: `${id}`,
    code: 'L',
    title: 'Laat',
    days_of_week,
    shift_attributes: { start_time, end_time: '23:00', minutes_breaktime: 0 },
  })
  // 8 March 2026 is a Sunday, day 0: type 3 falls out as it runs from Monday to Friday, and 07:00
  // goes before 14:00, giving [2, 1]. Without a date all three stay, from 06:00 on, giving [3, 2,
  // 1].
  const types = [type(1, '14:00'), type(2, '07:00', [0]), type(3, '06:00', [1, 2, 3, 4, 5])]
  const idsOn = (date?: string) => listShiftTypes(types, date).map(({ id }) => id)
  expect([idsOn('2026-03-08'), idsOn()]).toEqual([
    [2, 1],
    [3, 2, 1],
  ])
})

test('a shift type is found by its title too', () => {
  const shift_attributes = { start_time: '22:00', end_time: '08:00', minutes_breaktime: 45 }
  const type = { shift_type_set_id: 1, shift_attributes }
  const types = [
    { ...type, id: 1, key: 'build', code: 'OB', title: 'Opbouw nacht' },
    { ...type, id: 2, key: 'brief', code: 'K', title: 'Korte dienst' },
  ]
  show(<ShiftTypeSelect shiftTypes={types} />)
  const input = screen.getByRole('combobox')
  fireEvent.focus(input)
  // The word occurs in the title of the first type and in neither code, so a search by label alone
  // would find nothing.
  fireEvent.change(input, { target: { value: 'nacht' } })
  expect(screen.getAllByRole('option').map(readText)).toEqual([expect.stringContaining('OB')])
})

/**
 * Runs a hook in a fresh store with the same records and returns its first result; an error thrown
 * while rendering comes out of this call. The default id is that of worker 7's user.
 */
function read<Result>(useReader: () => Result, type: UserType, id = 4): Result {
  const { wrapper } = createTestStore(records, { id, type })
  return renderHook(useReader, { wrapper }).result.current
}

test('the pages of records by resource', () => {
  const staff = read(useResourceLinkBuilders, 'Staff')
  // The address needs the worker of the agreement, which is found through the store: agreement 8
  // belongs to worker 7.
  expect(staff.workerRateAgreements?.(8)).toBe('/kandidaten/7/tarieven?kandidaattariefafspraak=8')
  // Agreement 9 isn't in the store, so its worker is unknown and there is no address.
  expect(staff.workerRateAgreements?.(9)).toBeUndefined()
  const client = read(useResourceLinkBuilders, 'Client')
  // A builder takes a record as well as a bare id.
  expect([client.workers?.({ id: 7 }), client.clients?.(2)]).toEqual(['/kandidaten/7', undefined])
})

test('screens for workers fail for others', () => {
  // React reports errors thrown in rendering to the console, which would clutter the output of the
  // cases that are meant to fail.
  vi.spyOn(console, 'error').mockReturnValue()
  expect(read(() => useAuthenticatedWorker(), 'Worker').id).toBe(7)
  // User 99 has the right type but no worker record, which fails with another message than the
  // wrong type does.
  expect(() => read(() => useAuthenticatedWorker(), 'Worker', 99)).toThrow('Worker not loaded')
  expect(() => read(() => useAuthenticatedWorker(), 'Staff')).toThrow('User not logged in or not a Worker')
  // Passing false makes the worker optional: the hook then gives undefined instead of throwing.
  expect(read(() => useAuthenticatedWorker(false), 'Staff')).toBeUndefined()
})
