// @vitest-environment jsdom
import { act, fireEvent, renderHook, screen } from '@testing-library/react'
import { omit } from 'es-toolkit'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { daysFrom } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildSalaryHouse, night } from '@/domain/rates/fixtures'
import type { SalaryHouse } from '@/domain/records/rates'
import type { TestRecords } from '@/domain/store/testStore'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { SalaryHouseForm } from './SalaryHouseForm'
import { useSalaryHouseSchema } from './useSalaryHouseSchema'

/**
 * The parsed bodies of all requests of the running test, in the order of sending. An empty list
 * means that the form held the house back.
 */
const sent: Partial<SalaryHouse>[] = []

beforeEach(() => {
  // Empties the array in place, as the stub of `fetch` and the tests share this one.
  sent.length = 0
  setTenantUrlPrefix(1)
  // Answers each request with an empty object, so saving succeeds as soon as the form lets it
  // through.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
})

// Both are global and would otherwise leak into tests that run later in the same process.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

const tenant = { id: 1, locales: ['nl'] } as unknown as Tenant

/**
 * Apart from `show`, so that a test can pass a changed house to `rerender` and keep the state of
 * the form. Without `showDialog` there is no feedback context at all.
 */
const draw = (salaryHouse?: SalaryHouse, showDialog?: () => Promise<unknown>) => (
  <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
    <Router history={createMemoryHistory()}>
      <FeedbackContext value={showDialog ? ({ showDialog } as unknown as Feedback) : null}>
        <SalaryHouseForm salaryHouse={salaryHouse} />
      </FeedbackContext>
    </Router>
  </TenantContext>
)

/**
 * The records go by position, so tests pass empty lists for those before the one that they need.
 * The collections that no test fills are given as empty lists too.
 */
const show = (
  salaryHouse?: SalaryHouse,
  showDialog?: () => Promise<unknown>,
  workerRateAgreements: TestRecords['workerRateAgreements'] = [],
  shifts: TestRecords['shifts'] = [],
  marginFormulas: TestRecords['marginFormulas'] = [],
  costComponents: TestRecords['costComponents'] = [],
  salaryHouses: TestRecords['salaryHouses'] = [],
) =>
  renderForUser(draw(salaryHouse, showDialog), {
    ...{ workerRateAgreements, shifts, marginFormulas, costComponents },
    ...{ tenantSettings: [], attributeConfigurations: [], salaryHouses, shiftTypeSets: [] },
    ...{ roles: [], payoutMethods: [], documentTypes: [], flowConfigurations: [], contractTypes: [] },
  })
/**
 * Clicks the first match, and throws if there is none, so a press also checks that the control is
 * there. The async `act` lets promises that the click sets off settle before the test goes on.
 */
const press = (name: string | RegExp, role = 'button') =>
  act(async () => void fireEvent.click(screen.getAllByRole(role, { name })[0]!))
const save = () => press(/submit|Opslaan/)
/**
 * Reads the titles from the inputs, in the order on the page, which shows which scales are left
 * and where.
 */
const readScales = () =>
  screen.getAllByRole<HTMLInputElement>('textbox', { name: 'Schaal' }).map(({ value }) => value)

/**
 * Has the steps 0 and 1, while `version` has a rate for step 0 only. Step 1 is an empty cell
 * wherever the scales show.
 */
const scale = { key: 'a', title: 'A', comment: null, has_steps: true, min_step: 0, max_step: 1 }
/**
 * Carries both rates by scale and a fixed agreement, so that whichever kind of house is shown,
 * there is something hidden that must survive saving.
 */
const version = {
  valid_from: '2026-01-01',
  valid_through: null,
  breaktime_algorithm: 'Halfway' as const,
  rates: [{ scale_key: 'a', scale_step: 0, hourly_rate: 15.25 }],
  rate_agreement: { type: 'Fixed' as const, fixed_rate: 18, fixed_additional_rates: { evening: 21 } },
  vat_rate: 'Low' as const,
  surcharges: [night],
}
/**
 * A fixed agreement without its rate: wrong where fixed rates count, harmless where they don't.
 */
