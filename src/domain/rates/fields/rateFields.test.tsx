// @vitest-environment jsdom
import { act, fireEvent, renderHook, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { type ComponentProps, useEffect } from 'react'
import { expect, test, vi } from 'vitest'
import type { FilterCondition, FilterQuery } from '@/core/filter/query'
import { buildSalaryHouse } from '@/domain/rates/fixtures'
import type { SalaryHouse } from '@/domain/records/rates'
import type { RoleSalarySettings } from '@/domain/records/settings'
import { TestForm } from '@/domain/store/testForm'
import { createTestStore } from '@/domain/store/testStore'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { type ShiftFilterContext, shiftFilterAppliesTo } from '../rules/shiftFilterAppliesTo'
import { RateAgreementRateFields } from './RateAgreementRateFields'
import { findRateBounds, listRateTypes, listSalaryHouses, listSteps, type RateModelType } from './rateChoices'
import { useOnlyChoice } from './useOnlyChoice'

const condition = (key: string, ...values: number[]): FilterCondition => ({
  key,
  type: 'ModelId',
  operator: 'IN',
  values,
})
/**
 * Client 7 has one place, 70. Client 8 is known but has no places, and 9 is left out on purpose:
 * the cases below expect a different answer for those two.
 */
const clients = [{ id: 7, locations: [{ id: 70, client_id: 7 }] }, { id: 8 }]

// A rule is ruled out only by what the context contradicts. A place filter fails for client 8, who
// has no places, but holds for client 9, of whom nothing is known, and a condition on the shift
// type is passed over because the context does not tell it.
test.each<[string, FilterQuery | undefined, ShiftFilterContext, boolean]>([
  ['no filter', undefined, { client: 8 }, true],
  ['its client', { q: [condition('client_id', 7), condition('role_id', 2)] }, { client: 7 }, true],
  ['another client', { q: [condition('client_id', 7), condition('role_id', 2)] }, { client: 8 }, false],
  ['a place of the client', { q: [condition('location_id', 70)] }, { client: { id: 7 } }, true],
  ['a client without places', { q: [condition('location_id', 70)] }, { client: 8 }, false],
  ['an unknown client', { q: [condition('location_id', 70)] }, { client: 9 }, true],
  ['one of the roles', { q: [{ q: [condition('role_id', 1)] }] }, { roles: [1, { id: 2 }] }, true],
  ['no such role', { q: [{ q: [condition('role_id', 1)] }] }, { roles: [2] }, false],
  [
    'one of two conditions',
    { q: [condition('worker_id', 1), condition('worker_id', 2)] },
    { worker: 2 },
    true,
  ],
  ['another worker', { q: [condition('worker.id', 1)] }, { worker: 2 }, false],
  [
    'what only a shift tells',
    { q: [condition('shift_type_id', 1)] },
    { client: 8, worker: 2, roles: [3] },
    true,
  ],
])('a rule applies to %s', (_, filter, context, applies) => {
  expect(shiftFilterAppliesTo(filter, context, { clients })).toBe(applies)
})

/**
 * Steps 3 to 6, so that limits below, within and above the range can be tried; the flat scale has
 * none.
 */
const scale = { key: 'a', title: 'A', has_steps: true, min_step: 3, max_step: 6 }
const flatScale = { key: 'b', title: 'B', has_steps: false }
const house = (id: number, fields: Partial<SalaryHouse> = {}) =>
  buildSalaryHouse([], { id, rate_type: 'Scales', scales: [scale, flatScale], ...fields })
const role = (salary_settings: RoleSalarySettings) => ({ salary_settings })

// Each row gives the kind of rate, the settings of its roles and the ids that remain. Two roles
// give no houses even when neither sets a limit, because a house is only offered for at most one
// role.
test.each<[RateModelType, RoleSalarySettings[], number[]]>([
  ['WorkerRateAgreement', [], [1]],
  ['ClientRateAgreement', [], [2, 3]],
  ['ClientRateAgreement', [{ allowed_salary_houses: [{ salary_house_id: 3 }] }], [3]],
  ['Placement:WorkerRate', [{}, {}], []],
  ['SalaryHouse', [], []],
])('salary houses for a %s of roles %j', (modelType, settings, ids) => {
  // For a salaried worker only 1 remains: 2 and 3 are for clients, 4 has no scales, 5 has another
  // labor relation and 6 is not paid by scales. For a client the labor relation does not count, so
  // 3 stays beside 2.
  const salaryHouses = [
    house(1),
    house(2, { target: 'ClientRate' }),
    house(3, { target: 'ClientRate', labor_relation: 'SelfEmployed' }),
    house(4, { scales: [] }),
    house(5, { labor_relation: 'SelfEmployed' }),
    house(6, { rate_type: 'Fixed' }),
  ]
  const search = { modelType, salaryHouses, roles: settings.map(role), laborRelation: 'Salaried' as const }
  expect(listSalaryHouses(search).map(({ id }) => id)).toEqual(ids)
})

test('what a rate can be, and within which limits', () => {
  const all = { hasSalaryHouses: true, hasShiftTypeSets: true, canBeEmpty: true }
  expect(listRateTypes({ modelType: 'WorkerRateAgreement', ...all })).toEqual([
    'SalaryHouse',
    'ShiftTypeSet',
    'Fixed',
    'Empty',
  ])
  // Everything but the houses is still on, yet 'Empty' is missing, since only a worker's agreement
  // can have it. 'None' appears because this is a placement.
  expect(listRateTypes({ modelType: 'Placement:ClientRate', ...all, hasSalaryHouses: false })).toEqual([
    'None',
    'ShiftTypeSet',
    'Fixed',
  ])
  const bounds = [
    role({ min_hourly_rate: 12, max_hourly_rate: 20 }),
    role({ min_hourly_rate: 14, max_hourly_rate: 18 }),
  ]
  // The bounds must hold for both roles at once: the higher of the minimums 12 and 14, and the
  // lower of the maximums 20 and 18.
  expect(findRateBounds(bounds)).toEqual({ min: 14, max: 18 })
  expect(findRateBounds([role({})])).toEqual({})
  expect(listSteps({ scale })).toEqual([3, 4, 5, 6])
  expect(listSteps({ scale, minStep: 4 })).toEqual([4, 5, 6])
  // a role's limits may be those of a longer scale
  expect(listSteps({ scale, minStep: 1, maxStep: 9 })).toEqual([3, 4, 5, 6])
  expect(listSteps({ scale: flatScale })).toEqual([])
  // Without a scale the range spans all scales of the house: from the lowest start, 1, to the
  // highest end, 6.
  expect(listSteps({ salaryHouse: { scales: [scale, { ...scale, min_step: 1 }] } })).toEqual([
    1, 2, 3, 4, 5, 6,
  ])
})

const payoutMethod = { labor_relation: 'Salaried' as const }
/**
 * An empty list of houses allows none, whereas leaving the list out would allow all of them.
 */
const rulesOfRole = { min_hourly_rate: 18, max_hourly_rate: 25, allowed_salary_houses: [] }
/** What the roles with these ids allow. */
const houseRules = {
  11: { salary_house_id: 3 },
  12: { salary_house_id: 1, allowed_scale_keys: ['b'] },
  13: { salary_house_id: 1, min_step: 5 },
  14: { salary_house_id: 1, max_step: 5 },
}

/** Limits the rate to these roles. */
function RolesField({ ids }: { ids: number[] | undefined }) {
  const [, setIds] = useFieldValue<number[] | undefined>('rate.role_ids')
  // Writes the ids in an effect, after the rate fields have rendered, so a change of roles reaches
  // them through the form as it would from a real field.
  useEffect(() => setIds(ids), [ids, setIds])
  return null
}

/**
 * Renders the fields of a rate in a form with a store of its own. The returned functions change
 * the props or the roles and read the rate that the form last reported.
 */
function show(
  rate: object,
  props: Partial<ComponentProps<typeof RateAgreementRateFields>>,
  houses = [house(1)],
) {
  const onData = vi.fn()
  const onSubmit = vi.fn()
  const { wrapper: Store, atoms } = createTestStore({
    salaryHouses: houses,
    shiftTypeSets: [],
    payoutMethods: [],
    roles: [
      { id: 7, title: { nl: 'Kok' }, salary_settings: rulesOfRole },
      ...Object.entries(houseRules).map(([id, allowed]) => ({
        id: Number(id),
        title: { nl: id },
        salary_settings: { allowed_salary_houses: [allowed] },
      })),
    ],
    tenantSettings: [],
  })
  // The extra props count for one render only: a later call without them goes back to the props
  // that were given to show.
  const render = (extra: typeof props, roleIds?: number[]) => (
    <Store>
      <TestForm data={{ rate }} onData={onData} onSubmit={onSubmit}>
        <RateAgreementRateFields name="rate" modelType="WorkerRateAgreement" {...props} {...extra} />
        <RolesField ids={roleIds} />
      </TestForm>
    </Store>
  )
  const { rerender } = renderInTheme(render({}))
  return {
    atoms,
    onSubmit,
    read: () => onData.mock.lastCall?.[0].rate,
    change: (extra: typeof props) => act(() => rerender(render(extra))),
    // Called without ids it writes an empty list, which lifts the limit to roles.
    chooseRoles: (...ids: number[]) => act(() => rerender(render({}, ids))),
  }
}

test('the only possibility is chosen, but never over a rate that was agreed', () => {
  // without a payout method there is no salary house, and only a fixed rate is left
  expect(show({}, {}).read()).toMatchObject({ type: 'Fixed' })
  const agreed = show({ type: 'SalaryHouse', salary_house_id: 9 }, {})
  expect(agreed.read()).toMatchObject({ type: 'SalaryHouse', salary_house_id: 9 })
  // Now house 1 is offered and 9 is not, so the only possible house takes the place of the unknown
  // one.
  agreed.change({ payoutMethod })
  expect(agreed.read()).toMatchObject({ type: 'SalaryHouse', salary_house_id: 1 })
})

test('what gave way to the only choice comes back, also after two of these', () => {
  // A plain variable, not state: choosing does not render again, and the hook sees the new value
  // at the next rerender.
  let current = 'own'
  const choose = (choice: string) => {
    current = choice
  }
  const { rerender } = renderHook(
    ({ offered }: { offered: string[] }) =>
      useOnlyChoice(offered.length === 1 ? offered[0] : undefined, current, choose, offered),
    { initialProps: { offered: ['own', 'other'] } },
  )
  // 'own' gives way to 'other', then nothing is offered, then 'own' is the only choice itself.
  // With both on offer again it must still be 'own'.
  for (const offered of [['other'], [], ['own'], ['own', 'other']]) rerender({ offered })
  expect(current).toBe('own')
  for (const offered of [['other'], ['own', 'other']]) rerender({ offered })
  // what was chosen here before is now the user's own choice
  current = 'other'
  // 'third' takes over for a moment. What comes back must be the 'other' that was set by hand, not
  // the 'own' remembered from the rounds before.
  for (const offered of [['third'], ['own', 'other', 'third']]) rerender({ offered })
  expect(current).toBe('other')
})

test('what the way of paying makes impossible goes: the VAT, and a scale, for which the form asks', () => {
  const rate = { type: 'SalaryHouse', salary_house_id: 1, scale_key: 'a', scale_step: 4, vat_rate: 'None' }
  const selfEmployed = { payoutMethod: { labor_relation: 'SelfEmployed' } } as const
  const nothing = { salary_house_id: null, scale_key: null, scale_step: null, vat_rate: null }
  // House 1 is the only one in the store and is for salaried workers, so the other way of paying
  // leaves no house at all and the type goes as well.
  const agreed = show(rate, { payoutMethod })
  agreed.change(selfEmployed)
  expect(agreed.read()).toMatchObject({ type: null, ...nothing })
  // nobody would see that the usual VAT counts again
  agreed.change({ payoutMethod })
  expect(agreed.read()).toMatchObject({ vat_rate: 'None' })

  // Two houses, so that neither is filled in as the only choice: the type stays and the house is
  // left empty.
  const houses = [2, 3].map((id) => house(id, { labor_relation: 'SelfEmployed' }))
  const other = show(rate, { payoutMethod }, [house(1), ...houses])
  other.change(selfEmployed)
  expect(other.read()).toMatchObject({ type: 'SalaryHouse', ...nothing })
})

const agreedScale = {
  ...{ type: 'SalaryHouse', salary_house_id: 1, scale_key: 'a', scale_step: 4 },
  // from before there were scales
  fixed_rate: 18,
}

test.each([
  ['no scales', []],
  ['a single scale', [house(2, { labor_relation: 'SelfEmployed' })]],
])('a look at a way of paying with %s leaves the agreed scale as it was', (_, others) => {
  // House 3 is there so that two houses fit the first way of paying. House 1 can then only come
  // back because it was remembered, not because it is the only choice.
  const { change, read } = show(agreedScale, { payoutMethod }, [house(1), house(3), ...others])
  change({ payoutMethod: { labor_relation: 'SelfEmployed' } })
  expect(read()).toMatchObject({ scale_key: null, scale_step: null })
  change({ payoutMethod })
  expect(read()).toMatchObject(agreedScale)
})

// Role 7 allows no house, and two roles together never get one. Role 11 allows only house 3, role
// 12 only scale b of house 1, and role 13 starts at step 5, above the agreed 4.
test.each([
  ['no house', [7]],
  ['no house together', [12, 13]],
  ['another house', [11]],
  ['another scale', [12]],
  ['higher steps', [13]],
])('a look at roles that allow %s leaves the agreed scale as it was', (_, roleIds) => {
  const { chooseRoles, read } = show(agreedScale, { payoutMethod }, [house(1), house(3)])
  chooseRoles(...roleIds)
  // Makes sure that the roles did push something out; otherwise the last check would pass without
  // anything being restored.
  expect(read()).not.toMatchObject(agreedScale)
  chooseRoles()
  expect(read()).toMatchObject(agreedScale)
})

async function chooseSecondStep() {
  await userEvent.click(screen.getByRole('combobox', { name: '[scale_step]' }))
  // The second option, which under role 13 is step 6, as that role leaves only 5 and 6 of the
  // scale.
  await userEvent.click(screen.getAllByRole('option')[1]!)
}

test('a scale that was replaced stays away', async () => {
  const { chooseRoles, read } = show(agreedScale, { payoutMethod }, [house(1), house(3)])
  chooseRoles(13)
  await chooseSecondStep()
  chooseRoles()
  // Role 14 ends at step 5, so the chosen 6 is cleared. The agreed 4 would fit here, but it was
  // replaced by 6 and must not return.
  chooseRoles(14)
  expect(read()).toMatchObject({ ...agreedScale, scale_step: null })
})

test('what is filled in for a role stays without it', async () => {
  const { chooseRoles, read } = show(agreedScale, { payoutMethod }, [house(1), house(3)])
  chooseRoles(13)
  await chooseSecondStep()
  chooseRoles()
  const raised = { ...agreedScale, scale_step: 6 }
  expect(read()).toMatchObject(raised)
  // This role allows no house, so a fixed rate is what remains to fill in; 20 lies within its
  // limits of 18 and 25.
  chooseRoles(7)
  await userEvent.type(screen.getByRole('textbox'), '20')
  // The user has filled in a fixed rate, so the type stays 'Fixed' while the house, scale and step
  // 6 are back in the data.
  chooseRoles()
  // the scale waits for its type
  expect(read()).toMatchObject({ ...raised, type: 'Fixed', fixed_rate: 20 })
})

test.each([
  ['an agreement', 'payoutMethod'],
  ['a placement', 'vatTerms'],
])('in %s the VAT that was chosen before the way of paying stays, but for wages', (_, name) => {
  const { change, read } = show({ type: 'Fixed', vat_rate: 'None' }, {})
  const seen = (['SelfEmployed', 'Salaried', 'SelfEmployed'] as const).map((labor_relation) => {
    // The same labor relation arrives through a different prop for an agreement than for a
    // placement, and both must act alike.
    change({ [name]: { labor_relation } })
    return read().vat_rate
  })
  // Wages have no VAT, so it is emptied for 'Salaried' and comes back as soon as the worker is
  // self-employed again.
  expect(seen).toEqual(['None', null, 'None'])
})

test('the type of rate of a salary house is that of the house', () => {
  const props = { modelType: 'SalaryHouse', salaryHouseRateType: 'ShiftTypeSet' } as const
  expect(show({ type: 'Fixed' }, props).read()).toMatchObject({ type: 'ShiftTypeSet' })
})

test('a step goes with its scale', async () => {
  const user = userEvent.setup()
  const rate = { type: 'SalaryHouse', salary_house_id: 1, scale_key: 'a', scale_step: 4 }
  const { read } = show(rate, { payoutMethod })
  expect(read()).toMatchObject(rate)
  await user.click(screen.getByLabelText('[scale_key]'))
  // Matched by its beginning only, because a scale without steps shows its rate along with the
  // title.
  await user.click(screen.getByRole('option', { name: /^B/ }))
  expect(read()).toMatchObject({ scale_key: 'b', scale_step: null })
})

test('a scale with steps gives no rate without one', async () => {
  const user = userEvent.setup()
  const { onSubmit } = show({ type: 'SalaryHouse', salary_house_id: 1, scale_key: 'a' }, { payoutMethod })
  // Submits the form itself, so that it is the check of the fields that holds it back and not the
  // state of a button.
  const submit = () => act(async () => fireEvent.submit(document.querySelector('form')!))
  await submit()
  expect(onSubmit).not.toHaveBeenCalled()
  await user.click(screen.getByRole('combobox', { name: '[scale_step]' }))
  // The first option is step 3, the lowest of the scale; with a step chosen the same form goes
  // through.
  await user.click(screen.getAllByRole('option')[0]!)
  await submit()
  expect(onSubmit).toHaveBeenCalledOnce()
})

test('nobody works for less than nothing', async () => {
  const user = userEvent.setup()
  const { onSubmit } = show({ type: 'Fixed' }, { payoutMethod })
  const submit = () => act(async () => fireEvent.submit(document.querySelector('form')!))
  const rate = screen.getByRole('textbox')
  await user.type(rate, '-15')
  await submit()
  expect(onSubmit).not.toHaveBeenCalled()
  // Corrects the same field, to show that the form is released once the amount is no longer
  // negative.
  await user.clear(rate)
  await user.type(rate, '15')
  await submit()
  expect(onSubmit).toHaveBeenCalledOnce()
})

test("a placement's rate lies between the lowest and highest of its role, or comes from any house", async () => {
  const user = userEvent.setup()
  // Without a labor relation the house fits a placement for which no way of paying is given: both
  // count as null.
  const houses = [house(1, { labor_relation: undefined })]
  const { onSubmit } = show({ type: 'Fixed' }, { modelType: 'Placement:WorkerRate', roleId: 7 }, houses)
  // none of its own, of a house, or fixed
  expect(screen.getAllByRole('radio')).toHaveLength(3)
  const rate = screen.getByRole('textbox')
  // Role 7 pays from 18 to 25, so 12 is too low, 30 too high and only 20 may be sent.
  for (const amount of ['12', '30', '20']) {
    await user.clear(rate)
    await user.type(rate, amount)
    await act(async () => fireEvent.submit(document.querySelector('form')!))
  }
  // Compares the whole list of calls, so a refused amount that was sent after all would fail the
  // test too.
  expect(onSubmit.mock.calls.map(([{ rate: sent }]) => sent.fixed_rate)).toEqual([20])
})
