// @vitest-environment jsdom
import { act, fireEvent, screen, within } from '@testing-library/react'
import { range } from 'es-toolkit'
import { useState } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { UserType } from '@/core/auth/user'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import {
  buildMarginFormula,
  buildResources,
  buildShift,
  buildWorkerAgreement,
  client,
  formulaLine,
  payoutMethod,
  worker,
} from '@/domain/rates/fixtures'
import { type LaborRelation, laborRelationKeys } from '@/domain/records/enumKeys'
import type { FlowConfigurationSettings } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { TenantSetting } from '@/domain/records/tenantSettings'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { EditShiftsForm } from './EditShiftsForm'

// Both the stubbed `fetch` and the tenant prefix live outside the rendered tree, so they would
// carry over into the next test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

const tenant = { id: 1, name: 'Vlot' } as Tenant

/**
 * Builds a shift on one fixed day that ends at 17:00: `shiftAt(1, '08:00')` starts at `2026-03-03
 * 08:00:00`. `fields` comes last, so it can replace the place, role or configuration too.
 */
const shiftAt = (id: number, start: string, fields: Partial<Shift> = {}) => {
  const date = '2026-03-03'
  const times = { date, starts_at: `${date} ${start}:00`, ends_at: `${date} 17:00:00` }
  return buildShift({ id, ...times, location_id: 3, role_id: 2, flow_configuration_id: 1, ...fields })
}

interface PageProps {
  shifts: Shift[]
  /** As a colleague leaves them. */
  changed: Shift[]
}

/**
 * Stands in for a page whose shifts change while the form is open. The button swaps the prop
 * without mounting the form anew, so what was typed has to survive next to the new records.
 */
function Page({ shifts, changed }: PageProps) {
  const [current, setCurrent] = useState(shifts)
  return (
    <>
      <button type="button" onClick={() => setCurrent(changed)}>
        Collega
      </button>
      <EditShiftsForm shifts={current} redirectTo={null} />
    </>
  )
}

const flow = (id: number, settings: FlowConfigurationSettings = {}) => ({
  ...{ id, title: `Flow ${id}`, sort_order: id, is_system_configuration: false, settings },
})

/**
 * A configuration that holds for one role, through the same kind of filter that the margin
 * formulas use.
 */
const forRole = (id: number, role_id: number, settings?: FlowConfigurationSettings) => ({
  ...flow(id, settings),
  filter: { q: [{ key: 'role_id', type: 'ModelId', operator: 'IN', values: [role_id] }] },
})

/**
 * Archived, yet still the job of the shifts that point to it.
 */
const job = {
  ...{ id: 8, title: { nl: 'Kok' }, can_have_shifts: true, settings: {} },
  archived_at: '2026-03-01 12:00:00',
}
/**
 * Not archived, but for role 6, whereas `shiftAt` makes shifts for role 2.
 */
const movedJob = { ...job, id: 9, archived_at: null, role_id: 6 }
/**
 * The job that does fit the usual role 2. The first margin formula below is limited to it.
 */
const cookJob = { ...movedJob, id: 10, role_id: 2 }

/**
 * For the cook's job the client pays 5 on top: a worker rate of 20 gives a client rate of 25. The
 * second formula has no lines, and there the tests expect both rates to be equal.
 */
const marginFormulas = [
  buildMarginFormula('WorkerRate', [formulaLine('SalaryBase'), formulaLine('MediationAmount', 5)], {
    ...{ id: 2, sort_order: 0 },
    shift_filter: { q: [{ key: 'job_id', type: 'ModelId', operator: 'IN', values: [cookJob.id] }] },
  }),
  buildMarginFormula('WorkerRate', null),
]

/**
 * A second way of paying out, used by the agreement of 16 for role 8. It lets a test tell a
 * shift's own payout method from the one that is agreed first.
 */
