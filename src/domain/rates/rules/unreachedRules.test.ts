/*
 * Checks when a rule that is tried earlier leaves a later one without a turn, for margin formulas,
 * salary houses, placement types and rate agreements. Pairs are built with just the fields that
 * matter and go to a predicate as earlier and later; swapping them asks another question. Where a
 * whole list is tested, findUnreachedRules turns a predicate into a map from the id of a hidden
 * rule to the rule that hides it. The last two tests first make a predicate that knows the list
 * and the roles of the workers.
 */
import { expect, test } from 'vitest'
import type { FilterQuery } from '@/core/filter/query'
import type { ClientRateAgreement, WorkerRateAgreement } from '@/domain/records/people'
import type { RateAgreement } from '@/domain/records/rates'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { PlacementType } from '@/domain/records/shifts'
import { buildClientAgreement, buildMarginFormula, buildSalaryHouse, buildWorkerAgreement } from '../fixtures'
import {
  findUnreachedRules,
  hidesMarginFormula,
  hidesPlacementType,
  hidesRateAgreement,
  hidesRateAgreementAmong,
  hidesSalaryHouse,
} from './unreachedRules'

/**
 * Filters are compared by their serialized form, so two calls with the same role count as equal
 * although they give separate objects.
 */
const forRole = (value: number): FilterQuery => ({
  q: [{ key: 'role_id', type: 'Number', operator: '=', value }],
})

const formula = (fields: Partial<Parameters<typeof hidesMarginFormula>[0]> = {}) =>
  buildMarginFormula('WorkerRate', null, fields)

// Overlap isn't enough: a formula without a filter accepts everything, but one for role 1 leaves a
// later formula without a filter the shifts of other roles.
test.each([
  ['one for all shifts', {}, { shift_filter: forRole(1) }, true],
  ['one with the same conditions', { shift_filter: forRole(1) }, { shift_filter: forRole(1) }, true],
  ['one with other conditions', { shift_filter: forRole(1) }, { shift_filter: forRole(2) }, false],
  ['one with conditions, of a rule without', { shift_filter: forRole(1) }, {}, false],
  ['one for another labour relation', { labor_relation: 'Salaried' } as const, {}, false],
])('whether a formula is hidden by %s', (_, earlier, later, expected) => {
  expect(hidesMarginFormula(formula(earlier), formula(later))).toBe(expected)
})

// The third formula has two before it that would hide it, and the search stops at the first, so it
// is listed under 1. The first has nothing before it and stays out of the map.
test('the first rule that goes before another is named', () => {
  const [first, second, third] = [1, 2, 3].map((id) => formula({ id }))
  const found = findUnreachedRules([first!, second!, third!], hidesMarginFormula)
  expect([...found].map(([id, hiding]) => [id, hiding.id])).toEqual([
    [2, 1],
    [3, 1],
  ])
})

test('a salary house that can be reached in another way is not hidden', () => {
  const house = (rate_type: 'Scales' | 'Fixed' | 'OnlySurcharges') => buildSalaryHouse([], { rate_type })
  const atCreation = { settings: { momentOfRateCalculation: 'ShiftCreation' } } as FlowConfiguration
  // With a flow that sets rates at creation, a 'Fixed' house doesn't hide one with
  // 'OnlySurcharges', while the reverse order still hides. Without such a flow the 'Fixed' one
  // hides it too.
  expect(hidesSalaryHouse([atCreation])(house('OnlySurcharges'), house('Fixed'))).toBe(true)
  expect(hidesSalaryHouse([atCreation])(house('Fixed'), house('OnlySurcharges'))).toBe(false)
  expect(hidesSalaryHouse([])(house('Fixed'), house('OnlySurcharges'))).toBe(true)
  // 'Scales' on either side rules out hiding, even between two equal houses.
  expect(hidesSalaryHouse([])(house('Scales'), house('Scales'))).toBe(false)
  const beginsOn = (valid_from: string) =>
    buildSalaryHouse([], { versions: [{ valid_from, surcharges: [] }] })
  // The day to compare with is today by default, so 2999 stands for a house that has yet to begin,
  // which leaves the later one its turn until then.
  expect(hidesSalaryHouse([])(beginsOn('2999-01-01'), house('OnlySurcharges'))).toBe(false)
  expect(hidesSalaryHouse([])(beginsOn('2026-01-01'), house('OnlySurcharges'))).toBe(true)
})

test('a placement type that staff can choose is not hidden', () => {
  const type = (allow_manual_placement: boolean) =>
    ({ labor_relation: 'Salaried', allow_automatic_placement: true, allow_manual_placement }) as PlacementType
  // Both types allow automatic placement, so what decides is whether the later one can also be
  // chosen by hand.
  expect([true, false].map((isManual) => hidesPlacementType(type(true), type(isManual)))).toEqual([
    false,
    true,
  ])
})

type Fields = Partial<Omit<WorkerRateAgreement, 'rate'>> & { rate?: Partial<RateAgreement> }

/**
 * The fields of a case come after the defaults, so a case can replace the type 'Fixed'.
 */
const agree = ({ rate, ...fields }: Fields) =>
  buildWorkerAgreement({ type: 'Fixed', fixed_rate: 16, ...rate }, fields)

const from2027 = { valid_from: '2027-01-01' }

