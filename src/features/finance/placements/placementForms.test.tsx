// @vitest-environment jsdom
import { act, cleanup, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useStore } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { findFittingTypes, startPlacement } from '@/blocks/placements/newPlacement'
import { setTenantUrlPrefix } from '@/core/api/url'
import { keyRecords } from '@/core/store/resource'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { buildMarginFormula } from '@/domain/rates/fixtures'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Placement, PlacementType } from '@/domain/records/shifts'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { CreatePlacementForm } from './CreatePlacementForm'
import { EditPlacementForm } from './EditPlacementForm'
import { PlacementEditTab } from './PlacementTabs'

/**
 * Has a single role, so a new placement can fill it in by itself, and the same labor relation as
 * the types below.
 */
const worker = { id: 5, role_ids: [2], labor_relations: ['Salaried'] } as unknown as Worker
/**
 * Both belong to client 7. The other client has no locations, which makes it fit for trying a
 * change of client.
 */
const locations = [31, 32].map((id) => ({ id, client_id: 7, name: `Hal ${id}` }) as Location)
const client = { id: 7, name: 'Zorgplein', locations } as Client
const otherClient = { id: 8, name: 'Bakkerij' } as Client

/**
 * Fits the worker and sets no condition unless the fields say otherwise: they are spread last and
 * so replace the defaults.
 */
const placementType = (id: number, fields: Partial<PlacementType> = {}): PlacementType => ({
  ...{ id, title: `Type ${id}`, labor_relation: 'Salaried', shift_filter: { q: [] }, sort_order: id },
  ...{ allow_manual_placement: true, allow_automatic_placement: false, default_placement_settings: {} },
  ...fields,
})
/**
 * Fits only at the given locations. With 99, which no client here has, it fits nowhere.
 */
const onlyAt = (id: number, ...values: number[]) =>
  placementType(id, {
    shift_filter: { q: [{ key: 'location_id', type: 'ModelId', operator: 'IN', values }] },
  })

test('a new placement starts with all that can be only one thing', () => {
  const month = placementType(1, {
    default_placement_settings: { auto_extend_with_x_days: 30, max_hours_per_week: 20 },
  })
  // No client is given: client 7 has to follow from the location.
  const context = { worker, location: locations[0], placementTypes: [month], today: '2026-03-01' }
  // The last day is the first day plus the 30 days of the type: 1 March becomes 31 March.
  expect(startPlacement(context)).toMatchObject({
    ...{ worker_id: 5, client_id: 7, location_ids: [31], role_id: 2, placement_type_id: 1 },
    ...{ valid_from: '2026-03-01', valid_through: '2026-03-31' },
    settings: { max_hours_per_week: 20, rate_agreement_for_worker: { type: 'None' } },
  })
  // With two types to choose from none is filled in, and so there are no extra days from which a
  // last day could follow.
  expect(startPlacement({ ...context, placementTypes: [month, placementType(2)] })).toMatchObject({
    ...{ placement_type_id: undefined, valid_through: null },
  })
})

// Type 2 holds at location 31 only. That is enough when the whole client is meant, but not when 32
// is chosen as well. Type 3 asks for location 99 and drops out in both cases.
test.each([
  ['all types that fit the client when no location is chosen', [], [1, 2]],
  ['those that fit each location', [31, 32], [1]],
])('a placement can be of %s', (_rule, location_ids, expected) => {
  const types = [placementType(1), onlyAt(2, 31), onlyAt(3, 99)]
  const situation = { worker_id: 5, client_id: 7, role_id: 2, location_ids }
  expect(findFittingTypes(types, situation, { clients: [client] })?.map(({ id }) => id)).toEqual(expected)
  // Without a role it can't be said yet what fits, which is told by undefined and not by an empty
  // list.
  expect(findFittingTypes(types, { ...situation, role_id: undefined }, { clients: [] })).toBeUndefined()
})

/**
 * The bodies of the requests that a form made, emptied before each test.
 */
let sent: unknown[]

