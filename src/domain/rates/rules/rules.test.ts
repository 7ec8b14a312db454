/*
 * Checks the rules that decide which rate counts for a shift, and the arithmetic around them:
 * rounding, VAT, scales and simple margins. Most cases build resources with one agreement or
 * house, vary a single property, and see whether the search still finds it. They lean on the
 * default shift: Friday 2026-03-06, role 2, client 7, location 3, with worker 5. Expected outcomes
 * depend on those values, so a change to the fixtures can turn a case around.
 */
import { expect, test } from 'vitest'
import type { FilterQuery } from '@/core/filter/query'
import { listPlacementTypes } from '@/domain/planning/placements'
import type { Document, DocumentType } from '@/domain/records/documents'
import type { SalaryHouse } from '@/domain/records/rates'
import type { PlacementType } from '@/domain/records/shifts'
import { plainRecord } from '@/domain/worker/plainRecord'
import { applySimpleMarginFormula, reverseSimpleMarginFormula } from '../client/simpleMargin'
import {
  buildClientAgreement,
  buildMarginFormula,
  buildResources,
  buildSalaryHouse,
  buildShift,
  buildWorkerAgreement,
  formulaLine,
  worker,
} from '../fixtures'
import { roundToCents } from '../money'
import { addVat, amountWithoutVat } from '../vat'
import { findClientRateAgreements, findWorkerRateAgreements } from '../worker/agreements'
import { getSalaryHouseHourlyRate } from '../worker/scales'
import { sortByPriority } from './priority'
import { findSalaryHouse, type SalaryHouseSearch } from './ruleChoice'
import { getActiveVersion } from './versions'

// Amounts that binary fractions store slightly off: 1.005 times 100 is just under 100.5, and
// without the small allowance it would round down to 1.00. The negative row shows that halves go
// away from zero.
test.each([
  [1.005, 1.01],
  [2.675, 2.68],
  [-2.675, -2.68],
  [1.004, 1],
  [15.044999999999998, 15.05],
  [-0.001, 0],
  [0.1 + 0.2 - 0.3, 0],
])('%d rounds to %d', (amount, cents) => {
  // `toBe` tells 0 from -0, so the row of -0.001 also proves that no negative zero comes out.
  expect(roundToCents(amount)).toBe(cents)
})

test('VAT is added and taken off', () => {
  // Exempt and an absent rate both add nothing, and an absent amount counts as 0.
  expect([addVat(100, 'High'), addVat(100, 'Exempt'), addVat(50, null), addVat(null, 'High')]).toEqual([
    121, 100, 50, 0,
  ])
  // The way back divides rather than subtracting 21%: 121 / 1.21 gives 100, where 121 less 21%
  // would give 95.59.
  expect([amountWithoutVat(121, 'High'), amountWithoutVat(50, undefined)]).toEqual([100, 50])
})

test('rules go by order, then the newest, then the highest id', () => {
  const rule = (id: number, sort_order: number, created_at: string) => ({ id, sort_order, created_at })
  // Ids 9 and 10 differ in nothing else, and would change places if ids were compared as text. The
  // orders above 1000 check that large numbers still sort as numbers.
  const rules = [
    rule(1, 10, '2026-01-02'),
    rule(2, 1, '2026-01-01'),
    rule(9, 10, '2026-01-01'),
    rule(10, 10, '2026-01-01'),
    rule(3, 0, '2026-01-01'),
    rule(4, 1100, '2026-01-01'),
    rule(5, 1002, '2026-01-01'),
  ]
  // Orders 0 and 1 lead. Within order 10, rule 1 is the newest, and 10 precedes 9 by its id. Then
  // come 1002 and 1100.
  expect(sortByPriority(rules).map(({ id }) => id)).toEqual([3, 2, 1, 10, 9, 5, 4])
})

const fixed = { type: 'Fixed', fixed_rate: 15 } as const
/**
 * Points at house 3, the id that `houseFor` gives, so the two belong together.
 */