const unset = { rate_agreement: { type: 'Fixed' as const } }
/**
 * The newest version comes first. The two join without a gap: one ends on 31 December 2025, the
 * other begins the day after and has no end.
 */
const house = buildSalaryHouse([], {
  target: 'ClientRate',
  rate_type: 'Fixed',
  shift_filter: null,
  scales: [scale],
  versions: [version, { ...version, valid_from: null, valid_through: '2025-12-31' }],
})

// The second case passes through the other kinds and returns to fixed rates: switching must not
// drop what belongs to a kind that is hidden for a while.
test.each([
  ['as it is', []],
  ['after a look at the other kinds', [/^Loonschalen/, /^Per diensttype/, /^Loonschalen/, /^Vast tarief/]],
])('a house is sent back whole %s, with what the form hides', async (_, choices) => {
  show(house)
  for (const choice of choices) await press(choice, 'radio')
  await save()
  // the list saves the order
  expect(sent).toEqual([omit(house, ['sort_order'])])
})

// Only the house for clients is expected to gain a field on saving, with "None" in it; for workers
// the agreement goes back as it came.
test.each([
  ['ClientRate', 'None'],
  ['WorkerRate', undefined],
] as const)('by shift type, the additional rates of a house for the %s count', async (target, applied) => {
  const shift_type_rates = { day: { rate: 50, additional_rates: { evening: 80 } } }
  const rate_agreement = { type: 'ShiftTypeSet' as const, shift_type_set_id: 1, shift_type_rates }
  show({ ...house, target, rate_type: 'ShiftTypeSet', versions: [{ ...version, rate_agreement }] })
  await save()
  const rate = sent[0]?.versions?.[0]?.rate_agreement
  // Spreading undefined adds nothing, so for workers the field must be absent.
  expect(rate).toEqual({ ...rate_agreement, ...(applied && { apply_worker_rate_surcharges: applied }) })
})

// The house is for salaried workers, so a formula for the self-employed doesn't help, nor does one
// that starts from the worker's rate. A formula without a labor relation does.
test.each([
  [[], true],
  [[{ id: 1, source_rate: 'WorkerRate' }], true],
  [[{ id: 1, source_rate: 'ClientRate', labor_relation: 'SelfEmployed' }], true],
  [[{ id: 1, source_rate: 'ClientRate' }], false],
] as const)('what clients pay needs a formula that starts from it: %j', (marginFormulas, isTold) => {
  show({ ...house, labor_relation: 'Salaried' }, undefined, [], [], [...marginFormulas])
  expect(screen.queryByText(/uitgaat van het tarief van de klant/) !== null).toBe(isTold)
})

test.each([
  ['ClientRate', true],
  ['WorkerRate', false],
] as const)(
  'that the client no longer pays the worker’s surcharges is told for the %s: %s',
  (target, isTold) => {
    show({ ...house, target })
    expect(screen.queryByText(/niet die van de kandidaat/) !== null).toBe(isTold)
  },
)

/**
 * Two components that differ in type: one for the wage itself, one for its surcharges. The cases
 * leave out both, the second or neither.
 */
const base = { id: 1, title: 'Loon', type: 'SalaryBase', payable_by: 'Client', expense_settings: {} } as const
const extra = { ...base, id: 2, type: 'SalarySurcharge' } as const

test.each([
  [[], '[no-salary_plural]'],
  [[base], '[no-salary]'],
  [[base, extra], undefined],
] as const)('with the cost components %j the house tells what is missing: %s', (components, told) => {
  show(house, undefined, [], [], [], [...components])
  expect(screen.queryByText(/no-salary/)?.textContent).toBe(told)
})