const selfBilling = { ...payoutMethod, id: 10 }
/** The porter's second one: the first goes for all roles. */
const workerRateAgreements = [
  buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15, vat_rate: 'None' }),
  buildWorkerAgreement(
    { type: 'Fixed', fixed_rate: 16, vat_rate: 'None', role_ids: [8] },
    { id: 2, sort_order: 2, payout_method_id: selfBilling.id },
  ),
]

/**
 * Matches on the client's name together with either role 8 or four workers. The test of the times
 * dialog reaches it once through each of these two branches.
 */
const nightTypes = {
  ...{ id: 1, title: 'Nacht', sort_order: 1 },
  shift_filter: {
    q: [
      { key: 'client.name', type: 'Text', operator: '=', value: client.name },
      {
        logic: 'Or',
        q: [
          { key: 'role_id', type: 'ModelId', operator: 'IN', values: [8] },
          { key: 'number_of_workers', type: 'Number', operator: '=', value: 4 },
        ],
      },
    ],
  },
} as const

/**
 * Configuration 1 sets nothing special. Number 4 allows a type of on-call shift, which brings a
 * switch into the rows, and number 5 fixes the rates at creation, so its shifts need prices before
 * they can be saved.
 */
const usualFlows = [
  flow(1),
  flow(4, { allowedOnCallShiftTypes: ['SleepAtLocation'] }),
  flow(5, { momentOfRateCalculation: 'ShiftCreation' }),
]

interface Agency {
  userType?: UserType
  flowConfigurations?: ReturnType<typeof flow>[]
}

/**
 * Renders the page with a filled store and returns the list of request bodies. That list is still
 * empty on return and grows as the form saves, so tests wait for its length before they read it.
 * `stored` holds shifts that the store knows apart from those the page passes.
 */
function show(
  props: PageProps,
  stored: Shift[] = [],
  tenantSettings: TenantSetting[] = [],
  { userType = 'Staff', flowConfigurations = usualFlows }: Agency = {},
) {
  const sent: { shifts: object[]; common_attributes?: object }[] = []
  // Records the body and answers with an empty object, which lets a save succeed. A request
  // without a JSON body would be rejected here, as `JSON.parse` throws on it.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  // The contact record gives user 1 the right to edit at location 3, which matters when a test
  // signs in as a client. There are no pools, so a configuration that only allows pools has
  // nothing to offer.
  const { wrapper: Store } = createTestStore(
    {
      ...buildResources({ marginFormulas, workerRateAgreements, payoutMethods: [payoutMethod, selfBilling] }),
      ...{
        shifts: stored,
        workers: [worker],
        placements: [],
        jobs: [job, movedJob, cookJob],
        pools: [],
        clients: [client],
        clientContacts: [{ id: 1, user_id: 1, location_roles: { 3: ['Edit'] } }],
      },
      shiftTypeSets: [nightTypes],
      shiftTypes: [{ id: 1, shift_type_set_id: 1, code: 'N', title: 'Nacht', shift_attributes: {} }],
      tenantSettings,
      locations: [{ id: 3, name: 'De Linde', client_id: 7 }],
      roles: [
        { id: 2, title: { nl: 'Kok' } },
        { id: 6, title: { nl: 'Ober' } },
        { id: 7, title: { nl: 'Barista' } },
        { id: 8, title: { nl: 'Portier' } },
      ],
      flowConfigurations,
    },
    { id: 1, type: userType },
  )
  // The store sits inside the tenant context and around the page, so the form finds both.
  renderInTheme(
    <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
      <Store>
        <Page {...props} />
      </Store>
    </TenantContext>,
  )
  return sent
}

/**
 * The async `act` also lets promises and renders that follow from the click finish. The name has
 * to match in full, and translations show as their key in brackets.
 */
const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })))