const onHouse = { type: 'SalaryHouse', salary_house_id: 3, scale_key: 'a' } as const
/**
 * A shift filter that accepts a single role.
 */
const onlyRole = (role_id: number) =>
  ({ q: [{ key: 'role_id', type: 'Number', operator: '=', value: role_id }] }) as const
/**
 * The conditions are copied into a new list, because `as const` made the original readonly.
 */
const houseFor = (role_id: number) =>
  buildSalaryHouse([], { id: 3, rate_type: 'Scales', shift_filter: { q: [...onlyRole(role_id).q] } })

// Each row departs from an agreement that fits in one respect. An absent list of clients means any
// client, while an empty list means none. The last day of validity still counts, and an agreement
// that starts the day after the shift doesn't.
test.each([
  ['any client', buildWorkerAgreement({ ...fixed, client_ids: null }), true],
  ['the client', buildWorkerAgreement({ ...fixed, client_ids: [7] }), true],
  ['no client', buildWorkerAgreement({ ...fixed, client_ids: [] }), false],
  ['another location', buildWorkerAgreement({ ...fixed, location_ids: [4] }), false],
  ['another worker', buildWorkerAgreement(fixed, { worker_id: 6 }), false],
  ['its last day', buildWorkerAgreement(fixed, { valid_through: '2026-03-06' }), true],
  ['later', buildWorkerAgreement(fixed, { valid_from: '2026-03-07' }), false],
  ['other shift types', buildWorkerAgreement({ type: 'ShiftTypeSet', shift_type_set_id: 2 }), false],
  ['a salary house that is gone', buildWorkerAgreement({ ...onHouse, salary_house_id: 4 }), false],
  ['a salary house for the role', buildWorkerAgreement(onHouse), true],
])('a worker agreement for %s', (_, agreement, fits) => {
  // Shift type 8 belongs to set 4, so an agreement on set 2 must not fit the shift.
  const shiftTypes = [
    {
      id: 8,
      shift_type_set_id: 4,
      key: 'd',
      code: 'D',
      title: 'Day',
      shift_attributes: { start_time: '08:00', end_time: '16:00', minutes_breaktime: 0 },
    },
  ]
  // House 3 is the only one there is, so an agreement that names house 4 refers to nothing.
  const resources = buildResources({
    workerRateAgreements: [agreement],
    shiftTypes,
    salaryHouses: [houseFor(2)],
  })
  const shift = buildShift({ shift_type_id: 8 })
  // True becomes 1 and false 0: the single agreement is found or it isn't.
  expect(findWorkerRateAgreements({ worker, shift, resources })).toHaveLength(Number(fits))
})

test('an agreement on a salary house for other roles does not fit', () => {
  const resources = buildResources({
    workerRateAgreements: [buildWorkerAgreement(onHouse)],
    salaryHouses: [houseFor(99)],
  })
  // The shift has role 2, which the filter for role 99 refuses.
  expect(findWorkerRateAgreements({ worker, shift: buildShift(), resources })).toEqual([])
  // Without a shift there is no role to hold against the filter, so the agreement stays in the
  // list.
  expect(findWorkerRateAgreements({ worker, resources })).toHaveLength(1)
})

// Agreement 2 is for another worker and drops out in both searches; agreement 3 depends on the
// relation that is asked for.
test('a client agreement fits its workers and labour relation', () => {
  const agreements = [
    buildClientAgreement({ ...fixed, worker_ids: [5] }, { id: 1 }),
    buildClientAgreement({ ...fixed, worker_ids: [6] }, { id: 2 }),
    buildClientAgreement({ ...fixed, labor_relation: 'SelfEmployed' }, { id: 3 }),
    buildClientAgreement(fixed, { id: 4 }),
  ]
  const resources = buildResources({ clientRateAgreements: agreements })
  const search = { worker, shift: buildShift(), resources }
  const idsFor = (laborRelation?: 'Salaried') =>
    findClientRateAgreements({ ...search, laborRelation }).map(({ id }) => id)
  // All have the same order and no creation date, so the highest id comes first.
  expect(idsFor('Salaried')).toEqual([4, 1])
  // With no relation given, the agreement for the self-employed isn't ruled out.
  expect(idsFor()).toEqual([4, 3, 1])
})

