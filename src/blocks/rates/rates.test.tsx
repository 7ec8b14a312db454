// @vitest-environment jsdom
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { getDefaultStore, useStore } from 'jotai'
import type { ReactNode } from 'react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { keyRecords } from '@/core/store/resource'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { Client, ClientRateAgreement, Worker, WorkerRateAgreement } from '@/domain/records/people'
import type { RateAgreement } from '@/domain/records/rates'
import { createTestStore } from '@/domain/store/testStore'
import type { ValidityPeriod } from '@/domain/validity'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { MarginFormulasList } from './MarginFormulasList'
import { RateAgreementForm } from './RateAgreementForm'
import { RateAgreementRateDisplay } from './RateAgreementRateDisplay'
import { RateAgreementsList } from './RateAgreementsList'

/**
 * The id 5 comes back as worker_id in the agreements and shifts below. The cast is there as only
 * part of the fields of a worker is given.
 */
const worker = {
  ...{ id: 5, user: { first_name: 'Wim', last_name: 'Bos' }, role_ids: [], labor_relations: [] },
} as unknown as Worker
const client = { id: 7, name: 'Zorgplein' } as Client

/**
 * The sort order follows the id unless given, so agreements 1, 2 and 3 are listed in that order.
 * The rates differ, so that a test can read the order from the amounts.
 */
const agreement = (id: number, fixed_rate: number, sort_order = id) => ({
  ...{ id, worker_id: 5, payout_method_id: 1, sort_order },
  rate: { type: 'Fixed', fixed_rate },
})

/**
 * The store that tests start from. The three versions of house 6 have different hourly rates for
 * the same step, so the amount on the page tells which version was used: 19 from 2199, 17.80
 * through 2025 and 18.40 for the days that no dated version covers. They are not in order of date,
 * so taking the first or the last would fail.
 */
const records = {
  workerRateAgreements: [agreement(1, 20), agreement(2, 21), agreement(3, 22)],
  ...{ clientRateAgreements: [], marginFormulas: [], costComponents: [], tenantSettings: [], roles: [] },
  payoutMethods: [{ id: 1, title: 'Loon', labor_relation: 'Salaried' }],
  shiftTypeSets: [{ id: 4 }],
  shiftTypes: ['a', 'b', 'c'].map((key, id) => ({ id, key, code: key, shift_type_set_id: 4 })),
  salaryHouses: [
    {
      ...{ id: 6, title: 'Cao Zorg', target: 'WorkerRate' },
      scales: [{ key: 'x', title: '35', has_steps: true }],
      versions: [
        { valid_from: '2199-01-01', rates: [{ scale_key: 'x', scale_step: 2, hourly_rate: 19 }] },
        { valid_through: '2025-12-31', rates: [{ scale_key: 'x', scale_step: 2, hourly_rate: 17.8 }] },
        { rates: [{ scale_key: 'x', scale_step: 2, hourly_rate: 18.4 }] },
      ],
    },
  ],
  ...{ workers: [worker], clients: [client], locations: [], users: [], clientContacts: [], shifts: [] },
}

/**
 * What was sent, in the order of the calls; tests compare it as a whole, so an extra request shows
 * too.
 */
let sent: [path: string, body: unknown][]

beforeEach(() => {
  sent = []
  // Answers each request with an empty object and status 200. The body is parsed before it is
  // noted, so a request without a JSON body makes this reject.
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    // Cuts off what stands before /resources or /actions, so that tests name just the part that
    // matters: /x/1/actions/store_model_order becomes /actions/store_model_order. The base makes
    // relative addresses parse as well.
    const path = new URL(url, 'http://api').pathname.replace(/^.*(?=\/(resources|actions))/, '')
    sent.push([path, JSON.parse(String(body))])
    return Response.json({})
  })
  // The same id as that of the tenant that show puts in the context.
  setTenantUrlPrefix(1)
})

/**
 * Holds the default store until Spy has rendered, so that the type needs no undefined.
 */
const seen = { store: getDefaultStore() }