// Each row has the fields that differ from a plain booked shift, the choices made in the form, and
// whether the notice shows. A shift with a house already is told about once the house is for the
// client's rate, but not if its margin formula starts from the worker's rate.
test.each([
  [{}, ['Alleen toeslagen'], true],
  [{}, ['Loonschalen'], false],
  [{ salary_house_id: 3 }, ['Alleen toeslagen'], false],
  [{ salary_house_id: 3 }, ['Tarief van de klant', 'Alleen toeslagen'], true],
  // such clients pay what follows from the worker's rate
  [{ margin_formula_id: 2 }, ['Tarief van de klant', 'Alleen toeslagen'], false],
  [{ labor_relation: 'SelfEmployed' }, ['Alleen toeslagen'], false],
  [{ status: 'Open' }, ['Alleen toeslagen'], false],
])('that the booked shift %j gets surcharges of a new house with %j is told: %s', async (...row) => {
  const [fields, choices, isTold] = row
  const booked = {
    ...{ id: 1, status: 'Booked', date: '2026-12-10' },
    ...{ labor_relation: 'Salaried', margin_formula_id: 1 },
  }
  // Ids follow the order: formula 1 starts from the client's rate and 2 from the worker's. The
  // shift uses 1 unless its row says otherwise.
  const marginFormulas = ['ClientRate', 'WorkerRate'].map((source_rate, index) => ({
    id: index + 1,
    source_rate,
  }))
  show(undefined, undefined, [], [{ ...booked, ...fields }], marginFormulas)
  for (const choice of choices) await press(new RegExp(`^${choice}`), 'radio')
  expect(screen.queryByText(/zonder tariefhuis zijn geboekt/) !== null).toBe(isTold)
  // whoever follows the advice is done
  const firstDay = screen.getByLabelText('Geldig vanaf')
  // The day after the shift of 10 December, so the house no longer covers it. The notice must then
  // be gone in all rows.
  fireEvent.change(firstDay, { target: { value: '11-12-2026' } })
  fireEvent.blur(firstDay)
  expect(screen.queryByText(/zonder tariefhuis zijn geboekt/)).toBeNull()
})

/**
 * Dated in the current year, whenever the test runs, and lasting the whole day from 00:00 to
 * 24:00.
 */
const christmas = {
  ...{ key: 'kerst', title: 'Kerst', date: `${new Date().getFullYear()}-12-25` },
  ...{ from_time: '00:00:00', until_time: '24:00:00', percentage: 200, is_cumulative: false },
}

test('what a change does to booked shifts is told where it is made', async () => {
  show({
    ...{ ...house, rate_type: 'OnlySurcharges', holiday_surcharges: [christmas] },
    versions: house.versions.slice(0, 1),
  })
  const surcharges = screen.getByRole('heading', { name: 'Toeslagen' })
  // The position is a set of bits. It equals FOLLOWING alone when the heading comes after the
  // notice and neither contains the other.
  const isAboveSurcharges = () =>
    screen.getByText(/^Wijzig je hier de pauze/).compareDocumentPosition(surcharges) ===
    Node.DOCUMENT_POSITION_FOLLOWING
  // `getByText` throws without a match, so false means that the notice is there but stands below
  // the heading.
  expect(isAboveSurcharges()).toBe(false)
  // the button to save is always there: nobody has to pass the surcharges
  await press(/^Na vier uur/, 'radio')
  expect(isAboveSurcharges()).toBe(true)

  // The change of the break has been made by now, and still this notice waits for a change to the
  // holidays.
  expect(screen.queryByText(/^Je wijziging geldt ook/)).toBeNull()
  fireEvent.click(screen.getByText('Kerst'))
  fireEvent.click(await screen.findByRole('button', { name: /buttons.delete/ }))
  expect(screen.getByText(/^Je wijziging geldt ook/)).toBeTruthy()
})

