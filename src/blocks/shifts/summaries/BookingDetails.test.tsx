// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, screen } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { UserType } from '@/core/auth/user'
import { getAppBrowserHistory } from '@/core/router/appHistory'
import { useSyncContext } from '@/core/store/context'
import type { SyncResources } from '@/core/store/resource'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { Shift } from '@/domain/records/shifts'
import type { TestRecords } from '@/domain/store/testStore'
import { BookingDetails } from './BookingDetails'

// The stubbed fetch and the tenant prefix are global and would otherwise carry over into the next
// test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

const tenant = { id: 1, name: 'Vlot' } as Tenant
const place = { location_id: 3, client_id: 7, role_id: 1, job_id: null }

/**
 * Resources that the tests need no records of. Each gets an empty list, and records spreads these
 * first so that its own lists win.
 */
const others = ['clientContacts', 'tenantSettings', 'attributeConfigurations', 'documentTypes'] as const
const none: TestRecords = Object.fromEntries(
  [...others, 'jobs', 'pools', 'shiftTypes'].map((name) => [name, []]),
)

/**
 * The open shifts get ids 8, 9 and 10: one like the booked ones, one of another role and one with
 * another flow_preset. The expected numbers of open shifts below depend on these differences.
 */
const records: TestRecords = {
  ...none,
  users: [{ id: 5, first_name: 'Sanne', last_name: 'Bos' }],
  workers: [{ id: 4, user_id: 5 }],
  clients: [{ id: 7, name: 'Bakkerij Bos' }],
  locations: [{ id: 3, name: 'Winkel', client_id: 7 }],
  roles: [{ id: 1, title: { nl: 'Bakker' } }],
  shifts: [{}, { role_id: 2 }, { flow_preset: 'ClientCanBook' as const }].map((fields, index) => ({
    ...buildShift({ ...place, date: '2099-03-06', id: index + 8, status: 'Open', ...fields }),
  })),
}

const booking = {
  ...place,
  id: 6,
  worker_id: 4,
  client_contact_user_ids: [],
  created_at: '2026-03-05 09:00:00',
}

/**
 * Two shifts of booking 6, with rates 20 and 21, which staff read as one range. They were created
 * on 3 March and 28 February and the booking on 5 March, hence the "2-5 dagen" that is expected
 * below.
 */
const booked = ['2026-03-03', '2026-02-28'].map((day, index) =>
  buildShift({
    ...place,
    ...{ id: index + 1, booking_id: 6, worker_id: 4, status: 'Booked' },
    ...{ created_at: `${day} 08:00:00`, worker_rate: 20 + index },
  }),
)

/**
 * Set by StoreReader while it renders, so that a test can change the store from outside the
 * components.
 */
let resources: SyncResources | undefined

function StoreReader() {
  resources = useSyncContext()?.resources
  return null
}

/**
 * Answers each request with the same shifts, whatever its address, in the JSON:API form with the
 * id beside the attributes. The Response is made anew per call, because a body can be read only
 * once.
 */
const serve = (shifts: readonly Shift[]) =>
  vi.stubGlobal('fetch', async () => {
    const data = shifts.map(({ id, ...attributes }) => ({ id, type: 'shifts', attributes }))
    return new Response(JSON.stringify({ data }))
  })

/**
 * Renders bookings 6 and 7, of which only 6 occurs in the booked shifts. Lists in others replace
 * those of the same name in records instead of adding to them. A new QueryClient per call keeps
 * answers of an earlier test out of the cache.
 */
function show(type: UserType, others: TestRecords = {}) {
  setTenantUrlPrefix(1)
  renderForUser(
    <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
      <QueryClientProvider client={new QueryClient()}>
        <StoreReader />
        <BookingDetails bookings={[booking, { ...booking, id: 7 }]} showConfirmation />
      </QueryClientProvider>
    </TenantContext>,
    { ...records, ...others },
    { type },
  )
}

// Each open shift asks for 4 workers here. For staff the shifts 8 and 10 count, which have the
// booked role: 2 × 4 = 8. For the client the one with another flow_preset drops out too, which
// leaves 4. Rates and the days until booking are for staff only.
test.each<[UserType, string, string, string, boolean]>([
  ['Staff', 'De boeking is gelukt', 'nog 8 diensten open', '/diensten/planning?locatie=3&rol=1', true],
  // of their request, which is about shifts that are filled in the same way
  ['Client', 'Je boeking is bevestigd', 'nog 4 diensten openstaan', '/aanvragen/3/1/0/0', false],
])('to %s a booking tells what concerns them', async (type, title, count, openShifts, isStaff) => {
  serve(booked)
  show(type, { shifts: records.shifts?.map((shift) => ({ ...shift, number_of_workers: 4 })) })
  await screen.findByText(title)
  expect(screen.getAllByText('2 diensten')).toHaveLength(2)
  expect(screen.getByText('1 kandidaat')).toBeTruthy()
  expect(document.body.textContent).toContain(count)
  expect(screen.queryAllByText('€ 20,00 - 21,00')).toHaveLength(isStaff ? 2 : 0)
  expect(screen.queryAllByText('na 2-5 dagen')).toHaveLength(isStaff ? 1 : 0)
  fireEvent.click(screen.getByRole('button', { name: /^Bekijk|^Verder/ }))
  await vi.waitFor(() => expect(window.location.href).toContain(openShifts))
})