const scales: Partial<SalaryHouse> = { rate_type: 'Scales' }

// The house and the search are given as differences from the defaults. An agreement at a fixed
// rate refuses houses with scales, and one on a house accepts just that id. At shift creation,
// only houses with nothing but surcharges remain. A house whose versions have all ended is still
// chosen, since the search looks at the first day alone.
test.each<[string, Partial<SalaryHouse>, Partial<SalaryHouseSearch>, boolean]>([
  ['scales without an agreement', scales, {}, true],
  ['scales beside a fixed rate', scales, { agreement: buildWorkerAgreement(fixed) }, false],
  ['the house of the agreement', { ...scales, id: 3 }, { agreement: buildWorkerAgreement(onHouse) }, true],
  ['another house than that of the agreement', scales, { agreement: buildWorkerAgreement(onHouse) }, false],
  ['surcharges when the shift is created', {}, { momentOfCalculation: 'ShiftCreation' }, true],
  [
    'rates when the shift is created',
    { rate_type: 'Fixed' },
    { momentOfCalculation: 'ShiftCreation' },
    false,
  ],
  [
    'another labour relation',
    { labor_relation: 'SelfEmployed' },
    { agreement: buildWorkerAgreement(fixed) },
    false,
  ],
  ['a house for clients', { target: 'ClientRate' }, {}, false],
  ['one that begins that day', { versions: [{ valid_from: '2026-03-06', surcharges: [] }] }, {}, true],
  ['one that begins later', { versions: [{ valid_from: '2026-03-07', surcharges: [] }] }, {}, false],
  ['one that has ended', { versions: [{ valid_through: '2026-03-05', surcharges: [] }] }, {}, true],
])('choosing a salary house: %s', (_, house, search, isChosen) => {
  // Houses have id 1 unless the row says otherwise, which is why the scales don't fit an agreement
  // on house 3. Versions in a row replace the built one.
  const resources = buildResources({ salaryHouses: [buildSalaryHouse([], house)] })
  // The search of the row comes last, so that it can override the defaults.
  const found = findSalaryHouse({ target: 'WorkerRate', shift: buildShift(), worker, resources, ...search })
  expect(!!found).toBe(isChosen)
})

test('a salary house for workers with a diploma is for them only', () => {
  // The condition looks through the shift at its worker, so it can match only after the search has
  // joined the worker to the shift.
  const hasDiploma = { key: 'worker.documentType:3', type: 'Document', value: true } as const
  const resources = buildResources({
    salaryHouses: [buildSalaryHouse([], { shift_filter: { q: [hasDiploma] } })],
  })
  // Requires verification by staff: having the document isn't enough. Its id is the 3 in the key
  // of the condition.
  const type: DocumentType = {
    ...{ id: 3, $model: 'DocumentType', title: { nl: 'Diploma' }, model_type: 'Worker' },
    visible_to_relations: true,
    settings: { requiresStaffVerification: true, workerCanCreate: true, dateValidationType: 'Now' },
  }
  const findFor = (documents: Document[]) =>
    findSalaryHouse({
      target: 'WorkerRate',
      shift: buildShift(),
      // as the background worker gets it
      worker: plainRecord({ ...worker, $model: 'Worker', documents, document_types: [type] }),
      resources,
    })
  const diploma: Document = {
    ...{ id: 1, $model: 'Document', document_type_id: 3, files: [] },
    ...{ model_type: 'App\\Models\\Worker', model_id: worker.id },
  }
  // Differs from the diploma in the moment of verification alone, so that must be what decides.
  const verified = { ...diploma, verified_at: '2026-01-01 10:00:00' }
  // In order: a verified diploma, one that waits for verification, and no document.
  expect([[verified], [diploma], []].map((documents) => !!findFor(documents))).toEqual([true, false, false])
})