// A house for surcharges alone makes the notice needless if it covers the same work. Another labor
// relation, another kind of rate or a filter on shifts means that it doesn't.
test.each([
  [{}, false],
  [{ labor_relation: 'SelfEmployed' }, true],
  [{ rate_type: 'Scales' }, true],
  [{ shift_filter: { q: [{ key: 'role_id', type: 'ModelId', operator: 'IN', values: [2] }] } }, true],
] as const)(
  'that fixed rates need a house beside the scales, with %j there already, is told: %s',
  (other, isTold) => {
    // `other` is spread last, so that a case can also replace the kind of rate.
    const salaryHouses = [{ ...house, id: 9, rate_type: 'OnlySurcharges', ...other }]
    show({ ...house, rate_type: 'Scales' }, undefined, [], [], [], [], salaryHouses as SalaryHouse[])
    expect(screen.queryByText(/alleen voor tarieven uit een loonschaal/) !== null).toBe(isTold)
  },
)

// Both versions begin with a VAT rate. The one whose tab isn't open must lose it as well, which is
// why the whole list is compared.
test('a house that is for wages from now on has VAT in none of its versions', async () => {
  show({ ...house, target: 'WorkerRate', labor_relation: 'SelfEmployed' })
  await press('Arbeidsrelatie', 'combobox')
  await press(/loondienst/i, 'option')
  await save()
  expect(sent[0]?.versions?.map(({ vat_rate }) => vat_rate)).toEqual([null, null])
})

// Half a step is refused, so nothing is sent. After the switch to a fixed rate the same wrong
// value is hidden and no longer stops the form.
test('a mistake in the scales holds the house up only while they show', async () => {
  show({ ...house, rate_type: 'Scales' })
  fireEvent.change(screen.getByRole('textbox', { name: 'Laagste trede' }), { target: { value: '0,5' } })
  await save()
  expect(sent).toEqual([])
  await press(/^Vast tarief/, 'radio')
  await save()
  expect(sent).toMatchObject([{ rate_type: 'Fixed' }])
})

test('a scale that people are paid by goes after a question only', async () => {
  const rate = { type: 'SalaryHouse', salary_house_id: house.id, scale_key: 'a' } as const
  // An agreement that ended in 2020 pays nobody now, so its scale "b" goes without a question.
  const ended = { id: 2, rate: { ...rate, scale_key: 'b' }, valid_through: '2020-12-31' }
  const showDialog = vi.fn(async () => false)
  const scales = [scale, { ...scale, key: 'b', title: 'B' }]
  show({ ...house, rate_type: 'Scales', scales }, showDialog, [{ id: 1, rate }, ended])
  await press('Verwijderen: 2')
  expect(showDialog).not.toHaveBeenCalled()
  // The dialog answers false, so scale "A" must still be there afterwards.
  await press('Verwijderen: 1')
  expect(showDialog).toHaveBeenCalledOnce()
  expect(readScales()).toEqual(['A'])
})

test('a scale goes that was asked about, also when a colleague adds another before the answer', async () => {
  const rate = { type: 'SalaryHouse', salary_house_id: house.id, scale_key: 'b' } as const
  const withScales = (...keys: string[]): SalaryHouse => ({
    ...house,
    rate_type: 'Scales',
    scales: keys.map((key) => ({ ...scale, key, title: key })),
  })
  // Replaced by the resolver once the dialog is asked for, which leaves the question open until
  // the test answers it.
  let answer = (_: boolean) => {}
  const showDialog = () => new Promise<boolean>((resolve) => (answer = resolve))
  const { rerender } = show(withScales('a', 'b'), showDialog, [{ id: 1, rate }])
  await press('Verwijderen: 2')
  // The new scale comes first and moves "b" from the second place to the third. Deleting by the
  // place that was clicked would now take "a" away.
  rerender(draw(withScales('new', 'a', 'b'), showDialog))
  await act(async () => answer(true))
  expect(readScales()).toEqual(['new', 'a'])
})

// The agreement is on step 1. With 2 as the highest step it still exists; with 0 it is gone and
// the notice comes.
test('agreements on a step that goes are told', () => {
  const rate = { type: 'SalaryHouse', salary_house_id: house.id, scale_key: 'a', scale_step: 1 } as const
  show({ ...house, rate_type: 'Scales' }, undefined, [{ id: 1, rate }])
  const hasNotice = () => screen.queryByText(/schaal of trede/) !== null
  const setHighest = (value: string) =>
    fireEvent.change(screen.getByRole('textbox', { name: 'Hoogste trede' }), { target: { value } })
  setHighest('2')
  expect(hasNotice()).toBe(false)
  setHighest('0')
  expect(hasNotice()).toBe(true)
})