// The same booking with its shifts on a day to come or long past; the sentence about the worker's
// agenda belongs only to the first. The year 2099 keeps that day in the future.
test.each([
  ['2099-03-06', true],
  ['2020-03-06', false],
])('a client reads that the worker will know of work on %s: %s', async (date, isTold) => {
  serve(booked.map((shift) => ({ ...shift, date })))
  show('Client')
  await screen.findByText('Je boeking is bevestigd')
  expect(document.body.textContent?.includes('staat nu in de agenda van de kandidaat.')).toBe(isTold)
})

// The booked shifts have roles 1 and 2, so all three open shifts count. The $ in the pattern makes
// sure that no role follows the location in the address.
test('who booked for several roles goes on planning all of them', async () => {
  serve(booked.map((shift, index) => ({ ...shift, role_id: index + 1 })))
  show('Staff')
  await screen.findByText(/nog 3 diensten open/)
  fireEvent.click(screen.getByRole('button', { name: 'Verder plannen' }))
  await vi.waitFor(() => expect(window.location.href).toMatch(/planning\?locatie=3$/))
})

test('who booked from a pool goes on planning there, at the day that its board showed', async () => {
  serve(booked)
  // The address has to be there before rendering, as the pool and the day to return to are in it
  // and not in the props.
  getAppBrowserHistory().push('/diensten/boeking/6-7?pool=4&datum=2099-03-02')
  // Pool 4 is for client 7, the client of the booking.
  show('Staff', { pools: [{ id: 4, pool_type: 'Planning', client_ids: [7] }], poolMembers: [] })
  // of all roles
  await screen.findByText(/nog 3 diensten open/)
  fireEvent.click(screen.getByRole('button', { name: 'Verder plannen' }))
  await vi.waitFor(() => expect(window.location.href).toMatch(/planning\/4\?datum=2099-03-02$/))
})

test('a shift that a colleague takes away leaves the booking', async () => {
  serve(booked)
  show('Staff')
  expect(await screen.findAllByText('2 diensten')).toHaveLength(2)
  // The new answer has to be in place before the store changes, as that change is what makes the
  // page read the booking again.
  serve(booked.slice(1))
  act(() => getDefaultStore().set(resources!.shifts!.state.allById, new Map()))
  expect(await screen.findAllByText('1 dienst')).toHaveLength(2)
})

// The last value is how often the confirmation appears: once while a shift is still booked, not at
// all when both are cancelled. The worker's name with a colon goes with each cancelled shift, so 2
// - 1 = 1 or 2 - 0 = 2 times.
test.each([
  [['Cancelled', 'Booked'], 'Deze dienst is intussen geannuleerd', 1],
  [['Cancelled', 'Cancelled'], 'Deze diensten zijn intussen geannuleerd', 0],
] as const)(
  'opened again, a booking with shifts that are %j says what is cancelled',
  async (states, notice, confirmed) => {
    serve(booked.map((shift, index) => ({ ...shift, status: states[index]! })))
    show('Client')
    await screen.findByText(notice)
    expect(screen.getAllByText('Sanne Bos:')).toHaveLength(2 - confirmed)
    expect(screen.queryAllByText('Je boeking is bevestigd')).toHaveLength(confirmed)
    expect(screen.getByText(/nog 1 dienst openstaan/)).toBeTruthy()
  },
)

// Shift 20 repeats the first cancelled shift with the same worker and times under booking 9, so
// only the second is told as cancelled. That one gets another start, or the replacement would
// match it as well.
test('a shift that was cancelled by mistake and booked anew with the same worker isn’t told as cancelled', async () => {
  const [one, other] = booked.map((shift) => ({ ...shift, status: 'Cancelled' as const }))
  serve([one!, { ...other!, starts_at: '2026-03-07 10:00:00' }])
  show('Client', { shifts: [{ ...one!, id: 20, status: 'Booked', booking_id: 9 }] })
  await screen.findByText('Deze dienst is intussen geannuleerd')
  expect(screen.getAllByText('Sanne Bos:')).toHaveLength(1)
  expect(screen.getByText('Je boeking is bevestigd')).toBeTruthy()
})

test('a booking whose shifts were deleted since is not told as made', async () => {
  serve([])
  show('Client')
  // Waits for this notice first: right after rendering the confirmation would be absent anyway,
  // and the check below would prove nothing.
  await screen.findByText(/zijn verwijderd/)
  expect(screen.queryByText('Je boeking is bevestigd')).toBeNull()
})