test('rules can ask how the worker is paid, which an open shift does not tell yet', () => {
  const labor_relation = 'Salaried'
  // Neither shift below passes this filter by its own relation, so a match proves that the
  // worker's relation took its place.
  const shift_filter: FilterQuery = {
    q: [{ key: 'labor_relation', type: 'Array', operator: 'IN', values: [labor_relation] }],
  }
  const house = buildSalaryHouse([], { id: 3, rate_type: 'Scales', shift_filter })
  const resources = buildResources({
    salaryHouses: [house],
    workerRateAgreements: [buildWorkerAgreement(onHouse)],
  })
  // The cast allows a record with just the fields that this case needs.
  const type = { id: 1, labor_relation, shift_filter, sort_order: 1 } as PlacementType
  // An empty relation must be filled in, and a different one must be replaced.
  for (const shift of [
    buildShift({ labor_relation: null }),
    buildShift({ labor_relation: 'SelfEmployed' }),
  ]) {
    const search = { target: 'WorkerRate', shift, worker, resources } as const
    expect(findSalaryHouse({ ...search, laborRelation: labor_relation })).toBe(house)
    // No relation is passed to this search, and the agreement must still be found.
    expect(findWorkerRateAgreements(search)).toHaveLength(1)
    expect(listPlacementTypes([type], { shift, worker, labor_relation })).toEqual([type])
  }
})

// Both ends are inclusive, and `valid_through: null` leaves the end open. The day before the first
// version has none.
test('a version counts on its first and last day', () => {
  const versions = [
    { valid_from: '2026-01-01', valid_through: '2026-06-30' },
    { valid_from: '2026-07-01', valid_through: null },
  ]
  const dates = ['2025-12-31', '2026-06-30', '2026-07-01']
  expect(dates.map((date) => getActiveVersion({ versions }, date))).toEqual([undefined, ...versions])
})

test('a step alone finds the first scale that has it', () => {
  const salaryHouse = buildSalaryHouse([], {
    scales: [{ key: 'a', title: 'A', has_steps: true }],
    versions: [
      {
        breaktime_algorithm: 'LowestRate',
        surcharges: [],
        rates: [
          { scale_key: 'a', scale_step: 2, hourly_rate: 13.5 },
          { scale_key: 'a', scale_step: 3, hourly_rate: 14.1 },
        ],
      },
    ],
  })
  // No date is given, so the rate comes from the one version there is.
  const rateOf = (scaleKey: string | null, scaleStep: number) =>
    getSalaryHouseHourlyRate({ salaryHouse, scaleKey, scaleStep })
  // A step that the scale lacks gives undefined, not the nearest step. Without a scale key, step 2
  // alone leads to 13.50.
  expect([rateOf('a', 3), rateOf('a', 4), rateOf(null, 2)]).toEqual([14.1, undefined, 13.5])
})

// The percentage is taken over the base and the amount together: 10 + 2 = 12, and 10% more is
// 13.20. Over the base alone it would be 13.00.
test('a margin formula links both rates', () => {
  const lines = [
    formulaLine('SalaryBase'),
    formulaLine('MediationAmount', 2),
    formulaLine('MediationPercentage', 10),
  ]
  const resources = buildResources()
  const marginFormula = buildMarginFormula('WorkerRate', lines)
  expect(applySimpleMarginFormula({ marginFormula, resources, workerRate: 10 })).toBe(13.2)
  // The reverse must land on exactly 10, as `toBe` allows no remainder.
  expect(reverseSimpleMarginFormula({ marginFormula, resources, clientRate: 13.2 })).toBe(10)
  // The call is wrapped in a function so that `expect` can catch the error. A formula that starts
  // from the client's rate is refused rather than answered with a wrong amount.
  expect(() =>
    applySimpleMarginFormula({
      marginFormula: buildMarginFormula('ClientRate', []),
      resources,
      workerRate: 10,
    }),
  ).toThrow('Only simple margin formulas are supported')
})
