// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'
import { usePoolMembers } from '@/domain/pools/usePoolMembers'
import type { InvoiceMethod } from '@/domain/records/paymentMethods'
import type { Client, ClientInvoicePreference, Location } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { readInStore } from '@/domain/store/readInStore'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { billingEmailSchema } from './form/billingEmailSchema'
import { ClientInvoicePreferencesList } from './invoice-preferences/ClientInvoicePreferencesList'
import { summarizeClientShifts } from './overview/clientFigures'
import { groupActiveRequests } from './overview/useActiveRequests'
import { MergePlan } from './verification/MergePlan'
import { useClientVerificationState } from './verification/useClientVerificationState'
import { WaitingContactCards } from './verification/WaitingContactCards'

const client: Client = { id: 1, name: 'Bakkerij Bos' }
const location: Location = { id: 11, client_id: 1, name: 'Bos Noord' }

/**
 * Exactly one grouping is on, so a row that shows group_by_location has read these values.
 */
const grouped = {
  group_by_location: true,
  group_by_role: false,
  group_by_cost_center: false,
  group_by_month: false,
}
/**
 * Gives a preference without locations or roles, which counts as general; the tests override just
 * the fields they are about.
 */
const prefer = (id: number, fields: Partial<ClientInvoicePreference> = {}): ClientInvoicePreference => ({
  id,
  client_id: 1,
  invoice_method_id: 1,
  sort_order: 1,
  preferences: grouped,
  ...fields,
})

/**
 * Each of these lists the texts that one row must contain: first its title, then the grouping that
 * is on. Titles are matched by translation key, except for the location's own name.
 */
const general = ['setting-title', 'group_by_location']
const forLocation = ['Bos Noord', 'group_by_location']
const usual = ['default-settings', 'group_by_location']

// In the third case preference 1 leads with sort_order 2. Preferences 2 and 3 share sort_order 1,
// so the later one, 3, comes before 2, which gives general, location, general. No default row
// follows, because a general preference is present.
test.each<[string, InvoiceMethod['adapter'], ClientInvoicePreference[], string[][]]>([
  [
    'the default shows while none is general',
    'Dovrania',
    [prefer(1, { location_ids: [11] })],
    [forLocation, usual],
  ],
  ['an empty list of locations means all', 'Dovrania', [prefer(1, { location_ids: [] })], [general]],
  [
    'the highest goes first, and of equals the last',
    'Dovrania',
    [prefer(1, { sort_order: 2 }), prefer(2), prefer(3, { location_ids: [11] })],
    [general, forLocation, general],
  ],
  ['a spreadsheet is never grouped', 'Spreadsheet', [prefer(1)], [general.slice(0, 1)]],
])('invoice preferences: %s', (_, adapter, preferences, expected) => {
  // The title of a limited preference is looked up in the store, so location 11 has to be there
  // for its name to appear.
  const { wrapper: Store } = createTestStore({ locations: [location], roles: [], clients: [client] })
  const invoiceMethod = {
    id: 1,
    title: 'Facturen',
    adapter,
    sort_order: 1,
    default_preferences_client: grouped,
  }
  renderInTheme(
    <Store>
      <ClientInvoicePreferencesList client={client} invoiceMethod={invoiceMethod} preferences={preferences} />
    </Store>,
  )
  const rows = screen.getAllByRole('listitem').map(({ textContent }) => textContent)
  // The count is checked first, since the loop below looks at expected rows and would miss an
  // extra one, such as a default row that should be absent.
  expect(rows).toHaveLength(expected.length)
  for (const [index, texts] of expected.entries()) {
    for (const text of texts) expect(rows[index]).toContain(text)
    // An expectation of one text stands for a row without groupings: the spreadsheet case keeps
    // just the title, so no group_by text may appear although group_by_location is true in its
    // data.
    expect(rows[index]?.includes('group_by')).toBe(texts.length > 1)
  }
})

