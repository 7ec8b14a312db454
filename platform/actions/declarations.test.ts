/*
 * Sends declarations of one booked night through the platform's HTTP route and checks what they
 * leave in its database. Before each test a fresh platform is seeded and a shift with easy numbers
 * is added; `declare` signs in and posts that shift with the test's own fields on top.
 * `listDeclared` and `sumOf` then read the result. Sums run over all declarations of the shift,
 * because a correction holds the difference only.
 */
import { sumBy, uniq } from 'es-toolkit'
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Declaration } from '@/domain/records/shifts'
import { createAgencies } from '../data/agencies'
import { demoLogins } from '../data/demoLogins'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
let shiftId: number

/** A night from Tuesday 22:00 until 06:30, at 20 an hour, of the worker who can sign in. */
beforeEach(async () => {
  platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  database = platform.databases[0]!
  const workerUser = database.all('users').find(({ email }) => email === 'werker@vlot.example')!
  const worker = database.all('workers').find(({ user_id }) => user_id === workerUser.id)!
  // An existing shift serves as the model, so that its client, flow and agreement refer to real
  // records; without the id and the timestamps the copy becomes a record of its own.
  const { id, created_at, updated_at, ...fields } = database
    .all('shifts')
    .find((shift) => shift.worker_id === worker.id && shift.worker_rate && !shift.on_call_shift_type)!
  // From 22:00 to 06:30 is 8.5 hours, less half an hour of break is 8, so the hourly wage comes to
  // 8 × 20 = 160.
  shiftId = database.insert('shifts', {
    ...fields,
    ...{ status: 'Booked', worker_rate: 20, date: '2024-06-04', hours_breaktime: 0.5 },
    ...{ starts_at: '2024-06-04 22:00:00', ends_at: '2024-06-05 06:30:00' },
    shift_was_modified_by_declaration: false,
  }).id
})
afterEach(() => platform.close())

async function declare(name: 'staff' | 'klant' | 'werker', fields: object = {}, autoApprove = false) {
  const { email, password } = demoLogins.find((login) => login.email.startsWith(`${name}@`))!
  const credentials = { email, password, device_uuid: 'test' }
  const { body } = await platform.send('POST /v1/tenant/1/auth/create_token', { body: credentials })
  // The defaults come from the shift as it stands now, and declaring rewrites its times. After a
  // declaration until 07:00, a call without `ends_at` therefore sends 07:00 again and not 06:30.
  const { starts_at, ends_at, hours_breaktime } = database.find('shifts', shiftId)!
  const shift = { shift_id: shiftId, starts_at, ends_at, hours_breaktime, expenses: [], ...fields }
  return platform.send('POST /v1/tenant/1/actions/declare_shifts', {
    token: body.token,
    body: { shifts: [shift], auto_approve: autoApprove },
  })
}

const listDeclared = (): Declaration[] =>
  database.all('declarations').filter(({ shift_id }) => shift_id === shiftId)

const componentOf = (title: string) => database.all('costComponents').find((one) => one.title === title)!.id

/** What the worker gets for lines of a kind, over all declarations. */
const sumOf = (title: string): number => {
  const id = componentOf(title)
  const lines = listDeclared().flatMap(({ components }) => components)
  const own = lines.filter(({ cost_component_id }) => cost_component_id === id)
  // Rounded to cents, since adding positive and negative fractions can leave a tiny remainder that
  // would fail an exact comparison.
  return Number(sumBy(own, ({ amount }) => amount).toFixed(2))
}

const journey = (value: number) => ({
  expenses: [{ cost_component_id: componentOf('Reiskosten per kilometer'), value }],
})

test('a worker declares and changes a night; once approved, staff correct it', async () => {
  expect((await declare('werker', journey(42))).status).toBe(200)
  expect(database.find('shifts', shiftId)?.status).toBe('Declared')
  // 8 hours at 20 make 160, and 42 kilometres at 0.23 make 9.66.
  expect([sumOf('Uurloon'), sumOf('Reiskosten per kilometer')]).toEqual([160, 9.66])
  const [first] = listDeclared()
  expect(first).toMatchObject({ is_correction: false, approval_required_from_user_type: 'Client' })

  await declare('werker', { ...journey(40), ends_at: '2024-06-05 07:00:00' })
  // Nobody approved it yet, so the change is written over the same declaration instead of next to
  // it. Half an hour more gives 8.5 × 20 = 170, and 40 × 0.23 = 9.2.
  expect(listDeclared().map(({ id }) => id)).toEqual([first?.id])
  expect([sumOf('Uurloon'), sumOf('Reiskosten per kilometer')]).toEqual([170, 9.2])
  expect(database.find('shifts', shiftId)).toMatchObject({
    ...{ ends_at: '2024-06-05 07:00:00', shift_was_modified_by_declaration: true },
  })

  // Once staff approve, the worker can't change the hours any more, while a change by staff
  // becomes a second declaration.
  await declare('staff', journey(40), true)
  expect((await declare('werker', journey(60))).status).toBe(422)
  await declare('staff', { ...journey(40), ends_at: '2024-06-05 06:00:00' })
  const [, correction] = listDeclared()
  expect(correction).toMatchObject({
    is_correction: true,
    shift_attributes: { ends_at: '2024-06-05 06:00:00' },
  })
  // The sum of both declarations: the correction takes one hour off the approved 8.5, so 170 − 20
  // = 150.
  expect([sumOf('Uurloon'), sumOf('Reiskosten per kilometer')]).toEqual([150, 9.2])
})