test('what is typed stays with its shift when a colleague moves that past another', async () => {
  const booked = { status: 'Booked' } as const
  const other = shiftAt(2, '09:00', booked)
  // Shift 1 starts first at 08:00 and then moves to 10:00, behind shift 2 at 09:00, so the two
  // trade places in the list.
  const sent = show({
    shifts: [shiftAt(1, '08:00', booked), other],
    changed: [other, shiftAt(1, '10:00', booked)],
  })
  // The first box belongs to shift 1, which is on top at this point.
  const [end] = screen.getAllByRole('textbox', { name: '[times], [until]' })
  await act(async () => fireEvent.change(end!, { target: { value: '18:30' } }))
  await press('Collega')
  await act(async () => fireEvent.submit(document.querySelector('form')!))
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // Shift 1 has the colleague's start and the typed end. Had the input stayed with the row's
  // position, 18:30 would have ended up at shift 2. The body keeps the order in which the form
  // opened.
  expect(sent[0]?.shifts).toMatchObject([
    { id: 1, start_time: '10:00', end_time: '18:30' },
    { id: 2, start_time: '09:00', end_time: '17:00' },
  ])
})

test('who only looks at a comment keeps what a colleague makes of it meanwhile', async () => {
  const comments = 'Neem je pasje mee'
  const sent = show({ shifts: [shiftAt(1, '08:00')], changed: [shiftAt(1, '08:00', { comments })] })
  await press('[add-comment]')
  // Found by its text, not with `press`: a search by role skips what an open dialog hides from
  // assistive technology.
  await act(async () => fireEvent.click(screen.getByText('Collega')))
  await press('[ok]')
  await press('[submit]')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // Confirming the dialog without typing must not put back the comment as it was when the dialog
  // opened.
  expect(sent[0]?.shifts).toMatchObject([{ comments }])
})

test('what a colleague has just saved stays, though the page has read the shifts before', async () => {
  // The page holds shift 2 as of 12:00:00, while the store has it as of 12:00:05 with a start at
  // 09:00. The later `updated_at` has to win, even though the page passes the older one.
  const read = [shiftAt(1, '08:00'), shiftAt(2, '08:00', { updated_at: '2026-03-01 12:00:00' })]
  const later = shiftAt(2, '09:00', { updated_at: '2026-03-01 12:00:05' })
  const sent = show({ shifts: read, changed: read }, [later])
  await act(async () => fireEvent.submit(document.querySelector('form')!))
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // Shift 1 isn't in the store, so it goes out as the page gave it.
  expect(sent[0]?.shifts).toMatchObject([{ start_time: '08:00' }, { start_time: '09:00' }])
})

// Each case gives what is left of the middle shift: one cancelled record, or an empty list when it
// is gone altogether.
test.each([
  ['cancels', (shift: Shift): Shift[] => [{ ...shift, status: 'Cancelled' }]],
  ['takes away', () => []],
])('the rest can be saved when a colleague %s a shift', async (_, change) => {
  const shifts = ['08:00', '09:00', '10:00'].map((start, index) =>
    shiftAt(index + 1, start, { status: 'Open' }),
  )
  const [first, lost, last] = shifts as [Shift, Shift, Shift]
  const sent = show({ shifts, changed: [first, ...change(lost), last] })
  // Looks the boxes up again on each call, so it types into the rows as they are then.
  const typeEnd = (row: number, value: string) => {
    const ends = screen.getAllByRole('textbox', { name: '[times], [until]' })
    return act(async () => fireEvent.change(ends[row]!, { target: { value } }))
  }
  await typeEnd(1, '18:30')
  await typeEnd(2, '19:30')
  await press('Collega')
  const save = () => act(async () => fireEvent.submit(document.querySelector('form')!))
  await save()
  // The first attempt sends nothing: the form holds on to the lost row until its user leaves it
  // out.
  expect(sent).toHaveLength(0)
  await press('[leave-out]')
  await save()
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // The remaining shifts are still saved as a group with common attributes, so losing the middle
  // one hasn't split them.
  expect(sent[0]?.common_attributes).toBeTruthy()
  // The 18:30 typed for shift 2 goes with it, while shift 3 keeps its 19:30 although it moved up
  // from the third row to the second.
  expect(sent[0]?.shifts).toMatchObject([
    { id: 1, start_time: '08:00', end_time: '17:00' },
    { id: 3, start_time: '10:00', end_time: '19:30' },
  ])
})