beforeEach(() => {
  // Only the date is faked, so the timers that waitFor and the simulated user rely on keep
  // running. A fixed day is needed for the expected first and last days.
  vi.useFakeTimers({ now: new Date('2026-03-01T12:00:00Z'), toFake: ['Date'] })
  sent = []
  // Keeps what was sent and answers without records, so after creating there is no placement to
  // redirect to.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return Response.json({ data: [] })
  })
  setTenantUrlPrefix(1)
})
afterEach(() => {
  vi.useRealTimers()
})

/** Clients pay what employees earn with a margin on top, and agree on a rate for others and for events. */
const marginFormulas = [
  buildMarginFormula('ClientRate', null, {
    ...{ id: 3, sort_order: 0 },
    shift_filter: { q: [{ key: 'flow_configuration_id', type: 'ModelId', operator: 'IN', values: [8] }] },
  }),
  buildMarginFormula('WorkerRate', null, { labor_relation: 'Salaried' }),
  buildMarginFormula('ClientRate', null, { id: 2, sort_order: 2 }),
]

/**
 * Its title is the name of the switch that a test below looks for.
 */
const costComponents = [
  { id: 4, title: 'Parkeren', type: 'Expenses', expense_settings: { expense_type: 'Amount' } },
]

/**
 * Carries the store out of the rendered tree. It is empty until the first render.
 */
interface Seen {
  store?: ReturnType<typeof useStore>
}

function StoreReader({ seen }: { seen: Seen }) {
  // A hook can read the store only within its provider, so this component does that and leaves it
  // in the object that the test holds.
  Object.assign(seen, { store: useStore() })
  return null
}

/**
 * Renders a form with a store that has just enough records, and returns ways to change things
 * while the form is open, as a colleague would.
 */
function show(
  form: ReactNode,
  placementTypes: PlacementType[],
  flowIds: number[] = [],
  shifts: TestRecords['shifts'] = [],
  placements: TestRecords['placements'] = [],
) {
  // The filter is null, so a flow sets no condition. Its id is what counts: the first margin
  // formula asks for flow 8.
  const flowConfigurations = flowIds.map((id) => ({ id, filter: null, sort_order: 1 }))
  const { atoms, wrapper: Store } = createTestStore(
    {
      ...{ workers: [worker], clients: [client, otherClient], locations, placementTypes },
      roles: [{ id: 2, title: {} }],
      ...{ clientContacts: [], costComponents, payoutMethods: [], salaryHouses: [], shiftTypes: [] },
      ...{ shiftTypeSets: [], tenantSettings: [], users: [], marginFormulas },
      ...{ flowConfigurations, shifts, placements },
    },
    { id: 1, type: 'Staff' },
  )
  const seen: Seen = {}
  // Used for the first render and for later ones alike. The same surroundings keep React from
  // mounting the form anew, which would lose what was typed.
  const surround = (content: ReactNode) => (
    <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
      <Store>
        {content}
        <StoreReader seen={seen} />
      </Store>
    </TenantContext>
  )
  const { rerender } = renderInTheme(surround(form))
  return {
    // Renders the form again with other props, and keeps its state.
    change: (next: ReactNode) => rerender(surround(next)),
    // Empties the placements in the store. Within act the components have rendered again before
    // the test goes on.
    deletePlacements: () => act(async () => seen.store?.set(atoms.placements!, keyRecords([]))),
    // Replaces all types in the store, so a type that isn't passed is gone.
    saveTypes: (...types: PlacementType[]) =>
      act(async () => seen.store?.set(atoms.placementTypes!, keyRecords(types))),
  }
}