// Only a house for the worker's rate says so. An agreement on another house, here with the next
// id, doesn't count as one on this house.
test.each([
  ['worker', 'WorkerRate', house.id, false],
  ['worker, on another house', 'WorkerRate', house.id + 1, true],
  ['client', 'ClientRate', house.id + 1, false],
] as const)('scales that nobody is paid by say so: %s', (_, target, salary_house_id, isTold) => {
  const rate = { type: 'SalaryHouse', salary_house_id, scale_key: 'a' } as const
  show({ ...house, target, rate_type: 'Scales' }, undefined, [{ id: 1, rate }])
  expect(screen.queryByText(/^Nog niemand/) !== null).toBe(isTold)
})

// The added version takes up the year after the open one, so deleting 2026 leaves 2027 to open
// rather than the older version.
test('a version that is added opens; when the open one goes, another opens', async () => {
  const [first, last] = house.versions
  const of2026 = { ...first, valid_through: '2026-12-31' }
  show({ ...house, rate_type: 'OnlySurcharges', versions: [of2026, last!] })
  const openTab = () => screen.getAllByRole('tab', { selected: true })[0]?.textContent
  expect(openTab()).toBe('2026')
  await press('Versie toevoegen')
  expect(openTab()).toBe('2027')
  await press('2026', 'tab')
  await press(/Versie .*2026.* verwijderen/)
  expect(openTab()).toBe('2027')
  await save()
  const dates = { valid_from: '2027-01-01', valid_through: '2027-12-31' }
  // The new version is a copy of the one that was open, but with dates of its own and without the
  // rates by scale. It comes after the older version in what is sent.
  expect(sent[0]?.versions).toEqual([last, { ...first, ...dates, rates: [] }])
})

test('a mistake in another version is told by its period, and leads there', async () => {
  // Begins in 2099 and lacks its fixed rate, while the version before it is in order. The mistake
  // is therefore on a tab that isn't open.
  const next = { ...version, valid_from: '2099-01-01', rate_agreement: unset.rate_agreement }
  show({ ...house, versions: [{ ...version, valid_through: '2098-12-31' }, next] })
  await save()
  expect(sent).toEqual([])
  // The message is a button that names the period and the field; pressing it must open the tab of
  // that version.
  await press(/^Vanaf 1 januari 2099, Uurtarief/)
  expect(screen.getAllByRole('tab', { selected: true })[0]?.textContent).toBe('Vanaf 1 januari 2099')
})

test('a version that ends before it begins is refused', async () => {
  const reversed = { ...version, valid_from: '2099-01-01', valid_through: '2098-12-31' }
  show({ ...house, rate_type: 'OnlySurcharges', versions: [version, reversed] })
  await save()
  expect(sent).toEqual([])
  // Looks for the message as well: the press fails if no button has this period and field in its
  // name.
  await press(/^1 januari 2099 t\/m 31 december 2098, Geldig tot en met/)
})

test('a version by which hours are still to be priced goes after a question only', async () => {
  const showDialog = vi.fn(async () => false)
  // Falls on 30 December 2025, within the older version. The cancelled shift lies in the version
  // of 2026, which may go without a question because nothing has to be priced by it.
  const worked = { id: 1, status: 'Declared', date: '2025-12-30', salary_house_id: house.id }
  const cancelled = { ...worked, id: 2, status: 'Cancelled', date: '2026-01-02' }
  show({ ...house, rate_type: 'OnlySurcharges' }, showDialog, [], [worked, cancelled])
  // Uses `queryAllByRole`, which gives an empty list where `getAllByRole` would throw; the end of
  // the test expects none.
  const countButtons = () => screen.queryAllByRole('button', { name: /^Versie .* verwijderen$/ }).length
  await press(/2025/, 'tab')
  await press(/Versie .*2025.* verwijderen/)
  // Asked once and refused, so the version stays and can still be deleted.
  expect([showDialog.mock.calls.length, countButtons() > 0]).toEqual([1, true])
  await press(/2026/, 'tab')
  // The count of questions stays at 1, so this version went at once.
  await press(/Versie .*2026.* verwijderen/)
  // the last one can't be deleted
  expect([showDialog.mock.calls.length, countButtons()]).toEqual([1, 0])
})