// Both shifts go from four open places to three. The first row has a typed 5 by then, which the
// new number must not silently replace.
test('who changes how many are needed sees that someone was booked meanwhile', async () => {
  const shiftFor = (id: number, number_of_workers: number) =>
    shiftAt(id, '08:00', { status: 'Open', number_of_workers })
  show({ shifts: [shiftFor(1, 4), shiftFor(2, 4)], changed: [shiftFor(1, 3), shiftFor(2, 3)] })
  const [count] = screen.getAllByRole('textbox', { name: '[number_of_workers]' })
  await act(async () => fireEvent.change(count!, { target: { value: '5' } }))
  // Typing alone gives no notice; it takes a change from outside as well.
  expect(screen.queryAllByText(/still-needed/)).toHaveLength(0)
  await press('Collega')
  // the other row has the new number by itself
  expect(screen.queryAllByText(/still-needed/)).toHaveLength(1)
})

// The present 60 serves as the upper limit here: 61 is marked invalid and 55 goes through.
test('a shift that asks for sixty can ask for a few less, not for more', async () => {
  const sent = show({ shifts: [shiftAt(1, '08:00', { status: 'Open', number_of_workers: 60 })], changed: [] })
  const count = screen.getByRole('textbox', { name: '[number_of_workers]' })
  const saveWith = async (value: string) => {
    await act(async () => fireEvent.change(count, { target: { value } }))
    await act(async () => fireEvent.submit(document.querySelector('form')!))
  }
  await saveWith('61')
  expect(count.getAttribute('aria-invalid')).toBe('true')
  await saveWith('55')
  // The match covers the whole list, so it also proves that the attempt with 61 sent nothing.
  await vi.waitFor(() => expect(sent).toMatchObject([{ shifts: [{ id: 1, number_of_workers: 55 }] }]))
})

test('rows follow what is chosen for all shifts, until a colleague books one', async () => {
  const open = { status: 'Open' } as const
  const shifts = [shiftAt(1, '08:00', open), shiftAt(2, '09:00', open)]
  show({ shifts, changed: [shifts[0]!, shiftAt(2, '09:00', { status: 'Booked' })] })
  // Configuration 1 brings no switches, so their number shows below whether the rows follow
  // configuration 4.
  expect(screen.queryAllByRole('switch')).toHaveLength(0)
  fireEvent.click(screen.getByRole('combobox', { name: /flow_configuration_id/ }))
  await act(async () => fireEvent.click(screen.getByRole('option', { name: 'Flow 4' })))
  expect(screen.queryAllByRole('switch')).toHaveLength(2)

  await press('Collega')
  // An open and a booked shift can't share their choices any longer. The rows fall back on their
  // own configuration 1, and the switches go with the choice that was made for both.
  expect(screen.queryByText(/no-longer-alike/)).not.toBeNull()
  expect(screen.queryAllByRole('switch')).toHaveLength(0)
  expect(screen.queryAllByText('De Linde')).toHaveLength(2)
})

// With role 8 the filter holds through the role, and with role 2 only through the typed number 4.
// An empty number means that nothing is typed.
test.each([
  ['client', 8, ''],
  ['number that was just typed', 2, '4'],
])('the times of all rows offer the types that go with the %s', async (_, role_id, number) => {
  // The shifts come without their client, so its name has to be found through other records for
  // the filter to match.
  const fields = { role_id, client: undefined, status: 'Open' } as const
  const shifts = [shiftAt(1, '08:00', fields), shiftAt(2, '09:00', fields)]
  show({ shifts, changed: shifts })
  for (const input of number ? screen.getAllByRole('textbox', { name: /number_of_workers/ }) : []) {
    fireEvent.change(input, { target: { value: number } })
    // Leaving the field completes the input, before the dialog asks which types match.
    await act(async () => fireEvent.blur(input))
  }
  await press('[change-times]')
  expect(within(screen.getByRole('dialog')).queryByRole('combobox', { name: '[type]' })).not.toBeNull()
})