test('an agreement that gets another VAT rate leaves declared hours as they are, until they are declared anew', async () => {
  await declare('staff', {}, true)
  const agreementId = database.find('shifts', shiftId)!.worker_rate_agreement_id!
  const { rate } = database.find('workerRateAgreements', agreementId)!
  database.update('workerRateAgreements', agreementId, { rate: { ...rate, vat_rate: 'Low' } })
  /** Of what the newest declaration pays. */
  const listVatRates = () =>
    uniq(
      listDeclared()
        .at(-1)!
        .components.filter(({ payable_to_worker }) => payable_to_worker)
        .map(({ vat_rate }) => vat_rate),
    )
  // Corrects approved hours after the agreement changed: the new lines have to follow the VAT rate
  // of the lines they correct, not that of the agreement.
  await declare('staff', { ends_at: '2024-06-05 06:00:00' }, true)
  expect(listVatRates()).toEqual(['None'])
  // Cancelling takes back all that was paid, so no earlier VAT rate is left to follow and the next
  // declaration reads the agreement again.
  await declare('staff', { is_cancelled: true, cancellation_reason: 'Sick' }, true)
  await declare('staff', {}, true)
  expect(listVatRates()).toEqual(['Low'])
  // Each of the four calls approves at once, so none of them replaces the one before.
  expect(listDeclared()).toHaveLength(4)
})

test('a correction reprices nothing but what it changes, and keeps the VAT of the agency’s part', async () => {
  const agreed = database.all('marginFormulas').find(({ source_rate }) => source_rate === 'ClientRate')!
  // Next to the worker's 20, a client rate of 40 brings in lines that aren't payable to the
  // worker; their VAT rate is what the last check is about.
  database.update('shifts', shiftId, { margin_formula_id: agreed.id, client_rate: 40 })
  await declare('staff', journey(42), true)
  for (const { id } of database.all('costComponents')) {
    database.update('costComponents', id, { default_vat_rate: 'Exempt' })
  }
  for (const { id, versions } of database.all('salaryHouses')) {
    // Raises each surcharge by 10 points after the approval. Hours that were priced anew without
    // need would then show up as extra lines in the next correction.
    const dearer = versions.map((version) => ({
      ...version,
      surcharges: version.surcharges?.map((one) => ({ ...one, percentage: (one.percentage ?? 100) + 10 })),
    }))
    database.update('salaryHouses', id, { versions: dearer })
  }
  const listAmounts = () =>
    listDeclared()
      .at(-1)!
      .components.map(({ amount }) => amount)
  await declare('staff', journey(52), true)
  // Just the 10 added kilometres: 52 − 42 = 10, at 0.23 each.
  expect(listAmounts()).toEqual([2.3])
  await declare('staff', { ...journey(52), ends_at: '2024-06-05 06:00:00' }, true)
  const charged = listDeclared().flatMap(({ components }) =>
    components.filter((one) => !one.payable_to_worker),
  )
  expect(uniq(charged.map(({ vat_rate }) => vat_rate))).toEqual(['High'])
})

// The fields are functions because this table is built before `beforeEach` has filled `database`
// and `shiftId`. In the case of the long break, 22:00 to 22:30 less 0.5 hours leaves zero.
test.each<[name: string, who: 'klant' | 'werker', fields: () => object, status: number, errors?: object]>([
  ['a client', 'klant', () => ({}), 403],
  ['an unknown expense', 'werker', () => ({ expenses: [{ cost_component_id: 999, value: 5 }] }), 422],
  [
    'too many kilometres',
    'werker',
    () => journey(5000),
    422,
    { 'shifts.0.expenses.0.value': [expect.any(String)] },
  ],
  ['a break as long as the shift', 'werker', () => ({ ends_at: '2024-06-04 22:30:00' }), 422],
  ['no reason for not working', 'werker', () => ({ is_cancelled: true }), 422],
  [
    'a shift that is not over',
    'werker',
    () => database.update('shifts', shiftId, { ends_at: '2024-06-10 16:00:00' }) && {},
    422,
  ],
])('%s is refused', async (_, who, fields, status, errors) => {
  // `fields()` runs before `declare` reads the shift, so the case that moves the end of the shift
  // also sends that later end.
  const answer = await declare(who, fields())
  expect(answer.status).toBe(status)
  if (errors) expect(answer.body.errors).toEqual(errors)
  expect(listDeclared()).toEqual([])
})