test('an open preference follows a colleague who changes it', async () => {
  const { wrapper: Store } = createTestStore({
    clientContacts: [],
    locations: [location],
    roles: [],
    tenantSettings: [],
  })
  // No default preferences are needed here, as the one preference is general and the default row
  // is left out.
  const invoiceMethod = { id: 1, title: 'Facturen', adapter: 'Dovrania' as const, sort_order: 1 }
  // Both renders go through the same element tree, so React keeps the list's state and the dialog
  // stays open while the preferences change.
  const list = (preferences: ClientInvoicePreference['preferences']) => (
    <Store>
      <ClientInvoicePreferencesList
        client={client}
        invoiceMethod={invoiceMethod}
        preferences={[prefer(1, { preferences })]}
      />
    </Store>
  )
  const { rerender } = renderInTheme(list(grouped))
  await userEvent.click(screen.getByRole('button', { name: '[edit]' }))
  expect(screen.getByRole('dialog').querySelector('[data-icon="ban"]'), 'not by itself').toBeTruthy()
  // The click stored the old preference in the list's state. The dialog shows the new month switch
  // because the list looks up the preference with the same id in its current props.
  rerender(list({ ...grouped, group_by_month: true }))
  const isOn = screen.getAllByRole<HTMLInputElement>('switch').map(({ checked }) => checked)
  expect(isOn).toEqual([true, false, false, true])
})

// Client 1 owns locations 11 and 12, so its list draws on pools 1, 2 and 5. Location 11 draws on
// its own pool 2 and the client's pool 1, but not on pool 5 of its sister location. Membership 4
// drops out as worker 99 does not exist, and membership 5 because pool 3 belongs to client 2.
test('a client and each of its locations have the favourites of the other too, each from its own pool', () => {
  const pool = { pool_type: 'Favorites' }
  const records = {
    pools: [
      { ...pool, id: 1, client_ids: [1] },
      { ...pool, id: 2, location_ids: [11] },
      { ...pool, id: 3, client_ids: [2] },
      { ...pool, id: 4, client_ids: [1], pool_type: 'Blacklist' },
      { ...pool, id: 5, location_ids: [12] },
    ],
    poolMembers: [
      { id: 1, pool_id: 1, worker_id: 5 },
      { id: 2, pool_id: 2, worker_id: 5 },
      { id: 3, pool_id: 1, worker_id: 4 },
      { id: 4, pool_id: 1, worker_id: 99 },
      { id: 5, pool_id: 3, worker_id: 4 },
      { id: 6, pool_id: 5, worker_id: 5 },
    ],
    locations: [location, { ...location, id: 12 }],
    workers: [
      { id: 4, user_id: 4 },
      { id: 5, user_id: 5 },
    ],
    users: [
      { id: 4, first_name: 'Zoë' },
      { id: 5, first_name: 'Anna' },
    ],
  }
  // Membership ids are compared rather than workers, because worker 5 is in several pools and has
  // to appear once for each. Anna's memberships 1, 2 and 6 come before Zoë's 3, although 3
  // precedes 6 by id.
  const list = (model: Client | Location) =>
    readInStore(() => usePoolMembers({ model, poolType: 'Favorites' }), records).map(
      ({ membership }) => membership.id,
    )
  expect([list(client), list(location)]).toEqual([
    [1, 2, 6, 3],
    [1, 2, 3],
  ])
})

// A client counts as unverified when its one contact waits for staff. With two contacts the same
// waiting state no longer makes it so.
test.each([
  ['Complete', 1, false],
  [null, 1, false],
  ['PendingStaffValidation', 1, true],
  ['PendingStaffValidation', 2, false],
])('a client whose contact is in state %s, one of %i, is unverified: %s', (signup_state, count, expected) => {
  const clientContacts = Array.from({ length: count }, (_, id) => ({ id: id + 1, client_id: 1, user_id: 7 }))
  const records = { clientContacts, users: [{ id: 7, signup_state }] }
  const state = readInStore(() => useClientVerificationState(client), records)
  // The contact is given exactly when the client is unverified, so one expected value serves for
  // both.
  expect([state.clientIsUnverified, Boolean(state.contact)]).toEqual([expected, expected])
})