test('booked shifts get the rates that hold by now together, and who has none is named', async () => {
  // The old rate of 14 differs from both agreed rates, 15 and 16, so the outcome shows which rows
  // were recalculated.
  const booked = { status: 'Booked', worker_rate: 14, client_rate: 14 } as const
  // one more than show at once, so that the last row isn't there yet
  const shifts = [5, 5, 5, 5, 5, 6, 5].map((worker_id, index) =>
    shiftAt(index + 1, '08:00', { ...booked, worker_id }),
  )
  // the worker was an employee then, and works for themselves by now
  shifts.push(shiftAt(8, '08:00', { ...booked, worker_id: 5, payout_method_id: 9 }))
  // they were paid otherwise then, and still may be, but what is agreed first by now is something else
  shifts.push(shiftAt(9, '08:00', { ...booked, worker_id: 5, role_id: 8, payout_method_id: selfBilling.id }))
  const sent = show({ shifts, changed: shifts })
  fireEvent.click(screen.getAllByRole('button', { name: '[recalculate-rates]' })[0]!)
  // The notice has to be there before saving, since it appears once the recalculation is done.
  await screen.findByText(/not-recalculated/)
  expect(screen.queryByText(/PayoutIsKept/)).not.toBeNull()
  expect(screen.queryByText(/MissingRateInformation/)).not.toBeNull()
  expect(screen.queryByText(/PaidOutInAnotherWay/)).not.toBeNull()
  await act(async () => fireEvent.submit(document.querySelector('form')!))
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // The sixth is for worker 6, who isn't in the store, and keeps 14. The eighth keeps 14 because
  // of its payout method. The ninth gets 16 from the agreement for role 8, and the others get 15.
  expect(sent[0]?.shifts.map((shift) => (shift as Shift).worker_rate)).toEqual([
    15, 15, 15, 15, 15, 14, 15, 14, 16,
  ])
})

// Choosing configuration 5 makes prices compulsory for shifts that have none, so the first save is
// held back until the dialog has filled them in.
test('shifts that get fixed prices are saved once all have them', async () => {
  const shifts = [1, 2].map((id) =>
    shiftAt(id, '08:00', { status: 'Open', worker_rate: null, client_rate: null }),
  )
  const sent = show({ shifts, changed: shifts })
  fireEvent.click(screen.getByRole('combobox', { name: /flow_configuration_id/ }))
  await act(async () => fireEvent.click(screen.getByRole('option', { name: 'Flow 5' })))
  const save = () => act(async () => fireEvent.submit(document.querySelector('form')!))
  await save()
  expect(sent).toHaveLength(0)
  await press('[change-rate.title]')
  // Searched within the dialog, as rows can have a worker rate box of the same name.
  const dialog = within(screen.getByRole('dialog'))
  const amount = dialog.getByRole('textbox', { name: '[worker_rate]' })
  await act(async () => fireEvent.change(amount, { target: { value: '30' } }))
  await act(async () => fireEvent.click(dialog.getByRole('button', { name: '[submit]' })))
  await save()
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // One amount reaches both shifts. The client rate follows it at 30 without the extra 5, which
  // belongs to the cook's job.
  expect(sent[0]?.shifts).toMatchObject(Array(2).fill({ worker_rate: 30, client_rate: 30 }))
})