/**
 * The store can be read by a hook only, so a component has to fetch it for the code outside React.
 * It stands beside the store wrapper and not within it, so it gets the store that surrounds both.
 */
function Spy() {
  seen.store = useStore()
  return null
}

/**
 * Renders for a staff member. Whatever is in others replaces a collection as a whole: a test that
 * gives workerRateAgreements no longer has agreements 1, 2 and 3, unless it adds them itself.
 */
function show(content: ReactNode, others: object = {}) {
  const { atoms, wrapper: Store } = createTestStore({ ...records, ...others }, { id: 1, type: 'Staff' })
  const result = renderInTheme(
    <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
      <Spy />
      <Store>{content}</Store>
    </TenantContext>,
  )
  // Stands in for a change from elsewhere while the page is open. Within act, React has rendered
  // the change before the test goes on.
  const changeAgreements = (next: object[]) =>
    act(() => seen.store.set(atoms.workerRateAgreements!, keyRecords(next as WorkerRateAgreement[])))
  return { ...result, changeAgreements }
}

test('an order that was moved is saved or dropped, and a link opens an agreement once', async () => {
  const { history } = show(<RateAgreementsList worker={worker} />)
  const rates = () => screen.getAllByText(/^€ \d/).map(({ textContent }) => textContent)
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
  // Rows count from 0, so moveUp(2) puts the third agreement above the second.
  const moveUp = (row: number) =>
    fireEvent.keyDown(screen.getAllByRole('button', { name: /move-row/ })[row]!, { key: 'ArrowUp' })
  expect(screen.queryByText('[type]')).toBeNull()
  // Nothing was moved yet, so the list passes null as the current order and there is nothing to
  // save.
  expect(screen.queryByRole('button', { name: '[order.save]' })).toBeNull()
  moveUp(2)
  expect(rates()).toEqual(['€ 20,00', '€ 22,00', '€ 21,00'])
  press('[order.reset]')
  expect(rates()).toEqual(['€ 20,00', '€ 21,00', '€ 22,00'])
  // The same move again after the reset, so the first save carries 1, 3, 2.
  moveUp(2)
  press('[order.save]')
  // what is moved before the answer waits for the next save
  moveUp(1)
  // The first answer may still be under way, so the press is repeated until a second request is
  // there. The exact length of 2 also fails when a press sends one too many.
  await waitFor(() => {
    press('[order.save]')
    expect(sent).toHaveLength(2)
  })
  const path = '/actions/store_model_order'
  const model_name = 'WorkerRateAgreement'
  // The second order builds on the first: from 1, 3, 2 the row at 1 goes up, which gives 3, 1, 2.
  // Had the end of the first save cleared the ids regardless, this move would be lost.
  expect(sent).toEqual([
    [path, { model_name, ordered_ids: [1, 3, 2] }],
    [path, { model_name, ordered_ids: [3, 1, 2] }],
  ])

  // a link opens an agreement once
  act(() => history.push('/tarieven?kandidaattariefafspraak=2'))
  const rateInput = () => screen.queryByLabelText<HTMLInputElement>('[rate]')
  expect(rateInput()?.value).toBe('21,00')
  // The linked id doesn't change by closing, so the window has to stay away.
  fireEvent.click(within(screen.getByRole('dialog')).getByRole('button', { name: '[close]' }))
  await waitFor(() => expect(rateInput()).toBeNull())
})