test.each<[name: string, change: () => void]>([
  [
    'can’t be declared any more',
    () => {
      for (const { id, configuration } of database.all('marginFormulas')) {
        const declaration_settings = { declarable_expenses: [] }
        database.update('marginFormulas', id, { configuration: { ...configuration, declaration_settings } })
      }
    },
  ],
  [
    'has another price',
    () => {
      const id = componentOf('Reiskosten per kilometer')
      const { expense_settings } = database.find('costComponents', id)!
      database.update('costComponents', id, { expense_settings: { ...expense_settings, amount_per_unit: 1 } })
    },
  ],
])('a correction of the hours leaves an expense that %s', async (_, change) => {
  // The expense is declared before the setting changes, so its 0.23 per kilometre has to survive
  // both a rewrite before approval and a correction after it.
  await declare('werker', journey(42))
  change()
  await declare('werker', { ...journey(42), ends_at: '2024-06-05 07:00:00' })
  await declare('staff', journey(42), true)
  await declare('staff', { ...journey(42), ends_at: '2024-06-05 06:00:00' })
  expect([sumOf('Uurloon'), sumOf('Reiskosten per kilometer')]).toEqual([150, 9.66])
  // Fewer kilometres still count at the declared price: 10 × 0.23 = 2.3, not 10 at the new price
  // of 1.
  await declare('staff', { ...journey(10), ends_at: '2024-06-05 06:00:00' })
  expect(sumOf('Reiskosten per kilometer')).toBe(2.3)
})

test('travel time stays at the price of the day on which it was declared', async () => {
  const id = componentOf('Reistijd')
  const declaration_settings = { declarable_expenses: [{ cost_component_id: id, settings: {} }] }
  for (const formula of database.all('marginFormulas')) {
    const configuration = { ...formula.configuration, declaration_settings }
    database.update('marginFormulas', formula.id, { configuration })
  }
  const travel = (value: number) => ({ expenses: [{ cost_component_id: id, value }] })
  await declare('werker', travel(60))
  const { expense_settings } = database.find('costComponents', id)!
  database.update('costComponents', id, {
    expense_settings: { ...expense_settings, percentage_of_hourly_base_rate: 200 },
  })
  // Rewrites the unapproved declaration after the percentage went to 200; 60 minutes still come to
  // 20, as they did on the day of declaring.
  await declare('werker', { ...travel(60), ends_at: '2024-06-05 07:00:00' })
  expect(sumOf('Reistijd')).toBe(20)
  await declare('staff', travel(60), true)
  await declare('staff', travel(30))
  // Half the time gives half the amount, 10, although this correction too is made under the new
  // percentage.
  expect(sumOf('Reistijd')).toBe(10)
})

test('who was ill is paid nothing', async () => {
  // Kilometres are sent along on purpose: a cancelled shift gets no lines at all, not even for
  // expenses.
  await declare('werker', { is_cancelled: true, cancellation_reason: 'Sick', ...journey(42) })
  expect(listDeclared()).toMatchObject([
    { components: [], shift_attributes: { cancellation_reason: 'Sick' } },
  ])
})

test('an answer that got lost is no second declaration, nor a refusal', async () => {
  const flowId = database.find('shifts', shiftId)!.flow_configuration_id
  const { settings } = database.find('flowConfigurations', flowId)!
  // Without a need for approval the first declaration is approved at once, which is the state in
  // which a repeated request could be refused.
  database.update('flowConfigurations', flowId, {
    settings: { ...settings, declarationApprovalRequiredWhen: 'Never' },
  })
  for (const name of ['werker', 'werker', 'staff'] as const) {
    expect((await declare(name, journey(42), name === 'staff')).status).toBe(200)
  }
  expect(listDeclared()).toHaveLength(1)
  // One kilometre more is no repetition but a change to approved hours, which a worker may not
  // make.
  expect((await declare('werker', journey(43))).status).toBe(422)
})

test('staff who approve a correction approve the hours that it corrects', async () => {
  await declare('werker')
  const { id, ...first } = listDeclared()[0]!
  // Makes an empty correction wait on top of a first declaration that waits too. The staff request
  // replaces the correction and has to approve the first one along with it.
  database.insert('declarations', { ...first, is_correction: true, components: [] })
  await declare('staff', { ends_at: '2024-06-05 06:00:00' }, true)
  const approved = { approved_at: expect.any(String), approval_required_from_user_type: null }
  expect(listDeclared()).toMatchObject([approved, approved])
  // The first declaration holds 160 and the correction until 06:00 takes off half an hour, 10.
  expect(sumOf('Uurloon')).toBe(150)
})