// Neither job could be picked for these shifts of role 2 by its own data: one is archived, the
// other is for role 6. The link that exists must survive a save all the same.
test.each([
  ['was put away', job],
  ['is for another role', movedJob],
])('shifts keep their job after it %s, until someone takes them out of it', async (_, { id: job_id }) => {
  const shifts = [shiftAt(1, '08:00', { status: 'Open', job_id })]
  const sent = show({ shifts, changed: shifts })
  const save = () => act(async () => fireEvent.submit(document.querySelector('form')!))
  await save()
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.common_attributes).toMatchObject({ link_to_job: 'Existing', job_id })

  await act(async () => fireEvent.click(screen.getByRole('radio', { name: /None/ })))
  await save()
  // The second request comes from the same form, which stays usable after a save. Taking the
  // shifts out of the job sends an explicit null.
  await vi.waitFor(() => expect(sent).toHaveLength(2))
  expect(sent[1]?.common_attributes).toMatchObject({ link_to_job: 'None', job_id: null })
})

// There is a job for role 6, so the link stays on `Existing` for Ober; role 7 has none, so Barista
// falls to `None`. Going back to Kok has to restore job 10 in both cases, though the choice in
// between was different.
test.each([
  ['Ober', 'Existing'],
  ['Barista', 'None'],
])('shifts that were %s for a moment are still of their job', async (otherRole, link_to_job) => {
  const shifts = [shiftAt(1, '08:00', { status: 'Open', job_id: cookJob.id })]
  const sent = show({ shifts, changed: shifts })
  const chooseRole = async (name: string) => {
    fireEvent.click(screen.getByRole('combobox', { name: /role_id/ }))
    await act(async () => fireEvent.click(screen.getByRole('option', { name })))
  }
  await chooseRole(otherRole)
  expect(screen.getByRole<HTMLInputElement>('radio', { name: new RegExp(link_to_job) }).checked).toBe(true)
  await chooseRole('Kok')
  await act(async () => fireEvent.submit(document.querySelector('form')!))
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.common_attributes).toMatchObject({ link_to_job: 'Existing', job_id: cookJob.id })
})

// Three ways in which role 6 can't be served: no configuration matches it, the one that does
// allows no presets, or it allows only pools while the store has none.
test.each([
  ['has no rules for', []],
  ['makes no shifts of', [forRole(2, 6, { allowedShiftFlowPresets: [] })]],
  ['has no pool for', [forRole(2, 6, { allowedShiftAudiences: ['Pool'] })]],
])('a client reads that the agency %s the role that was chosen, until it is another', async (_, others) => {
  const shifts = [shiftAt(1, '08:00', { status: 'Open' })]
  // The first configuration covers role 2 alone, so the shifts are fine until the role changes.
  const flowConfigurations = [forRole(1, 2), ...others]
  const sent = show({ shifts, changed: shifts }, [], [], { userType: 'Client', flowConfigurations })
  const saveAs = async (name: string) => {
    fireEvent.click(screen.getByRole('combobox', { name: /role_id/ }))
    await act(async () => fireEvent.click(screen.getByRole('option', { name })))
    await act(async () => fireEvent.submit(document.querySelector('form')!))
  }
  expect(screen.queryByText('[client]')).toBeNull()
  await saveAs('Ober')
  expect(screen.queryByText('[client]')).not.toBeNull()
  // The message also blocks the save, so the request that follows can only come from the return to
  // Kok.
  expect(sent).toHaveLength(0)
  await saveAs('Kok')
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // The configuration comes back with the role, without being chosen again.
  expect(sent[0]?.common_attributes).toMatchObject({ role_id: 2, flow_configuration_id: 1 })
})

test('the client’s price goes by what is chosen for the shifts now, also in rows that show later', async () => {
  // The price as the formula for the cook's job gives it: 20 plus 5 makes 25.
  const priced = { worker_rate: 20, client_rate: 25, margin_formula_id: 2 }
  // `range` leaves out its end, so this makes the eight shifts 1 to 8.
  const shifts = range(1, 9).map((id) =>
    shiftAt(id, '08:00', { status: 'Open', flow_configuration_id: 5, job_id: cookJob.id, ...priced }),
  )
  const sent = show({ shifts, changed: shifts })
  // a price for all waits for the last row
  const findChangeForAll = () => screen.queryByRole('button', { name: '[change-rate.title]' })
  expect(findChangeForAll()).toBeNull()
  await act(async () => fireEvent.click(screen.getByRole('radio', { name: /None/ })))
  await act(async () => fireEvent.submit(document.querySelector('form')!))
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  // Out of the job, the formula for it no longer applies: the worker rate stays 20 and the client
  // rate drops from 25 to 20.
  const repriced = { worker_rate: 20, client_rate: 20, margin_formula_id: 1 }
  // Checks all eight, so rows that weren't on screen when the job was dropped have to be repriced
  // as well.
  expect(sent[0]?.shifts).toMatchObject(shifts.map(() => repriced))
  expect(findChangeForAll()).toBeTruthy()
})