test('what a colleague changes in an open agreement is not undone', async () => {
  const { history, changeAgreements } = show(<RateAgreementsList worker={worker} />)
  act(() => history.push('/tarieven?kandidaattariefafspraak=2'))
  // The form is open with 21 and nothing was typed. Its model is looked up in the list again, so
  // the submit has to send 23.47 and the new last day, and not what was there on opening.
  changeAgreements([{ ...agreement(2, 23.47), valid_through: '2026-12-31' }])
  fireEvent.click(screen.getByRole('button', { name: '[submit]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  expect(sent[0]?.[1]).toMatchObject({ rate: { fixed_rate: 23.47 }, valid_through: '2026-12-31' })
})

// The columns are the page, its props, the limits in the rate, and whether the warning shows. It
// takes a page without the worker and a rate without limits; the second and third rows each take
// away one of these.
test.each([
  ['of a client', { client }, {}, true],
  ['of a client', { client }, { client_ids: [client.id] }, false],
  ['of the worker', { worker }, {}, false],
])('who deletes a wage on the page %s is told whether it goes elsewhere too', (_, page, limits, isTold) => {
  // Taken apart so that the limits end up within the rate, where the list looks for them, and not
  // beside it.
  const { rate, ...own } = agreement(1, 20)
  show(<RateAgreementsList modelType="WorkerRateAgreement" {...page} />, {
    workerRateAgreements: [{ ...own, rate: { ...rate, ...limits } }],
  })
  fireEvent.click(screen.getByRole('button', { name: '[delete]' }))
  expect(within(screen.getByRole('dialog')).queryByText('[delete.everywhere]') !== null).toBe(isTold)
})

// Each row gives a rate, the text expected for it and perhaps a period. Shift type c has no rate
// in the row by type of shift, so the range starts at € 0,00. The scale without a period is read
// as of today, and thus relies on a clock from 2026 up to 2198 for its € 18,40; the two rows after
// it choose another version by their period.
test.each<[string, RateAgreement, string, period?: ValidityPeriod]>([
  ['a fixed rate', { type: 'Fixed', fixed_rate: 20, fixed_additional_rates: {} }, '€ 20,00'],
  [
    'with another besides',
    { type: 'Fixed', fixed_rate: 20, fixed_additional_rates: { night: 25 } },
    'Regulier€ 20,00night€ 25,00',
  ],
  [
    'without the others that the form hides, where the client pays the surcharges of the worker',
    {
      ...{ type: 'Fixed', fixed_rate: 20, fixed_additional_rates: { night: 25 } },
      apply_worker_rate_surcharges: 'All',
    },
    '€ 20,00',
  ],
  [
    'by type of shift',
    {
      ...{ type: 'ShiftTypeSet', shift_type_set_id: 4 },
      shift_type_rates: { a: { rate: 10, additional_rates: {} }, b: { rate: 12, additional_rates: {} } },
    },
    '€ 0,00 - € 12,00',
  ],
  [
    'of a scale',
    { type: 'SalaryHouse', salary_house_id: 6, scale_key: 'x', scale_step: 2 },
    'Cao ZorgSchaal 35: Trede 2 (€ 18,40)',
  ],
  [
    'of a scale, from a later day',
    { type: 'SalaryHouse', salary_house_id: 6, scale_key: 'x', scale_step: 2 },
    'Cao ZorgSchaal 35: Trede 2 (€ 19,00)',
    { valid_from: '2199-06-01' },
  ],
  [
    'of a scale, in a year that is over',
    { type: 'SalaryHouse', salary_house_id: 6, scale_key: 'x', scale_step: 2 },
    'Cao ZorgSchaal 35: Trede 2 (€ 17,80)',
    { valid_from: '2025-01-01', valid_through: '2025-12-31' },
  ],
  ['of an unknown type', { type: 'None' }, 'Unknown rate agreement type: None'],
])('%s in a line', (_name, rate, text, period) => {
  const { container } = renderForUser(
    <RateAgreementRateDisplay rate={rate} period={period} compact />,
    records,
  )
  // Compared as a whole, so text that should stay hidden, such as the night rate where the client
  // pays the surcharges of the worker, makes the test fail.
  expect(readText(container)).toBe(text)
})

test('on a page left open over New Year, what holds from then on has begun', () => {
  // Half a minute before midnight where the clock is one hour ahead of UTC, as in the Netherlands
  // in winter. In UTC itself the year would not turn within this test.
  vi.useFakeTimers({ now: new Date('2198-12-31T22:59:30Z') })
  // Registered at once, so that the real clock also returns when an expectation below fails.
  onTestFinished(() => void vi.useRealTimers())
  const rate = { type: 'SalaryHouse', salary_house_id: 6, scale_key: 'x', scale_step: 2 }
  // One agreement depends on the day by the version of its house, the other by its own first day;
  // both have to follow the same midnight.
  const { container } = show(<RateAgreementsList worker={worker} />, {
    workerRateAgreements: [
      { ...agreement(1, 0), rate },
      { ...agreement(2, 21), valid_from: '2199-01-01' },
    ],
  })
  const isMarked = () => screen.queryByRole('button', { name: '[not-yet-valid]' }) !== null
  expect([readText(container).match(/\(€ .*?\)/)?.[0], isMarked()]).toEqual(['(€ 18,40)', true])
  // Goes to half a minute past midnight. The page isn't rendered anew by the test, so the change
  // has to come from a timer of the page itself.
  act(() => vi.advanceTimersByTime(60_000))
  expect([readText(container).match(/\(€ .*?\)/)?.[0], isMarked()]).toEqual(['(€ 19,00)', false])
})

test('the margins of a client are those that can count there, with the shifts that they price', () => {
  // The values are the clients that a formula is limited to; without them the filter is empty and
  // the formula fits any client.
  const formula = (id: number, ...values: number[]) => ({
    ...{ id, title: `Marge ${id}`, source_rate: 'WorkerRate', sort_order: id },
    shift_filter: { q: values.length ? [{ key: 'client_id', type: 'ModelId', operator: 'IN', values }] : [] },
    configuration: { client_rate_components: [{ cost_component_id: 1, value: 12.25 }] },
  })
  const booked = { status: 'Booked', client_id: 7, margin_formula_id: 2 }
  // Just the first two count for formula 2 at client 7: the third belongs to client 8 and the
  // fourth is still open.
  const shifts = [booked, booked, { ...booked, client_id: 8 }, { ...booked, status: 'Open' }]
  const { container } = renderForUser(<MarginFormulasList client={client} />, {
    ...records,
    costComponents: [{ id: 1, title: 'Bemiddeling', type: 'MediationPercentage' }],
    marginFormulas: [formula(1, 8), formula(2, 7, 8), formula(3)],
    shifts: shifts.map((shift, id) => ({ ...shift, id })),
  })
  const text = readText(container)
  // Keeps the titles, percentages and counts, in the order of the page. Marge 1 is for client 8
  // and must be absent; Marge 3 fits, but no shift uses it, so it is listed with 0.
  expect(text.match(/Marge \d|12,25%|\d+ recente/g)).toEqual([
    ...['Marge 2', '12,25%', '2 recente'],
    ...['Marge 3', '12,25%', '0 recente'],
  ])
})

// The expected bodies hold what the form fills in unasked: the party from its props, null for the
// limits that nobody chose, and for the worker the one payout method.
test.each([
  [
    'a worker',
    { worker },
    '/resources/worker_rate_agreements',
    { worker_id: 5, payout_method_id: 1, rate: { client_ids: null, location_ids: null } },
  ],
  [
    'a client',
    { client },
    '/resources/client_rate_agreements',
    {
      client_id: 7,
      rate: {
        ...{ worker_ids: null, location_ids: null },
        ...{ vat_is_included: false, apply_worker_rate_surcharges: 'All' },
      },
    },
  ],
])('an agreement with %s is for all work, and not without its rate', async (_name, props, path, expected) => {
  const user = userEvent.setup()
  show(<RateAgreementForm {...props} />)
  // The last radio button is the one for a fixed rate, as the type in the request confirms. A type
  // added behind it would break this step.
  await user.click(screen.getAllByRole('radio').at(-1)!)
  const submit = () => user.click(screen.getByRole('button', { name: '[submit]' }))
  // The type is chosen but fixed_rate is still empty, so validation has to stop this one before
  // anything is sent.
  await submit()
  expect(sent).toEqual([])
  // The label differs between the two forms, so the pattern takes both. The amount is typed with a
  // decimal comma and has to arrive as the number 23.47.
  await user.type(screen.getByLabelText(/^\[(default-)?rate\]$/), '23,47')
  await submit()
  await waitFor(() => expect(sent).toHaveLength(1))
  expect(sent).toMatchObject([[path, expected]])
  expect(sent).toMatchObject([[path, { rate: { type: 'Fixed', fixed_rate: 23.47 } }]])
})

// The third column is the number of presses on the switch. One press from null gives an empty
// list, which differs from having no own agreements. Two presses have to bring back the old list;
// undefined as the expected value stands for that.
test.each([
  ['that there are none', null, 1, []],
  ['switched off and on again', [{ cost_component_id: 3, settings: { max_value: 120 } }], 2, undefined],
])('own agreements on expenses can be %s', async (_, declarable_expenses, presses, expected) => {
  const declaration_settings = declarable_expenses && { declarable_expenses }
  const rate = { type: 'Fixed', fixed_rate: 30 }
  show(
    <RateAgreementForm model={{ id: 8, client_id: 7, rate, declaration_settings } as ClientRateAgreement} />,
  )
  const own = screen.getByRole('switch', { name: '[declaration-settings.toggle]' })
  for (let press = 0; press < presses; press++) fireEvent.click(own)
  fireEvent.click(screen.getByRole('button', { name: '[submit]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  const saved = { declarable_expenses: expected ?? declarable_expenses }
  expect(sent[0]?.[1]).toMatchObject({ declaration_settings: saved })
})

// The one payout method is for salaried work. It goes unmentioned for an employee, but for someone
// self-employed both the choice and the notice have to appear.
test.each([true, false])(
  'the only payout method goes without saying, unless it is for others (self-employed: %s)',
  (is_self_employed) => {
    show(<RateAgreementForm worker={worker} />, { workers: [{ ...worker, is_self_employed }] })
    expect(screen.queryAllByText('[none-for-worker]')).toHaveLength(is_self_employed ? 1 : 0)
    expect(screen.queryAllByRole('radio', { name: /Loon/ })).toHaveLength(is_self_employed ? 1 : 0)
  },
)

test('a freelancer stays one after a look at a role for employees only', async () => {
  const user = userEvent.setup()
  // Payout method 2 is the self-employed one. The role chosen below allows salaried work only, so
  // this choice disappears from view for a while.
  const model = {
    ...{ id: 8, worker_id: 5, payout_method_id: 2 },
    rate: { type: 'Fixed', fixed_rate: 39, vat_rate: 'High' },
  } as WorkerRateAgreement
  show(<RateAgreementForm model={model} />, {
    payoutMethods: [...records.payoutMethods, { id: 2, title: 'Zzp', labor_relation: 'SelfEmployed' }],
    roles: [{ id: 3, title: 'Kok', salary_settings: { allowed_labor_relations: ['Salaried'] } }],
    workers: [{ ...worker, is_self_employed: true }],
  })
  await user.click(screen.getByRole('combobox', { name: /role_ids/ }))
  await user.click(screen.getByRole('option', { name: 'Kok' }))
  expect(screen.queryByRole('radio', { name: /Zzp/ })).toBeNull()
  // there is a method for them
  expect(screen.getByText('[none-for-worker-in-roles]')).toBeTruthy()
  // Takes the role away again. The method has to be checked without another click, so the form may
  // hide the choice but must not clear it.
  await user.keyboard('{Backspace}')
  expect(screen.getByRole('radio', { name: /Zzp/, checked: true })).toBeTruthy()
  await user.click(screen.getByRole('button', { name: '[submit]' }))
  await waitFor(() => expect(sent).toHaveLength(1))
  // The rate is compared with its VAT too, which would be lost if the form had switched to an
  // employee for a moment.
  expect(sent[0]?.[1]).toMatchObject({ payout_method_id: 2, rate: model.rate })
})

// Each row gives the party of the new agreement, a shift, and the notices expected. Formula 1 has
// no components and formula 2 has mediation. The shift of worker 4 has nothing to do with worker 5
// and gives no notice.
test.each([
  [{ worker }, { status: 'Booked', worker_id: 5 }, ['[booked-shifts]']],
  [{ client }, { status: 'Booked', client_id: 7, margin_formula_id: 1 }, ['[booked-shifts]']],
  // with mediation on top of what is agreed, the agreement counts at once
  [{ client }, { status: 'Booked', client_id: 7, margin_formula_id: 2 }, ['[booked-follow]']],
  [{ client }, { status: 'Declared', client_id: 7, margin_formula_id: 2 }, ['[booked-follow]']],
  [{ worker }, { status: 'Booked', worker_id: 5, margin_formula_id: 2 }, ['[booked-shifts]']],
  // priced when it was created, which no agreement changes
  [{ client }, { status: 'Booked', client_id: 7, margin_formula_id: 1, flow_configuration_id: 4 }, []],
  [{ worker }, { status: 'Booked', worker_id: 4, client_id: 5 }, []],
  [{ worker }, { status: 'Declared', worker_id: 5 }, []],
])('a new agreement with %j beside the shift %j says of its rate: %j', (party, shift, texts) => {
  // The index makes the ids: the empty list becomes formula 1 and the one with cost component 3
  // formula 2.
  const marginFormulas = [[], [{ cost_component_id: 3 }]].map((client_rate_components, index) => ({
    ...{ id: index + 1, source_rate: 'ClientRate', configuration: { client_rate_components } },
  }))
  const costComponents = [{ id: 3, type: 'MediationAmount' }]
  const flowConfigurations = [{ id: 4, settings: { momentOfRateCalculation: 'ShiftCreation' } }]
  show(<RateAgreementForm {...party} />, {
    ...{ marginFormulas, costComponents, flowConfigurations },
    shifts: [{ id: 1, ...shift }],
  })
  expect(screen.queryAllByText(/^\[booked-/).map((notice) => readText(notice).trim())).toEqual(texts)
})

// The notice is due when a fixed rate is agreed and no house that fits supplies surcharges. A rate
// of the type SalaryHouse has those of the house itself, and a house with OnlySurcharges adds them
// beside a fixed rate.
test.each([
  ['Fixed', [], 1],
  ['SalaryHouse', [], 0],
  ['Fixed', [{ rate_type: 'OnlySurcharges' }], 0],
  // houses for others change nothing
  ['Fixed', [{ rate_type: 'OnlySurcharges', labor_relation: 'SelfEmployed' }], 1],
])('a rate of the type %s, beside the scales and %j, is said to have no surcharges: %i times', (...row) => {
  const [type, others, times] = row
  // Has surcharges and scales at once. The other houses copy it and change just what their row
  // names, so they have the same surcharges.
  const scales = {
    ...{ id: 6, title: 'Cao', target: 'WorkerRate', labor_relation: 'Salaried', rate_type: 'Scales' },
    ...{ scales: [{ key: 'x', title: '35' }], versions: [{ surcharges: [{ key: 'night' }] }] },
  }
  // The house is named for a fixed rate as well, which checks that the type decides and not a
  // salary_house_id that is still there.
  const rate = { type, salary_house_id: 6, scale_key: 'x' }
  show(<RateAgreementForm model={{ ...agreement(8, 22), rate } as WorkerRateAgreement} />, {
    salaryHouses: [scales, ...others.map((other, index) => ({ ...scales, id: index + 7, ...other }))],
  })
  expect(screen.queryAllByText('[no-surcharges]')).toHaveLength(times)
})

// Agreement 8 is edited. A shift counts if it uses that agreement and has no salary house of its
// own for the client.
test.each([
  [{ client_rate_agreement_id: 8 }, 1],
  // a correction of its hours is priced by the agreement as it is then
  [{ client_rate_agreement_id: 8, status: 'Declared' }, 1],
  [{ client_rate_agreement_id: 9 }, 0],
  // who has surcharges of its own pays none of the worker's
  [{ client_rate_agreement_id: 8, client_salary_house_id: 2 }, 0],
])('other surcharges in an agreement reach the booked shift %j: said %i times', async (booked, times) => {
  const rate = { type: 'Fixed', fixed_rate: 30, apply_worker_rate_surcharges: 'None' }
  const marginFormulas = [{ id: 1, source_rate: 'ClientRate', configuration: {} }]
  const shifts = [{ id: 1, status: 'Booked', client_id: 7, margin_formula_id: 1, ...booked }]
  show(<RateAgreementForm model={{ id: 8, client_id: 7, rate } as ClientRateAgreement} />, {
    ...{ shifts, marginFormulas },
  })
  // Before the change the notice must be absent, or the count at the end would prove nothing.
  expect(screen.queryByText('[booked-and-invoiced-too]')).toBeNull()
  const user = userEvent.setup()
  await user.click(screen.getByRole('combobox', { name: '[apply_worker_rate_surcharges]' }))
  // The rate starts at None, so the first option has to be a different one for this to be a
  // change.
  await user.click(screen.getAllByRole('option')[0]!)
  expect(screen.queryAllByText('[booked-and-invoiced-too]')).toHaveLength(times)
})

// From, to, what differs in the shift, and the number of notices. A shift has VAT High unless its
// row says otherwise, and the notice is due when the edit would change that. Thus from nothing to
// Low it shows for a shift with High, but not for one that has Low already.
test.each([
  ['High', 'Low', {}, 1],
  ['High', 'Low', { worker_rate_agreement_id: 9 }, 0],
  // it keeps how it is paid, and the VAT of that
  ['High', 'Low', { payout_method_id: 2 }, 0],
  // without one that is agreed, a shift has its own
  ['High', undefined, {}, 0],
  ['High', undefined, { worker_vat_rate: 'Low' }, 1],
  [undefined, 'Low', {}, 1],
  [undefined, 'Low', { worker_vat_rate: 'Low' }, 0],
])('VAT from %s to %s in an agreement reaches the booked shift %j: said %i times', async (...row) => {
  const [vat_rate, next, booked, times] = row
  const rate = { type: 'Fixed', fixed_rate: 30, vat_rate }
  const agreement = { id: 8, worker_id: 5, payout_method_id: 1, rate } as WorkerRateAgreement
  const shift = { id: 1, status: 'Booked', worker_id: 5, payout_method_id: 1, worker_rate_agreement_id: 8 }
  show(<RateAgreementForm model={agreement} />, {
    shifts: [{ ...shift, worker_vat_rate: 'High', ...booked }],
  })
  expect(screen.queryByText('[booked-too]')).toBeNull()
  const user = userEvent.setup()
  const field = screen.getByRole('combobox', { name: /vat-rate.label/ })
  await user.click(field)
  // The second option is Low. Without a next value the field is emptied, which leaves the
  // agreement without VAT.
  if (next) await user.click(screen.getAllByRole('option')[1]!)
  else await user.keyboard('{Delete}')
  expect(screen.queryAllByText('[booked-too]')).toHaveLength(times)
})

// First day before, first day after, expenses, and the texts expected. The notice goes with moving
// the start to a day still to come; moving it from 2199 back to 2198 or leaving it as it was gives
// none.
test.each([
  [null, '2199-01-01', null, ['[later-start]']],
  // whoever follows the advice would lose these
  [null, '2199-01-01', { declarable_expenses: [] }, ['[later-start-expenses]']],
  // what has begun long ago is a correction
  [null, '2020-01-01', null, []],
  ['2199-01-01', '2198-01-01', null, []],
  ['2199-01-01', '2199-01-01', null, []],
])(
  'an agreement valid from %s that is to begin on %s, with expenses %j, says %j',
  (valid_from, after, declaration_settings, texts) => {
    const rate = { type: 'Fixed', fixed_rate: 42 }
    const model = { id: 8, client_id: 7, rate, valid_from, declaration_settings }
    show(<RateAgreementForm model={model as ClientRateAgreement} />)
    const firstDay = screen.getByRole('combobox', { name: /valid_from/ })
    fireEvent.change(firstDay, { target: { value: after } })
    // The text of the field is taken over when it loses focus, so the change alone would not be
    // enough.
    fireEvent.blur(firstDay)
    // The pattern matches both notices, so a row also fails when the wrong one shows or when both
    // do.
    expect(screen.queryAllByText(/later-start/).map(({ textContent }) => textContent)).toEqual(texts)
  },
)