// With two contacts the client itself no longer counts as unverified, so these cards are the way
// to accept the waiting one. User 1 gets a button and user 2, who is complete, gets none.
test('who signed up for a client can still be accepted when it has other contacts', () => {
  const records = {
    clientContacts: [1, 2].map((id) => ({ id, client_id: 1, user_id: id })),
    users: [
      { id: 1, created_at: '2026-01-05 09:00:00', signup_state: 'PendingStaffValidation' },
      { id: 2, created_at: '2026-01-05 09:00:00', signup_state: 'Complete' },
    ],
    signupFlows: [],
  }
  const { wrapper: Store } = createTestStore(records)
  renderInTheme(
    <Store>
      <WaitingContactCards client={client} />
    </Store>,
  )
  expect(screen.getAllByRole('button')).toHaveLength(1)
})

// A contact has rights when some location lists a role for it. An empty list for location 11, an
// empty object and null all come down to none.
test.each([
  [{ 11: ['Edit'] }, 'contact'],
  [{ 11: [] }, 'contact-without-rights'],
  [{}, 'contact-without-rights'],
  [null, 'contact-without-rights'],
])('a merge takes along the rights of a contact with %j', (location_roles, fate) => {
  const { wrapper: Store } = createTestStore({
    clients: [],
    locations: [],
    clientContacts: [{ id: 1, client_id: 1, user_id: 1, location_roles }],
  })
  renderInTheme(
    <Store>
      <MergePlan client={client} toClientId={2} />
    </Store>,
  )
  // The closing bracket ends the translation key; without it, looking for contact would also match
  // contact-without-rights.
  expect(screen.getByText(new RegExp(`${fate}\\]`))).toBeTruthy()
})

// The moment is late on Sunday 3 January 2027, so the week began on Monday 28 December. The Sunday
// before and the Monday after fall outside it, and the two shifts left share worker 5, who counts
// once.
test('the week of the booked shifts runs from Monday to Sunday, also over the new year', () => {
  const dates = ['2026-12-27', '2026-12-28', '2027-01-03', '2027-01-04']
  const shifts = dates.map((date, id) => ({ id, date, status: 'Booked', worker_id: 5 }) as Shift)
  const { booked, bookedWorkers } = summarizeClientShifts(shifts, new Date('2027-01-03T22:30:00Z'))
  expect([booked.map(({ date }) => date), bookedWorkers]).toEqual([['2026-12-28', '2027-01-03'], 1])
})

test('open shifts are one request by location, role and job', () => {
  const open = (id: number, date: string, job_id?: number) =>
    ({ id, date, starts_at: date, ends_at: date, location_id: 11, role_id: 2, job_id }) as Shift
  // Shifts 1 and 3 share job 3 and become one request from 4 to 9 June, although the later date
  // comes first in the input. Shift 2 has no job, which puts 0 in its key and keeps it apart.
  const requests = groupActiveRequests([
    open(1, '2025-06-09', 3),
    open(2, '2025-06-08'),
    open(3, '2025-06-04', 3),
  ])
  expect(requests.map(({ key, dateRange }) => [key, ...dateRange])).toEqual([
    ['11/2/3', '2025-06-04', '2025-06-09'],
    ['11/2/0', '2025-06-08', '2025-06-08'],
  ])
})

// The text is split at commas and semicolons, and blank parts are passed over, which is why null
// and an empty string are accepted. Each other part has to be an address once trimmed, so a single
// name among them fails the whole text.
test.each([
  [null, true],
  ['', true],
  [' facturen@bos.example ', true],
  ['facturen@bos.example; inkoop@bos.example', true],
  ['Jan van de administratie', false],
  ['facturen@bos.example, Jan', false],
])('invoices can be sent to %j: %s', (address, passes) => {
  expect(billingEmailSchema.safeParse(address).success).toBe(passes)
})