// In the second case the last day is moved to the end of 2099 before the split. That date must go
// to the new version, while the old one ends today all the same.
test.each([
  ['as it was', null],
  ['as it was, also when its last day was changed before', '2099-12-31'],
])('a version that has begun can change from tomorrow on, and stays until then %s', async (_, end) => {
  const [first] = house.versions
  show({ ...house, rate_type: 'OnlySurcharges', versions: [first!] })
  if (end) {
    const lastDay = screen.getByLabelText('Geldig tot en met')
    fireEvent.change(lastDay, { target: { value: '31-12-2099' } })
    fireEvent.blur(lastDay)
  }
  await press(/^Na vier uur/, 'radio')
  await press(/Laat wijzigingen ingaan op/)
  await save()
  // Worked out from the clock, as the split depends on the day on which the test runs.
  const [today, tomorrow] = [0, 1].map((days) => daysFrom(toApiDate(new Date()), days))
  // The new break rule is in the version from tomorrow on alone. The one that ends today has its
  // old rule back, although the choice was made before the split.
  expect(sent[0]?.versions).toEqual([
    { ...first, valid_from: tomorrow, valid_through: end, breaktime_algorithm: 'AfterFourHours' },
    { ...first, valid_through: today },
  ])
})

/**
 * Gives the first message for each path, and an empty object if all is well. The schema comes from
 * a hook, so it has to be rendered to be read. The title and the kind of rate are valid defaults
 * that `fields` can replace.
 */
const problemsOf = (fields: object) => {
  const { result } = renderHook(() => useSalaryHouseSchema())
  const outcome = validateSchema({ title: 'Cao', rate_type: 'Scales', ...fields }, result.current)
  if (outcome.success) return {}
  return Object.fromEntries(Object.entries(outcome.errors).map(([path, [error]]) => [path, error?.message]))
}

// A scale without steps may not keep a lowest step, not even 0. Of the two fixed versions without
// a rate, the one that ended in 2020 is let through and the one without an end is refused. The
// same gap passes in a house with scales, where no fixed rate is used.
test.each([
  [{}, {}],
  [{ title: 'Ca' }, { title: '@too_small.string' }],
  [{ scales: [{ ...scale, min_step: null }] }, { 'scales.0.min_step': '@invalid_type.number.object' }],
  [
    { scales: [{ ...scale, max_step: undefined }] },
    { 'scales.0.max_step': '@invalid_type.number.undefined' },
  ],
  [{ scales: [{ ...scale, min_step: 5, max_step: 3 }] }, { 'scales.0.max_step': '[error.max-step-too-low]' }],
  [
    { scales: [{ ...scale, has_steps: false, max_step: null }] },
    { 'scales.0.min_step': '[error.should-be-empty]' },
  ],
  [{ scales: [{ key: 'a', title: 'A', has_steps: false }] }, {}],
  // nobody could see what is wrong
  [{ rate_type: 'Fixed', scales: [{ key: 'a', has_steps: true }] }, {}],
  [
    {
      rate_type: 'Fixed',
      versions: [
        { valid_through: '2020-12-31', ...unset },
        { valid_through: null, ...unset },
      ],
    },
    { 'versions.1.rate_agreement.fixed_rate': '@too_small.string' },
  ],
  [{ versions: [unset] }, {}],
])('of %j these are wrong: %j', (fields, problems) => {
  expect(problemsOf(fields)).toEqual(problems)
})