// Each case gives the earlier agreement first. Its restrictions must contain those of the later
// one: roles 1 and 2 contain role 2, but role 1 doesn't contain both. A house with a filter for
// role 1 hides an agreement for role 1 alone; with role 2 added, the house refuses one of the
// roles and the agreement keeps a turn. A later 'Empty' rate needs an earlier 'Empty' one to be
// hidden.
test.each<[string, Fields, Fields, boolean]>([
  ['a raise', {}, {}, true],
  ['a raise from next year on', {}, from2027, true],
  ['one that holds longer', from2027, {}, false],
  ['one that holds after it', { valid_through: '2026-12-31' }, from2027, false],
  ['one for a client', {}, { rate: { client_ids: [1] } }, true],
  ['a general one below one for a client', { rate: { client_ids: [1] } }, {}, false],
  ['one for a part of the roles', { rate: { role_ids: [1, 2] } }, { rate: { role_ids: [2] } }, true],
  ['one for other roles', { rate: { role_ids: [1] } }, { rate: { role_ids: [1, 2] } }, false],
  ['one of another worker', { worker_id: 1 }, { worker_id: 2 }, false],
  ['one that is paid in another way', { payout_method_id: 1 }, { payout_method_id: 2 }, false],
  [
    'one below a type of shift, which it still remembers',
    { rate: { type: 'ShiftTypeSet', shift_type_set_id: 4 } },
    { rate: { shift_type_set_id: 4 } },
    false,
  ],
  [
    'one below a scale that is for some shifts',
    { rate: { type: 'SalaryHouse' }, salary_house: buildSalaryHouse([], { shift_filter: forRole(1) }) },
    {},
    false,
  ],
  [
    'a raise below the scale for its role',
    { rate: { type: 'SalaryHouse' }, salary_house: buildSalaryHouse([], { shift_filter: forRole(1) }) },
    { ...from2027, rate: { role_ids: [1] } },
    true,
  ],
  [
    'a raise below a scale for one of its roles',
    { rate: { type: 'SalaryHouse' }, salary_house: buildSalaryHouse([], { shift_filter: forRole(1) }) },
    { ...from2027, rate: { role_ids: [1, 2] } },
    false,
  ],
  ['one without a rate, for shifts that have their own', {}, { rate: { type: 'Empty' } }, false],
])('an agreement is hidden or not: %s', (_, earlier, later, expected) => {
  expect(hidesRateAgreement(agree(earlier), agree(later))).toBe(expected)
})

test('what a client pays for everybody hides what it pays for one worker', () => {
  const agreeFor = (rate: Partial<RateAgreement>): ClientRateAgreement =>
    buildClientAgreement({ type: 'Fixed', ...rate })
  // Without a list of workers the first agreement restricts nobody, so it covers worker 5 as well.
  expect(hidesRateAgreement(agreeFor({}), agreeFor({ worker_ids: [5] }))).toBe(true)
  expect(hidesRateAgreement(agreeFor({ labor_relation: 'Salaried' }), agreeFor({}))).toBe(false)
})

// An agreement for worker 5 is split by the roles of that worker, and each part needs an earlier
// agreement that hides it. With roles 1 and 2, a price for each hides both parts together, though
// neither would hide the whole. Without roles there is nothing to split by, so the agreement is
// compared as it stands and stays reachable.
test.each<[string, number[], Partial<RateAgreement>[], number[]]>([
  ['with a role that has a price', [1], [{ role_ids: [1] }, { worker_ids: [5] }], [2]],
  ['with roles that all have one', [1, 2], [{ role_ids: [1] }, { role_ids: [2] }, { worker_ids: [5] }], [3]],
  ['with a role that has none', [1, 2], [{ role_ids: [1] }, { worker_ids: [5] }], []],
  ['without roles yet', [], [{ role_ids: [1] }, { worker_ids: [5] }], []],
  [
    'in several roles at once, which all have a price',
    [1, 2],
    [{ role_ids: [1] }, { role_ids: [2] }, { role_ids: [1, 2] }],
    [3],
  ],
])('what a client pays for a worker %s', (_, role_ids, rates, unreached) => {
  const agreements = rates.map((rate, index) => ({
    ...buildClientAgreement({ type: 'Fixed', ...rate }),
    id: index + 1,
  }))
  // The predicate looks agreements up by object identity, so it has to be made from the same
  // objects that findUnreachedRules walks through.
  const hides = hidesRateAgreementAmong(agreements, [{ id: 5, role_ids }])
  expect([...findUnreachedRules(agreements, hides).keys()]).toEqual(unreached)
})

test('what a worker earns at one client is hidden by the rate for their only role, a rate for all other work is not', () => {
  const [forRoleOnly, atClient, otherwise] = [{ role_ids: [1] }, { client_ids: [7] }, {}].map((rate, index) =>
    agree({ id: index + 1, worker_id: 5, rate }),
  )
  const agreements = [forRoleOnly!, atClient!, otherwise!]
  // The agreement at client 7 is narrowed to role 1 of worker 5, which the first one covers. The
  // general one names no place, so it isn't split and stays wider than both.
  const hides = hidesRateAgreementAmong(agreements, [{ id: 5, role_ids: [1] }])
  expect([...findUnreachedRules(agreements, hides).keys()]).toEqual([2])
})