// The contract setting leaves only `Salaried`, while the shift is still `SelfEmployed`. Saving
// untouched must not convert it, and after a switch to `Salaried` the way back is still open.
test('open shifts stay for freelancers when the agency stops with them, until someone chooses', async () => {
  const priced = { worker_rate: 20, client_rate: 25, flow_configuration_id: 5 }
  const shifts = [shiftAt(1, '08:00', { status: 'Open', labor_relation: 'SelfEmployed', ...priced })]
  const sent = show(
    { shifts, changed: shifts },
    [],
    [{ id: 1, type: 'Contract', settings: { labor_relations: ['Salaried'] } }],
  )
  const save = async (labor_relation: LaborRelation) => {
    await act(async () => fireEvent.submit(document.querySelector('form')!))
    // Looks at the latest request. Successive calls expect different relations, so an earlier
    // request can't pass for the new one.
    await vi.waitFor(() => expect(sent.at(-1)?.common_attributes).toMatchObject({ labor_relation }))
  }
  await save('SelfEmployed')
  for (const relation of ['Salaried', 'SelfEmployed'] as const) {
    fireEvent.click(screen.getByRole('combobox', { name: /labor_relation/ }))
    // Picked by position, which relies on the list offering the relations in the order of
    // `laborRelationKeys`.
    const option = screen.getAllByRole('option')[laborRelationKeys.indexOf(relation)]!
    await act(async () => fireEvent.click(option))
    await save(relation)
  }
})

test('only the shifts whose own rules fix prices beforehand ask for them', async () => {
  const open = (id: number, fields: Partial<Shift>) => shiftAt(id, '08:00', { status: 'Open', ...fields })
  const shifts = [
    open(1, { flow_configuration_id: 5, worker_rate: 15, client_rate: 30 }),
    open(2, { flow_configuration_id: 1, worker_rate: null, client_rate: null }),
  ]
  const sent = show({ shifts, changed: shifts })
  // One box for two shifts: configuration 5 asks for a price and configuration 1 doesn't.
  expect(screen.queryAllByRole('textbox', { name: '[worker_rate]' })).toHaveLength(1)
  await act(async () => fireEvent.submit(document.querySelector('form')!))
  await vi.waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.shifts).toMatchObject([{ worker_rate: 15 }, { id: 2 }])
  // a colleague may have booked someone at a price just now
  expect(sent[0]?.shifts[1]).not.toHaveProperty('worker_rate')
})

// From 22:45 to 00:45 is two hours on across midnight, and the reverse is two hours back, so the
// date may have to move along. From 07:00 to 09:00 no midnight is crossed, so there is nothing to
// ask.
test.each([
  ['22:45', '00:45', true],
  ['00:45', '22:45', true],
  // another type of shift on that day
  ['22:45', '07:00', false],
  ['07:00', '09:00', false],
])('a start at %s that becomes %s may be meant for another day: %s', async (before, after, expected) => {
  const shifts = [shiftAt(1, before, { status: 'Booked' })]
  show({ shifts, changed: shifts })
  const start = screen.getByRole('textbox', { name: '[times], [from]' })
  await act(async () => fireEvent.change(start, { target: { value: after } }))
  // The question shows by its title. It should come up right after the change, before anything is
  // saved.
  expect(Boolean(screen.queryByText('[title]'))).toBe(expected)
})