test('the type that is chosen brings its settings and the last day', async () => {
  const user = userEvent.setup()
  const month = placementType(1, {
    default_placement_settings: { auto_extend_with_x_days: 30, max_hours_per_week: 20 },
  })
  // The second type is there so that none is chosen beforehand and the choice itself is tested.
  show(<CreatePlacementForm worker={worker} client={client} />, [month, placementType(2)])
  await user.click(screen.getByRole('combobox', { name: '[placement_type_id]' }))
  await user.click(screen.getByRole('option', { name: /Type 1/ }))
  // Shows only when there are both a last day and extra days, so the type has brought both. Texts
  // appear as their key in brackets in these tests.
  expect(screen.getByText('[goes-on-after-last-day]')).toBeTruthy()
  await user.click(screen.getByRole('button', { name: '[create-placement]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  // Of the type's settings 20 hours a week arrive, and 30 days after 1 March makes 31 March. What
  // the type doesn't mention is completed, such as the client's rate agreement.
  expect(sent[0]).toMatchObject({
    ...{ placement_type_id: 1, valid_from: '2026-03-01', valid_through: '2026-03-31' },
    settings: { max_hours_per_week: 20, rate_agreement_for_client: { type: 'None' } },
  })
})

test('a placement starts today when its page was opened on an earlier day, unless that day was in sight', async () => {
  const user = userEvent.setup()
  const { change } = show(<CreatePlacementForm worker={worker} />, [placementType(1)])
  // Moving the clock makes nothing render, so the form is rendered again after it, with the same
  // props.
  const waitUntil = (day: string) => {
    vi.setSystemTime(`${day}T08:00:00Z`)
    change(<CreatePlacementForm worker={worker} />)
  }
  // No client is chosen yet, so the date fields aren't on screen and the first day may still move
  // from 1 to 4 March.
  waitUntil('2026-03-04')
  await user.click(screen.getByRole('combobox', { name: '[client_id]' }))
  await user.click(screen.getByRole('option', { name: /Zorgplein/ }))
  // By now the dates have been in sight, so the first day has to stay 4 March although it is the
  // 6th.
  waitUntil('2026-03-06')
  await user.click(screen.getByRole('button', { name: '[create-placement]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]).toMatchObject({ valid_from: '2026-03-04' })
})

test('what a colleague changes in the type counts on a page that was opened before, not over what was typed', async () => {
  const user = userEvent.setup()
  // Makes the same type with another fixed price for parking, another maximum of hours and, if
  // given, extra days.
  const withParking = (fixed_value: number, max_hours_per_week: number, auto_extend_with_x_days?: number) => {
    const declaration_settings = {
      declarable_expenses: [{ cost_component_id: 4, settings: { fixed_value } }],
    }
    return placementType(1, {
      default_placement_settings: { max_hours_per_week, auto_extend_with_x_days, declaration_settings },
    })
  }
  const { saveTypes } = show(<CreatePlacementForm worker={worker} />, [withParking(5, 40, 30)])
  // Comes before a client is chosen, so the settings aren't on screen yet and the 36 hours have to
  // replace the 40.
  await saveTypes(withParking(6, 36, 30))
  await user.click(screen.getByRole('combobox', { name: '[client_id]' }))
  await user.click(screen.getByRole('option', { name: /Zorgplein/ }))
  const hoursPerWeek = screen.getByRole('textbox', { name: '[max_hours_per_week]' })
  expect(hoursPerWeek).toHaveProperty('value', '36,00')
  await user.clear(hoursPerWeek)
  await user.type(hoursPerWeek, '24')
  // Leaving the field makes sure that the typed value has been taken over before the type changes
  // again.
  await user.tab()
  // This time the settings are in sight and one of them was typed over. The type now has 32 hours,
  // another price and no extra days.
  await saveTypes(withParking(7, 32))
  await user.click(screen.getByRole('button', { name: '[create-placement]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  // The typed 24 hours stay and don't become 32. The price that nobody touched follows to 7, and
  // without extra days the last day goes.
  expect(sent[0]).toMatchObject({
    valid_through: null,
    settings: {
      max_hours_per_week: 24,
      declaration_settings: { declarable_expenses: [{ settings: { fixed_value: 7 } }] },
    },
  })
})

test('another type takes back what the first one brought, but not what was typed', async () => {
  const user = userEvent.setup()
  // The first type brings two maximums and the second brings neither, so it shows for each whether
  // it is taken back.
  const types = [
    placementType(1, { default_placement_settings: { max_hours_per_week: 20, max_hours_per_shift: 8 } }),
    placementType(2, { default_placement_settings: { auto_extend_with_x_days: 30 } }),
  ]
  show(<CreatePlacementForm worker={worker} client={client} />, types)
  const choose = async (name: RegExp) => {
    await user.click(screen.getByRole('combobox', { name: '[placement_type_id]' }))
    await user.click(screen.getByRole('option', { name }))
  }
  await choose(/Type 1/)
  const hoursPerShift = screen.getByRole('textbox', { name: '[max_hours_per_shift]' })
  await user.clear(hoursPerShift)
  // Typed over the 8 that the type brought, which makes it the user's own value.
  await user.type(hoursPerShift, '9')
  await user.tab()
  await choose(/Type 2/)
  await user.click(screen.getByRole('button', { name: '[create-placement]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  // The 20 hours a week came from the first type and go with it, the typed 9 stays, and the 30
  // days come from the second type.
  expect(sent[0]).toMatchObject({
    settings: { max_hours_per_week: null, max_hours_per_shift: 9, auto_extend_with_x_days: 30 },
  })
})

test('the last day of a type that goes on by itself goes with that type', async () => {
  const user = userEvent.setup()
  const month = placementType(1, { default_placement_settings: { auto_extend_with_x_days: 30 } })
  show(<CreatePlacementForm worker={worker} client={client} />, [month, placementType(2)])
  // The first choice brings 31 March as the last day, and the second has to take it away again.
  for (const name of [/Type 1/, /Type 2/]) {
    await user.click(screen.getByRole('combobox', { name: '[placement_type_id]' }))
    await user.click(screen.getByRole('option', { name }))
  }
  await user.click(screen.getByRole('button', { name: '[create-placement]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]).toMatchObject({
    valid_through: null,
    settings: { auto_extend_with_x_days: null },
  })
})

test('a last day that was chosen stays when the first day and the type change', async () => {
  const user = userEvent.setup()
  // Gives type 1 with 30 extra days and type 2 with 60.
  const types = [30, 60].map((auto_extend_with_x_days, index) =>
    placementType(index + 1, { default_placement_settings: { auto_extend_with_x_days } }),
  )
  show(<CreatePlacementForm worker={worker} client={client} />, types)
  const chooseType = async (name: RegExp) => {
    await user.click(screen.getByRole('combobox', { name: '[placement_type_id]' }))
    await user.click(screen.getByRole('option', { name }))
  }
  // Dates are typed as day, month and year, so 5-3-2026 is 5 March. The tab leaves the field, as a
  // user would.
  const fillIn = async (name: string, date: string) => {
    const input = screen.getByLabelText(name)
    await user.clear(input)
    await user.type(input, date)
    await user.tab()
  }
  await chooseType(/Type 1/)
  await fillIn('[valid_through]', '31-12-2026')
  await fillIn('[valid_from]', '5-3-2026')
  await chooseType(/Type 2/)
  await user.click(screen.getByRole('button', { name: '[create-placement]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  // A last day worked out from the new values would be 4 May, 60 days after 5 March. The chosen 31
  // December stays, while the 60 days themselves are taken from the type.
  expect(sent[0]).toMatchObject({
    ...{ valid_from: '2026-03-05', valid_through: '2026-12-31' },
    settings: { auto_extend_with_x_days: 60 },
  })
})

test('expenses that a type brought can be ruled out, whatever was ticked before', async () => {
  const user = userEvent.setup()
  const declaration_settings = { declarable_expenses: [{ cost_component_id: 4, settings: {} }] }
  const types = [placementType(1), placementType(2, { default_placement_settings: { declaration_settings } })]
  show(<CreatePlacementForm worker={worker} client={client} />, types)
  // Looks the switch up each time, since it may have been rendered anew in between.
  const toggle = () => user.click(screen.getByRole('switch', { name: 'Parkeren' }))
  // Ticked and unticked again, so the list has been touched but is empty before the type brings
  // its own expenses.
  await toggle()
  await toggle()
  await user.click(screen.getByRole('combobox', { name: '[placement_type_id]' }))
  await user.click(screen.getByRole('option', { name: /Type 2/ }))
  // The type has switched the expense on, so this switches it off. The empty list has to be sent
  // as such and not be filled from the type again.
  await toggle()
  await user.click(screen.getByRole('button', { name: '[create-placement]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]).toMatchObject({ settings: { declaration_settings: { declarable_expenses: [] } } })
})

test('a client rate is agreed only where it counts', () => {
  // Counts the choices of a kind of rate: one for the worker, and a second when the client's rate
  // is to be agreed too. The cleanup removes the form of the former call, which would be counted
  // as well.
  const ratesFor = (labor_relation: LaborRelation, flowId = 7) => {
    cleanup()
    const types = [placementType(1, { labor_relation })]
    show(<CreatePlacementForm worker={worker} client={client} />, types, [flowId])
    return screen.getAllByRole('radiogroup', { name: '[type]' }).length
  }
  // For an employee in flow 7 the client rate follows from what the worker earns, which leaves one
  // choice. For a self-employed worker no worker rate formula holds, and for flow 8 the first
  // formula takes precedence, so both have two.
  expect([ratesFor('Salaried'), ratesFor('SelfEmployed'), ratesFor('Salaried', 8)]).toEqual([1, 2, 2])
})

test('of a new placement is told how many shifts in its days and places keep the price they were booked at', () => {
  const booked = {
    ...{ id: 1, status: 'Booked', date: '2026-03-05' },
    ...{ worker_id: 5, client_id: 7, role_id: 2, location_id: 31 },
  } as const
  // Each differs from the booked shift in one field that rules it out: a day before 1 March,
  // another status, another location or another worker.
  const others = [
    { date: '2026-02-27' },
    { status: 'Declared' },
    { location_id: 32 },
    { worker_id: 6 },
  ] as const
  // The ids run on from 2, so no two shifts share one.
  const shifts = [booked, ...others.map((fields, index) => ({ ...booked, ...fields, id: index + 2 }))]
  // Client 7 comes from the location, and the only type is filled in at once, so the notice shows
  // without any clicking.
  show(<CreatePlacementForm worker={worker} location={locations[0]} />, [placementType(1)], [], shifts)
  expect(screen.getByText(/booked-shifts/).textContent).toBe('[booked-shifts]')
})

test('without a type that fits there is nothing to fill in', () => {
  // The only type asks for location 99, which the client doesn't have.
  show(<CreatePlacementForm worker={worker} client={client} />, [onlyAt(3, 99)])
  expect(screen.getByText('[no-placement-types-found]')).toBeTruthy()
  expect(screen.queryByText('[placement-details]')).toBeNull()
})

test('a placement of a whole client is saved as it is, without a week that nobody entered', async () => {
  // The null for the locations stands for the whole client, and there is no week_schedule in the
  // settings.
  const placement: Placement = {
    ...{ id: 9, mode: 'Manual', placement_type_id: 1, worker_id: 5, client_id: 7, role_id: 2 },
    ...{ valid_from: '2026-01-01', client_contact_user_ids: [], location_ids: null, client, worker },
    description: 'Inval',
    settings: { max_hours_per_week: 20 },
  }
  show(<EditPlacementForm placement={placement} redirectTo={null} />, [])
  expect(screen.getByDisplayValue('Inval')).toBeTruthy()
  await act(async () => screen.getByRole('button', { name: '[submit]' }).click())
  await waitFor(() => expect(sent).toHaveLength(1))
  // The null has to come through unchanged, and not as an empty list.
  expect(sent[0]).toMatchObject({ description: 'Inval', location_ids: null })
  // Completing the settings for the form must not add a week to a placement that had none.
  expect(sent[0]).not.toHaveProperty('settings.week_schedule')
})

test('what was typed for a placement can still be read after a colleague deleted it', async () => {
  const user = userEvent.setup()
  // Has no worker or client of its own, only their ids, so the names that the form shows have to
  // come from the store.
  const placement = {
    ...{ id: 9, mode: 'Manual', placement_type_id: 1, worker_id: 5, client_id: 7, role_id: 2 },
    ...{ valid_from: '2026-01-01', client_contact_user_ids: [], location_ids: null, settings: {} },
  } as unknown as Placement
  // The last argument puts the placement in the store, from which the tab reads it.
  const { deletePlacements } = show(<PlacementEditTab placement={placement} />, [], [], [], [placement])
  await user.type(screen.getByRole('textbox', { name: '[notes_for_client]' }), 'Loon verhoogd')
  await deletePlacements()
  // The form is still the same one, since the last stored placement is held after the deletion.
  expect(screen.getByDisplayValue('Loon verhoogd')).toBeTruthy()
  // The given placement has no client, so this name shows that the stored one is held and the form
  // hasn't fallen back on the given one.
  expect(screen.getByText('Zorgplein')).toBeTruthy()
})

test('a new placement of a whole client is not limited to an empty list of locations', async () => {
  show(<CreatePlacementForm worker={worker} client={client} />, [placementType(1)])
  await act(async () => screen.getByRole('button', { name: '[create-placement]' }).click())
  // Nobody chose a location, and the form's empty choice has to be sent as null.
  await waitFor(() => expect(sent).toMatchObject([{ client_id: 7, location_ids: null }]))
})

test('after a look at another client a new placement is still for the chosen location', async () => {
  const user = userEvent.setup()
  show(<CreatePlacementForm worker={worker} location={locations[0]} />, [placementType(1)])
  // Goes to the other client and back again, so the location has to disappear first and then
  // return.
  for (const name of [/Bakkerij/, /Zorgplein/]) {
    await user.click(screen.getByRole('combobox', { name: '[client_id]' }))
    await user.click(screen.getByRole('option', { name }))
    // Only the second pattern matches this name, so the location is expected just when its own
    // client is chosen.
    expect(Boolean(screen.queryByText('Hal 31'))).toBe(name.test('Zorgplein'))
  }
  await user.click(screen.getByRole('button', { name: '[create-placement]' }))
  await waitFor(() => expect(sent).toMatchObject([{ client_id: 7, location_ids: [31] }]))
})

test('only a placement that staff made can be changed', async () => {
  const placement: Placement = {
    ...{ id: 9, mode: 'Manual', placement_type_id: 1, worker_id: 5, client_id: 7, role_id: 2 },
    ...{ valid_from: '2026-01-01', client_contact_user_ids: [3], location_ids: [31], client, worker },
    settings: { max_hours_per_week: 20 },
  }
  const { change } = show(<EditPlacementForm placement={placement} redirectTo={null} />, [])
  // a colleague changes it meanwhile
  change(<EditPlacementForm placement={{ ...placement, valid_through: '2026-06-30' }} redirectTo={null} />)
  await act(async () => screen.getByRole('button', { name: '[submit]' }).click())
  await waitFor(() => expect(sent).toHaveLength(1))
  // The last day is the colleague's, which came in after the form was opened, and the other values
  // are those of the placement.
  expect(sent[0]).toMatchObject({
    ...{ placement_id: 9, location_ids: [31], client_contact_user_ids: [3], valid_through: '2026-06-30' },
    settings: { max_hours_per_week: 20, rate_agreement_for_worker: { type: 'None' } },
  })
  // The first form is still on screen, but only this second one, for an automatic placement, can
  // show the error.
  show(<EditPlacementForm placement={{ ...placement, mode: 'Automatic' }} />, [])
  expect(screen.getByText('[error.not-manual]')).toBeTruthy()
})

// The shift has to be both booked and of placement 9. The other two cases each miss one of these.
test.each([
  [{ placement_id: 9, status: 'Booked' }, true],
  [{ placement_id: 9, status: 'Declared' }, false],
  [{ placement_id: 8, status: 'Booked' }, false],
] as const)('what a change does to the shift %j is told: %s', (shift, isTold) => {
  const placement: Placement = {
    ...{ id: 9, mode: 'Manual', placement_type_id: 1, worker_id: 5, client_id: 7, role_id: 2 },
    ...{ valid_from: '2026-01-01', client_contact_user_ids: [], client, worker, settings: {} },
  }
  show(<EditPlacementForm placement={placement} redirectTo={null} />, [], [], [{ id: 1, ...shift }])
  expect(screen.queryByText('[intro-booked]') !== null).toBe(isTold)
})
