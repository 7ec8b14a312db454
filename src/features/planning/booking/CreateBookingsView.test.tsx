// @vitest-environment jsdom

import { act, cleanup, fireEvent, screen, waitFor, within } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { type ComponentProps, type ReactNode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { postActionForRecords } from '@/core/actions/postAction'
import { getErrorMessage } from '@/core/api/errors'
import { setTenantUrlPrefix } from '@/core/api/url'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { Router } from '@/core/router/context'
import { createMemoryHistory, type RouterHistory } from '@/core/router/history'
import { SyncContext, useSyncContext } from '@/core/store/context'
import type { PlatformRecord } from '@/core/store/record'
import type { SyncResource } from '@/core/store/resource'
import { type BookShiftsRequest, notCreatedShiftIdBase } from '@/domain/actions/bookings'
import { renderForUser } from '@/domain/display/testSurroundings'
import {
  buildClientAgreement,
  buildMarginFormula,
  buildResources,
  client,
  formulaLine,
  worker,
} from '@/domain/rates/fixtures'
import { calculateShiftRates } from '@/domain/rates/shift/shiftRates'
import type { Worker, WorkerRateAgreement } from '@/domain/records/people'
import type { Placement, Shift } from '@/domain/records/shifts'
import { CreateBookingsProvider } from './CreateBookingsProvider'
import { CreateBookingsView } from './CreateBookingsView'
import { buildBookingResources, buildPlacement, location, shiftOn } from './fixtures'

/**
 * A fresh in-memory history for each test, from which the tests read the path that a press has led
 * to.
 */
let history: RouterHistory
/** What the user was told, in order. */
let told: string[]
/**
 * Stands in for the platform: it gets the parsed request body and gives the response. Tests queue
 * an answer before they press the button, and read what was sent from its last call.
 */
const server = vi.fn<(body: BookShiftsRequest) => Response>()
const refresh = vi.fn()
const sync = vi.fn(async () => {})

beforeEach(() => {
  told = []
  history = createMemoryHistory('/diensten/boeken/x')
  setTenantUrlPrefix(1)
  // The reset drops recorded calls and also the answers that were set, so that a
  // toHaveBeenCalledOnce or a lastCall concerns one test only.
  server.mockReset()
  refresh.mockReset()
  // The body is parsed back into an object so that tests can compare fields instead of text. As
  // the stub passes on what the mock returns, a rejected mock makes fetch itself reject, like a
  // lost connection.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => server(JSON.parse(String(body))))
})
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * Everything that is told lands in one list, so that tests also check the order. An Error object
 * gets "error " before its message, while strings, dialogs and toasts go in as they are. The
 * confirm dialog resolves to undefined, so no test ever answers yes.
 */
const feedback = {
  showError: async (error: Error | string) =>
    void told.push(typeof error === 'string' ? error : `error ${getErrorMessage(error)}`),
  showConfirmDialog: async ({ message }: { message: string }) => void told.push(message),
  toast: { success: (text: string) => void told.push(text) },
} as unknown as Feedback

/**
 * These atoms are filled while SyncedStore renders. They are undefined until the first screen is
 * opened, so a test may change records only after openScreen.
 */
let shiftsAtom: SyncResource<Shift>['state']['allById'] | undefined
let agreementsAtom: SyncResource<WorkerRateAgreement>['state']['allById'] | undefined
let placementsAtom: SyncResource<Placement>['state']['allById'] | undefined
let workersAtom: SyncResource<Worker>['state']['allById'] | undefined

/**
 * Puts in a map with just this one record, so other records of the same model disappear from the
 * store. A test that needs two shifts to remain has to set the whole map itself.
 */
const changeRecord = <Model extends PlatformRecord>(
  atom: SyncResource<Model>['state']['allById'],
  record: Model,
) => getDefaultStore().set(atom, new Map([[record.id, record]]))

/** The test store with a sync that changes nothing. */
function SyncedStore({ children }: { children: ReactNode }) {
  // Needs the sync context that renderForUser puts around the screen. It passes that context on
  // with only sync replaced, so the screen reads the same atoms that the tests write to.
  const context = useSyncContext()!
  shiftsAtom = context.resources.shifts?.state.allById
  agreementsAtom = context.resources.workerRateAgreements?.state.allById
  placementsAtom = context.resources.placements?.state.allById
  workersAtom = context.resources.workers?.state.allById
  return <SyncContext value={{ ...context, sync }}>{children}</SyncContext>
}

const user = { id: 5, type: 'Worker' as const, first_name: 'Anna', last_name: 'Bos' }
const records = {
  ...buildBookingResources(),
  ...{ roles: [], jobs: [], users: [user], tenantSettings: [], flowConfigurations: [], optations: [] },
  ...{ locations: [location], clients: [client] },
}

type ScreenProps = Pick<ComponentProps<typeof CreateBookingsProvider>, 'selection' | 'onSubmit'>

const Screen = (props: ScreenProps) => (
  <FeedbackContext value={feedback}>
    <Router history={history}>
      <SyncedStore>
        <CreateBookingsProvider {...props} onRefresh={refresh}>
          <CreateBookingsView />
        </CreateBookingsProvider>
      </SyncedStore>
    </Router>
  </FeedbackContext>
)

/**
 * Each key in others replaces the whole list of that name in the records, and isn't merged with
 * it. The selection is always for the one worker of the fixtures. The async act lets the promises
 * of the preparation settle before a test looks at the screen.
 */
async function openScreen(shiftIds: number[], others: object = {}, onSubmit?: ScreenProps['onSubmit']) {
  const selection = [{ workerId: worker.id, shiftIds }]
  await act(async () =>
    renderForUser(<Screen selection={selection} onSubmit={onSubmit} />, { ...records, ...others }),
  )
  // on a busy machine the preparation pauses
  await waitFor(() => expect(document.body.textContent).not.toBe(''))
}

/**
 * A name given as text has to match in full, so this finds base rates only. The input of an
 * additional rate has a longer name, which starts with "Kandidaattarief: ".
 */
const rateInputs = () => screen.getAllByRole<HTMLInputElement>('textbox', { name: 'Kandidaattarief' })
const submit = () => act(async () => fireEvent.click(screen.getByRole('button', { name: /bevestigen/ })))

test('what is changed on the screen is what gets booked; a refusal keeps it', async () => {
  await openScreen([1, 2])
  const [first] = rateInputs()
  // Only the first of two shifts changes. The card then shows the range from 15,00 to 17,50 twice,
  // as the client rate goes along with that of the worker: the request below has 17.5 for both.
  fireEvent.change(first!, { target: { value: '17,5' } })
  const card = within(screen.getByRole('article'))
  expect(card.getAllByText('€ 15,00 - € 17,50')).toHaveLength(2)
  fireEvent.click(card.getByRole('button', { name: 'Notitie voor de klant' }))
  fireEvent.change(card.getByRole('textbox', { name: /Notitie voor de klant/ }), {
    target: { value: 'Tot dan!' },
  })

  // The index in the key counts from 0 in the shifts that were sent, so shifts.1 is the second
  // one. That is how the message comes to name 2 March and the worker.
  const errors = { 'shifts.1.worker_rate': ['Te laag'] }
  server.mockReturnValueOnce(Response.json({ message: 'Ongeldig', errors }, { status: 422 }))
  await submit()
  expect(told).toEqual(['error ma 2 maart 2026, Anna Bos: Te laag'])
  // After the refusal the field still holds the text as it was typed, "17,5", and not a formatted
  // amount.
  expect(rateInputs().map(({ value }) => value)).toEqual(['17,5', '15,00'])
  expect(server.mock.lastCall?.[0]).toMatchObject({
    shifts: [
      {
        ...{ shift_id: 1, worker_id: 5, worker_rate: 17.5, client_rate: 17.5, payout_method_id: 1 },
        // what the shift held before would stay otherwise
        ...{ worker_additional_rates: null, client_additional_rates: null },
      },
      { shift_id: 2, worker_id: 5, worker_rate: 15, client_rate: 15, salary_house_id: null },
    ],
    bookings: [
      {
        ...{ location_id: 3, worker_id: 5, notes_for_client: 'Tot dan!', notes_for_worker: '' },
        placements: [{ shift_ids: [1, 2], mode: 'Automatic' }],
      },
    ],
  })

  // An emptied field falls back to the agreed rate on blur, here 15,00, and the next request
  // carries 15 instead of the earlier 17.5.
  fireEvent.change(first!, { target: { value: '' } })
  fireEvent.blur(first!)
  expect(first!.value).toBe('15,00')
  // The request held one booking, but the answer has three. Both the message and the path go by
  // the answer: ids 10, 11 and 12 become "3 boekingen" and the range 10-12.
  const data = [10, 11, 12].map((id) => ({ id, type: 'bookings', attributes: {} }))
  server.mockReturnValueOnce(Response.json({ data }))
  await submit()
  expect(server.mock.lastCall?.[0].shifts[0]).toMatchObject({ worker_rate: 15 })
  expect(told.at(-1)).toBe('3 boekingen gemaakt')
  expect(history.location.pathname).toBe('/diensten/boeking/10-12')
})

test('shifts that are made along with the booking aren’t made twice unasked, after a failure halfway', async () => {
  await openScreen([1], {}, (request) => postActionForRecords('book_shifts', request))
  // A 500 leaves open whether anything was made, hence "[unanswered]". The second press stops at
  // "[repeat]" and sends nothing, so the server stays at one call.
  server.mockReturnValue(new Response('', { status: 500 }))
  await submit()
  await submit()
  expect(server).toHaveBeenCalledOnce()
  expect(told).toEqual(['error [unanswered]', '[repeat]'])
})

test.each([
  // emptied in the agreement: the platform takes only amounts
  [{ weekend: null }, [], {}],
  [{ weekend: 21 }, ['€ 21,00'], { weekend: 21 }],
])('the additional rates %j are shown as %j and booked as %j', async (agreed, shown, booked) => {
  const rate = { type: 'Fixed', fixed_rate: 15, fixed_additional_rates: agreed }
  const agreement = { id: 1, worker_id: worker.id, payout_method_id: 1, sort_order: 1, rate }
  await openScreen([1], { workerRateAgreements: [agreement] })
  const card = within(screen.getByRole('article'))
  // The pattern looks for ∞ as well as the amount, so an emptied rate that was drawn as ∞ would
  // fail the first case, which expects nothing at all.
  expect(card.queryAllByText(/∞|21,00/).map(({ textContent }) => textContent)).toEqual(shown)
  server.mockReturnValueOnce(Response.json({ data: [] }))
  await submit()
  // With toEqual a weekend of null that was passed on would fail, as the first case has to send an
  // empty object.
  expect(server.mock.lastCall?.[0].shifts[0]?.worker_additional_rates).toEqual(booked)
})

test('an additional rate can be changed for one booking, and emptied it is the agreed one again', async () => {
  const rate = { type: 'Fixed', fixed_rate: 15, fixed_additional_rates: { weekend: 21 } }
  const agreement = { id: 1, worker_id: worker.id, payout_method_id: 1, sort_order: 1, rate }
  await openScreen([1], { workerRateAgreements: [agreement] })
  // The colon and space in the pattern keep the base rate out, so exactly one input is left: that
  // of the weekend rate.
  const input = screen.getByRole<HTMLInputElement>('textbox', { name: /^Kandidaattarief: / })
  const fill = (value: string) => {
    fireEvent.change(input, { target: { value } })
    fireEvent.blur(input)
  }
  // First 25, then empty, which brings back the agreed 21,00 and not the 25 typed before. After
  // that 24 is booked, while the base rate stays at 15.
  fill('25')
  fill('')
  expect(input.value).toBe('21,00')
  fill('24')
  server.mockReturnValueOnce(Response.json({ data: [] }))
  await submit()
  const [booked] = server.mock.lastCall![0].shifts
  expect(booked).toMatchObject({ worker_rate: 15, worker_additional_rates: { weekend: 24 } })
})

test.each([
  ['adds nothing', null, 2],
  ['adds costs to the agreement, which is billed whatever someone types', 10, 0],
])('client rates can be typed where the margin formula %s', async (_, costs, inputs) => {
  // Without costs this is null, and the formula gets no lines. With 10 the client rate is the
  // salary plus a percentage, and no client rate can be typed.
  const lines = costs && [formulaLine('SalaryBase'), formulaLine('CostsPercentage', costs)]
  const rate = { fixed_rate: 20, fixed_additional_rates: { weekend: 30 } }
  await openScreen([1], {
    marginFormulas: [buildMarginFormula('ClientRate', lines || null)],
    clientRateAgreements: [buildClientAgreement({ type: 'Fixed', ...rate })],
  })
  // This pattern has no end, so it counts the base rate and the weekend rate together: two inputs,
  // or none.
  expect(screen.queryAllByRole('textbox', { name: /^Klanttarief/ })).toHaveLength(inputs)
  const row = within(screen.getByRole('table')).getAllByRole('row')[1]!
  // An amount in an input is its value and not text on the page. So 30,00 is found as text only
  // where there is no input for it.
  expect(within(row).queryAllByText('€ 30,00')).toHaveLength(inputs ? 0 : 1)
})

test('a note says so when it is sent to nobody', async () => {
  // Only workers have a message set up for this event. Both notes are opened below, and just the
  // one for the client may warn that it reaches nobody.
  const forWorkers = {
    triggered_by_event: 'Planning\\ShiftsBooked',
    target_group: 'Worker',
    channels: ['Email'],
  }
  await openScreen([1], { messageConfigurations: [{ id: 1, ...forWorkers }] })
  for (const name of ['Notitie voor de kandidaat', 'Notitie voor de klant']) {
    fireEvent.click(screen.getByRole('button', { name }))
  }
  expect(screen.getAllByText(/ook deze notitie niet/).map(({ textContent }) => textContent)).toEqual([
    expect.stringContaining('Klanten krijgen geen bericht'),
  ])
})

test('the client pays what is confirmed: its rate and that of the worker follow each other', async () => {
  const lines = [
    formulaLine('SalaryBase'),
    formulaLine('CostsPercentage', 28),
    formulaLine('MediationPercentage', 12),
    formulaLine('CostsAmount', 0.35),
  ]
  const marginFormulas = [buildMarginFormula('WorkerRate', lines)]
  await openScreen([1], { marginFormulas })
  const clientRate = () => screen.getByRole<HTMLInputElement>('textbox', { name: 'Klanttarief' })
  // Each percentage goes over the sum so far: 15 × 1.28 = 19.20, × 1.12 = 21.504, and + 0.35 =
  // 21.854, shown as 21,85.
  expect([rateInputs()[0]!.value, clientRate().value]).toEqual(['15,00', '21,85'])
  fireEvent.change(clientRate(), { target: { value: '99' } })
  // The same sum backwards: (99 − 0.35) / (1.28 × 1.12) = 68.81. The client field keeps "99" as
  // typed as long as it has the focus.
  expect([rateInputs()[0]!.value, clientRate().value]).toEqual(['68,81', '99'])
  fireEvent.blur(clientRate())

  server.mockReturnValue(Response.json({ data: [] }))
  await submit()
  const [booked] = server.mock.lastCall![0].shifts
  // Puts the booked fields over a booked shift and calculates its rates afresh, as for billing.
  // The client rate that was sent has to be equal to that outcome to the cent, and within 0.05 of
  // the 99 that was typed, since the worker's rate was rounded on the way.
  const shift = { ...shiftOn(1, '2026-03-01', { status: 'Booked' }), ...booked }
  const billed = calculateShiftRates({
    ...{ shift, worker, shiftIsAlreadyBooked: true, defaultWorkerVatRate: 'High' },
    resources: { ...buildResources(), marginFormulas },
  })
  expect(booked?.client_rate).toBe(billed.clientRate.baseRate)
  expect(billed.clientRate.baseRate).toBeCloseTo(99, 1)
})

// Three decimals, a negative amount and plain letters. Unlike an emptied field, such text isn't
// replaced by the agreed rate in a way that lets the booking through: the press sends nothing.
test.each(['12,345', '-5', 'abc'])('nothing is booked while %s stands for an amount', async (text) => {
  await openScreen([1])
  fireEvent.change(rateInputs()[0]!, { target: { value: text } })
  fireEvent.blur(rateInputs()[0]!)
  await submit()
  expect(server).not.toHaveBeenCalled()
})

test('a press too many books nothing twice', async () => {
  await openScreen([1])
  server.mockReturnValue(Response.json({ data: [] }))
  const button = screen.getByRole('button', { name: /bevestigen/ })
  // Both clicks come without an await between them, so the second one is there before the first
  // request can have been answered.
  await act(async () => {
    fireEvent.click(button)
    fireEvent.click(button)
  })
  expect(server).toHaveBeenCalledOnce()
})

test('problems are explained, with the shifts that have them', async () => {
  await openScreen([1, 2], { workerRateAgreements: [] })
  // A getBy query throws when it finds nothing, so here and in other tests a bare call is an
  // expectation too.
  screen.getByRole('heading', { name: 'Geen kandidaattarief' })
  screen.getByRole('button', { name: /1 maart 2026/ })
  expect(screen.queryByRole('button', { name: /bevestigen/ })).toBeNull()
})

test('a shift without the type that its rate goes by can be given one, once the shift is there', async () => {
  const [agreement] = records.workerRateAgreements
  const rate = { type: 'ShiftTypeSet', shift_type_set_id: 1, shift_type_rates: {} }
  // Both shifts are in the store in both rounds, and the selection alone decides which one is
  // booked. A shift that isn't made yet gets the explanation without the link, as the link leads
  // to the page where an existing shift is changed.
  const shifts = [1, notCreatedShiftIdBase].map((id) => shiftOn(id, '2026-03-01'))
  const others = { shifts, workerRateAgreements: [{ ...agreement, rate }] }
  const findLink = () => screen.queryByRole('button', { name: 'Kies een diensttype' })
  await openScreen([notCreatedShiftIdBase], others)
  screen.getByText(/De dienst heeft geen diensttype/)
  expect(findLink()).toBeNull()
  // Takes the first screen away, or the second round would find the texts and buttons of both.
  cleanup()
  await openScreen([1], others)
  await act(async () => fireEvent.click(findLink()!))
  expect(history.location.pathname).toBe('/diensten/wijzigen/1')
})

test.each([true, false])(
  'a missing placement can be made by hand where that is allowed: %s',
  async (isAllowed) => {
    // Automatic placement is off in both cases, so that the shift has no placement. Only
    // permission to make one by hand differs, and with it the button. The link to the placement
    // types stays.
    const placementTypes = records.placementTypes.map((type) => ({
      ...type,
      ...{ allow_automatic_placement: false, allow_manual_placement: isAllowed },
    }))
    await openScreen([1], { placementTypes })
    screen.getByRole('button', { name: 'Bekijk de plaatsingstypes' })
    expect(screen.queryAllByRole('button', { name: 'Plaatsing aanmaken' })).toHaveLength(isAllowed ? 1 : 0)
  },
)

test('what was taken before the page was opened can be left out', async () => {
  // Booked by worker 8 and not by the worker of the selection, so shift 1 can't be prepared.
  // Leaving it out prepares the rest again, with one rate input for 2 March.
  const taken = shiftOn(1, '2026-03-01', { status: 'Booked', worker_id: 8 })
  await openScreen([1, 2], { shifts: [taken, shiftOn(2, '2026-03-02')] })
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Boek zonder deze dienst' })))
  await waitFor(() => expect(rateInputs()).toHaveLength(1))
  screen.getByText('2 maart 2026')
})

test('shifts after the end of a placement can be left out, and hold up no others', async () => {
  const placementTypes = records.placementTypes.map((type) => ({ ...type, allow_automatic_placement: false }))
  // The placement ends on the day of shift 1 and no other is made automatically. Shifts 2 and 3
  // are therefore listed as a problem, and shift 1 is what remains.
  const placements = [buildPlacement({ valid_through: '2026-03-01' })]
  await openScreen([1, 2, 3], { placementTypes, placements })
  expect(screen.getAllByRole('button', { name: /maart 2026/ })).toHaveLength(2)
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Boek zonder deze diensten' })))
  await waitFor(() => expect(rateInputs()).toHaveLength(1))
  screen.getByText('1 maart 2026')
})

test('a shift that a colleague moves meanwhile is not booked at times that nobody saw', async () => {
  await openScreen([1, 2])
  const moved = shiftOn(1, '2026-03-01', { starts_at: '2026-03-01 06:00:00' })
  // Both shifts are set, because the new map replaces the old one and shift 2 has to stay
  // bookable.
  act(() =>
    getDefaultStore().set(
      shiftsAtom!,
      new Map([
        [1, moved],
        [2, shiftOn(2, '2026-03-02')],
      ]),
    ),
  )
  await submit()
  expect(server).not.toHaveBeenCalled()
  expect(told).toEqual([expect.stringContaining('ververs de pagina')])
  fireEvent.click(screen.getByRole('button', { name: 'Boek zonder deze dienst' }))
  server.mockReturnValue(Response.json({ data: [] }))
  await submit()
  // For arrays toMatchObject also compares the length, so this proves that shift 1 isn't sent.
  expect(server.mock.lastCall?.[0].shifts).toMatchObject([{ shift_id: 2 }])
})

test('what was booked although its answer got lost is not booked once more', async () => {
  await openScreen([1])
  // Rejects the way fetch does when the connection fails. The screen can't tell then whether the
  // booking was made, so only the record that comes in afterwards settles it.
  server.mockRejectedValue(new TypeError('Failed to fetch'))
  await submit()
  // The shift now belongs to the same worker and has a booking id. So the second press says that
  // it is booked already, and a button to that booking appears.
  const booked = shiftOn(1, '2026-03-01', { status: 'Booked', worker_id: worker.id, booking_id: 9 })
  act(() => changeRecord(shiftsAtom!, booked))
  await submit()
  expect(server).toHaveBeenCalledOnce()
  expect(told).toEqual(['error [unanswered]', expect.stringContaining('Dit is al geboekt')])
  screen.getByRole('button', { name: 'Bekijk de boeking' })
})

const agreedAt = (fixed_rate: number) => {
  const [agreement] = records.workerRateAgreements
  return { ...agreement!, rate: { ...agreement!.rate, fixed_rate } }
}
const placedAt = (fixed_rate: number) =>
  buildPlacement({ settings: { rate_agreement_for_worker: { type: 'Fixed', fixed_rate } } })

/**
 * Applies from 3 workers on and adds 50%, so a worker rate of 15,00 would come to 22,50 for the
 * client. The shifts get there only when askForGroups raises their number, which changes the rate
 * without touching an agreement.
 */
const groupMargin = buildMarginFormula(
  'WorkerRate',
  [formulaLine('SalaryBase'), formulaLine('CostsPercentage', 50)],
  {
    ...{ id: 2, sort_order: 0 },
    shift_filter: { q: [{ key: 'number_of_workers', type: 'Number', operator: '>=', value: 3 }] },
  },
)
const askForGroups = () =>
  getDefaultStore().set(
    shiftsAtom!,
    new Map([1, 2].map((id) => [id, shiftOn(id, `2026-03-0${id}`, { number_of_workers: 3 })])),
  )

// The changes are functions because the atoms don't exist yet when this table is made. Each is
// called once the screen is open.
test.each([
  ['agreement', {}, () => changeRecord(agreementsAtom!, agreedAt(16))],
  ['placement', { placements: [placedAt(15)] }, () => changeRecord(placementsAtom!, placedAt(16))],
  ['number of workers', { marginFormulas: [groupMargin, ...records.marginFormulas] }, askForGroups],
])(
  'nobody is booked at the rate of an %s that a colleague has changed meanwhile',
  async (_, others, raise) => {
    await openScreen([1, 2], others)
    await act(async () => raise())
    expect(await screen.findAllByText(/tarief van deze dienst is intussen gewijzigd/)).toHaveLength(2)
    // nothing is left to book without them
    screen.getByRole('button', { name: 'Verversen' })
    await submit()
    expect(server).not.toHaveBeenCalled()
    expect(told).toEqual([expect.stringContaining('Ververs de pagina om te zien wat er nog kan')])
  },
)

test('an agreement that a colleague has saved as it was holds up no booking', async () => {
  await openScreen([1, 2])
  // The amount is still 15, but the record is a new object and has an empty list of additional
  // rates. Neither counts as a change of the rate, so the booking goes through.
  const { rate, ...agreement } = agreedAt(15)
  const saved = { ...agreement, rate: { ...rate, fixed_additional_rates: {} } }
  await act(async () => changeRecord(agreementsAtom!, saved))
  server.mockReturnValue(Response.json({ data: [] }))
  await submit()
  expect(server).toHaveBeenCalledOnce()
})

test('who prepares a changed booking anew is asked before what was typed in it goes', async () => {
  await openScreen([1, 2])
  act(() => changeRecord(agreementsAtom!, agreedAt(16)))
  const button = await screen.findByRole('button', { name: 'Verversen' })
  const press = async () => fireEvent.click(button)
  await act(press)
  // Nothing was typed, so the first press goes on without a question. As refresh is a mock, the
  // same screen and button stay for the second press.
  expect(refresh).toHaveBeenCalledOnce()
  // also what is typed while the records still come
  sync.mockImplementationOnce(async () => {
    fireEvent.change(rateInputs()[0]!, { target: { value: '17,5' } })
  })
  await act(press)
  expect(told).toEqual([expect.stringContaining('gaat verloren')])
  expect(refresh).toHaveBeenCalledOnce()
})

test('who is on the blacklist of the client is not booked without a word', async () => {
  const pools = [{ id: 1, pool_type: 'Blacklist', client_ids: [7] }]
  // The pool names the client and the member ties the worker to the pool. The warning stands with
  // each of the two shifts.
  await openScreen([1, 2], { pools, poolMembers: [{ id: 1, pool_id: 1, worker_id: worker.id }] })
  expect(screen.getAllByText('Staat op de zwarte lijst')).toHaveLength(2)
})

test('who loses the role while the booking is looked through is not booked without a word', async () => {
  await openScreen([1, 2])
  expect(screen.queryByText('Heeft de rol niet')).toBeNull()
  // Changes the worker after the screen is open: the warning has to follow the store and not the
  // state at preparation.
  act(() => changeRecord(workersAtom!, { ...worker, role_ids: [] }))
  expect(screen.getAllByText('Heeft de rol niet')).toHaveLength(2)
})

test('who took back their response, and gave no other, is not booked without a word', async () => {
  const withdrawn = { worker_id: worker.id, status: 'Cancelled', cancel_reason: 'CancelledByWorker' }
  // Only shift 1 gets the warning. Shift 2 also has an active response, and shift 3 has one that
  // ended for another reason than withdrawal. The last one is of another worker.
  const optations = [
    { id: 1, shift_id: 1, ...withdrawn },
    { id: 2, shift_id: 2, ...withdrawn },
    { id: 3, shift_id: 2, worker_id: worker.id, status: 'Active' },
    { id: 4, shift_id: 3, ...withdrawn },
    { id: 5, shift_id: 3, ...withdrawn, cancel_reason: 'WorkerBooked' },
    { id: 6, shift_id: 3, ...withdrawn, worker_id: 6 },
  ]
  await openScreen([1, 2, 3], { optations })
  expect(screen.getAllByText('Heeft de reactie ingetrokken')).toHaveLength(1)
})

test('who responded to a shift as it was before is not booked on it without a word', async () => {
  const response = { worker_id: worker.id, status: 'Active' }
  const optations = [
    { id: 1, shift_id: 1, ...response, shift_changed_after_optation: true },
    { id: 2, shift_id: 2, ...response },
  ]
  await openScreen([1, 2], { optations })
  expect(screen.getAllByText('Moet de gewijzigde dienst nog bevestigen')).toHaveLength(1)
})

test('who is deleted while the bookings are looked through holds up nobody else', async () => {
  await openScreen([1, 2])
  // Empties the store of workers. Both shifts were hers, so nothing is left to send.
  act(() => getDefaultStore().set(workersAtom!, new Map()))
  expect(screen.getAllByText('Anna Bos bestaat niet meer.')).toHaveLength(2)
  await submit()
  expect(server).not.toHaveBeenCalled()
})

test('who is in concept elsewhere at the same time is not booked without a word', async () => {
  // Spread over a copy of shift 2, this gives another shift at the same time but with its own id
  // and location. So only shift 2 gets the warning, and shift 1 a day earlier doesn't.
  const ofColleague = { id: 9, location_id: 4, worker_ids_in_concept: [worker.id] }
  await openScreen([1, 2], { shifts: [...records.shifts, { ...shiftOn(2, '2026-03-02'), ...ofColleague }] })
  expect(screen.getAllByText('Staat dan in concept op een andere dienst')).toHaveLength(1)
})

test('a fault in the preparation is told, and leaves no screen that loads for ever', async () => {
  // The shift has no location and the store has none either, which makes the preparation fail. The
  // fault is told once, and a text takes the place of the loading screen.
  await openScreen([1], { locations: [], shifts: [{ ...shiftOn(1, '2026-03-01'), location: undefined }] })
  expect(told).toEqual([expect.stringMatching(/^error /)])
  screen.getByText(/niet gelukt/)
})

// so much that its preparation pauses, while the next one goes on
const earlier = [{ workerId: worker.id, shiftIds: Array<number>(3000).fill(1) }]
const later = [{ workerId: worker.id, shiftIds: [2] }]

/**
 * Changes the selection within one mounted screen, which openScreen can't do. It starts with the
 * large selection.
 */
function Chooser() {
  const [selection, select] = useState(earlier)
  return (
    <>
      <button type="button" onClick={() => select(later)}>
        Later
      </button>
      <Screen selection={selection} />
    </>
  )
}

test('an answer for an earlier selection comes too late', async () => {
  renderForUser(<Chooser />, records)
  fireEvent.click(screen.getByRole('button', { name: 'Later' }))
  await screen.findByText('1 dienst')
  // Gives the earlier preparation time to finish after the later one is shown. If its outcome were
  // still taken, the count and date below would be gone.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)))
  screen.getByText('1 dienst')
  screen.getByText('2 maart 2026')
})
