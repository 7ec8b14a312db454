/*
 * Follows contracts from what a shift requires to what gets proposed for it. A placement type's
 * query says which contract types are needed, existing contracts are held against the shift, and
 * the shifts that lack the same contract are gathered into one missing contract, from which
 * periods and creatable contracts are derived. The builders share their ids, so that a plain
 * contract covers the plain shift; each test then changes the one thing it is about. One test
 * closes the circle by feeding a proposal back in as an existing contract and expecting nothing to
 * be missing.
 */
import { expect, test, vi } from 'vitest'
import type { FilterQuery } from '@/core/filter/query'
import { buildShift, worker } from '@/domain/rates/fixtures'
import type { Contract, ContractType, ContractTypeSettings } from '@/domain/records/contracts'
import type { PlacementType, Shift } from '@/domain/records/shifts'
import { contractCoversShift, getContractGroupKey } from './coverage'
import { buildCreatableContracts, countCreatableContracts, proposeContractPeriods } from './creation'
import { findMissingContracts, type MissingContractResources } from './missing'
import { collectMissingContractTypes, getShiftContractStates } from './states'

/**
 * The settings are spread over the defaults, so a test names only what matters to it; without
 * further settings the type is specific to nothing.
 */
const buildType = (
  id: number,
  settings: Partial<ContractTypeSettings> = {},
  parties: ContractType['parties'] = ['Worker'],
): ContractType => ({
  id,
  title: `Type ${id}`,
  parties,
  model_attributes: [],
  template_fields: [],
  settings: { auto_create_at_booking_or_placement: false, requires_valid_through_date: false, ...settings },
})

/**
 * It names the shift's worker and has no end. The id follows from the type, so type 2 gives 20 and
 * two contracts of one type share an id unless a test passes its own.
 */
const buildContract = (contract_type_id: number, fields: Partial<Contract> = {}): Contract => ({
  id: contract_type_id * 10,
  contract_type_id,
  worker_id: 5,
  valid_from: '2026-03-06',
  signing_status: 'FullySigned',
  ...fields,
})

/**
 * The worker matches buildContract and the placement type matches placementTypeOf. Job and booking
 * are null, so that types specific to them meet a shift without one.
 */
const shift = buildShift({ worker_id: 5, placement_type_id: 1, job_id: null, booking_id: null })

const placementTypeOf = (required_contracts: FilterQuery | null): PlacementType => ({
  id: 1,
  title: 'Uitzenden',
  labor_relation: 'Salaried',
  shift_filter: { q: [] },
  allow_automatic_placement: true,
  allow_manual_placement: true,
  default_placement_settings: {},
  required_contracts,
  sort_order: 1,
})

/**
 * For instance, needs(2, 3) gives two items, with the keys contractType:2 and contractType:3.
 */
const needs = (...ids: number[]) =>
  ids.map((id) => ({ key: `contractType:${id}`, type: 'Contract' as const }))

/**
 * Only the types 1 to 3 exist here, which is what makes 7 and 8 count as deleted. One shift goes
 * in, so the first state is the one wanted.
 */
const stateOf = (required: FilterQuery | null, contracts: Contract[], fields: Partial<Shift> = {}) =>
  getShiftContractStates({
    shifts: [{ ...shift, ...fields }],
    resources: {
      contracts,
      contractTypes: [1, 2, 3].map((id) => buildType(id)),
      placementTypes: [placementTypeOf(required)],
    },
  })[0]!.state

/**
 * Type 1 is needed in any case, with either 2 or 3 beside it.
 */
const nested = { logic: 'And' as const, q: [...needs(1), { logic: 'Or' as const, q: needs(2, 3) }] }

// Each inner list is one requirement, and its types are alternatives: [[1, 2]] asks for one
// contract, of either type. A group without a logic needs all its items. With type 2 present, "1,
// or 2 and 3" leaves [[1, 3]], since either one completes it. For "1 and 3, or 2 and 3" with type
// 1 present, 3 is named once although both groups want it. Deleted types drop out, and a query
// with nothing left asks for nothing.
test.each<[required: FilterQuery | null, existing: number[], missing: number[][]]>([
  [null, [], []],
  [{ q: needs(1) }, [], [[1]]],
  [{ logic: 'Or', q: [] }, [], []],
  [{ logic: 'Or', q: needs(1, 2) }, [2], []],
  [{ logic: 'Or', q: needs(1, 2) }, [], [[1, 2]]],
  [{ logic: 'Or', q: [...needs(1), { q: needs(2, 3) }] }, [], [[1, 2, 3]]],
  [{ logic: 'Or', q: [...needs(1), { q: needs(2, 3) }] }, [2], [[1, 3]]],
  // both groups end with the same contract
  [{ logic: 'Or', q: [{ q: needs(1, 3) }, { q: needs(2, 3) }] }, [1], [[3, 2]]],
  [nested, [2], [[1]]],
  [nested, [1], [[2, 3]]],
  [nested, [1, 3], []],
  // the types from 7 on are deleted
  [{ q: needs(7, 1) }, [], [[1]]],
  [{ logic: 'Or', q: needs(7, 1) }, [], [[1]]],
  [{ logic: 'Or', q: needs(7, 8) }, [], []],
  [{ logic: 'Or', q: [...needs(1), { q: needs(7) }] }, [], [[1]]],
])('%j with contracts of the types %j still needs %j', (required, existing, missing) => {
  const { hasAllContracts, result } = stateOf(
    required,
    existing.map((id) => buildContract(id)),
  )
  // The flag and the list must agree: all contracts are there exactly when no requirement is left.
  expect(hasAllContracts).toBe(missing.length === 0)
  expect(
    collectMissingContractTypes(result).map(({ contractTypes }) => contractTypes.map(({ id }) => id)),
  ).toEqual(missing)
})

// Type 9 is not among the resources, so its query is never found and the shift counts as complete
// even without contracts.
test('a deleted placement type asks for no contracts', () => {
  expect(stateOf({ q: needs(1) }, [], { placement_type_id: 9 }).hasAllContracts).toBe(true)
})

// An item of another kind throws instead of being skipped, and the message names its type and key.
test('a requirement that makes no sense is an error', () => {
  expect(() => stateOf({ q: [{ key: 'role_id', type: 'ModelId' }] }, [])).toThrow(
    'The "required_contracts" field should only contain Contract filter items. Found ModelId (role_id).',
  )
})

// The rows show the shift to be on 2026-03-06: a contract through that day covers it, one through
// the 5th or from the 7th doesn't. Unsigned is good enough, while Cancelled, Expired and Failed
// are not. A contract without location_ids fits any location for a type that isn't specific, but
// an empty list fits none, and a location-specific type needs the location named. For a booking,
// undefined on the contract equals null on the shift.
test.each<[settings: Partial<ContractTypeSettings>, contract: Partial<Contract>, covers: boolean]>([
  [{}, {}, true],
  [{}, { worker_id: 6 }, false],
  [{}, { signing_status: 'Unsigned' }, true],
  [{}, { signing_status: 'Cancelled' }, false],
  [{}, { signing_status: 'Expired' }, false],
  [{}, { signing_status: 'Failed' }, false],
  [{}, { valid_from: '2026-01-01', valid_through: '2026-03-06' }, true],
  [{}, { valid_from: '2026-01-01', valid_through: '2026-03-05' }, false],
  [{}, { valid_from: '2026-03-07' }, false],
  [{}, { location_ids: [] }, false],
  [{}, { location_ids: [4] }, false],
  [{ is_location_specific: true }, { location_ids: null }, false],
  [{ is_location_specific: true }, { location_ids: [3] }, true],
  [{ is_role_specific: true }, {}, false],
  [{ is_job_specific: true }, { job_id: 4 }, false],
  [{ is_booking_specific: true }, { booking_id: undefined }, true],
])('a contract of a type %j with %j covers the shift: %s', (settings, fields, covers) => {
  expect(contractCoversShift({ ...buildContract(1, fields), type: buildType(1, settings) }, shift)).toBe(
    covers,
  )
})

test('contracts are shared by shifts that are alike for the type', () => {
  // With both parties and all these settings, every part of the key is filled in.
  const everything = buildType(
    1,
    {
      is_location_specific: true,
      is_role_specific: true,
      is_job_specific: true,
      is_placement_specific: true,
    },
    ['Client', 'Worker'],
  )
  // This reads as client 7, no worker, location 3, role 2, no job and placement 8. The X keeps the
  // place of what is null.
  expect(getContractGroupKey(everything, { ...shift, worker_id: null, placement_id: 8 })).toBe('7-X-3-2-X-8')
  // A missing client, location or role leaves its place empty, whereas a missing job or placement
  // becomes an X.
  expect(getContractGroupKey(everything, { worker_id: 5 })).toBe('-5---X-X')
  // A type that involves neither client nor worker and is specific to nothing has one key for all
  // shifts.
  expect(getContractGroupKey(buildType(1, {}, ['Tenant']), shift)).toBe('')
})

/**
 * The id is the day of the month, so 2026-03-20 becomes shift 20; ids are unique only within one
 * month.
 */
const onDay = (date: string, fields: Partial<Shift> = {}): Shift => ({
  ...shift,
  id: Number(date.slice(-2)),
  date,
  ...fields,
})

/**
 * Client 7 and location 3 are those of the shift. Other locations and all roles are absent on
 * purpose, so a shift moved to location 4 finds no record for it.
 */
const needing = (type: ContractType): MissingContractResources => ({
  clients: [{ id: 7, name: 'De Linde', contract_signer_contact_id: 4 }],
  workers: [worker],
  locations: [{ id: 3, client_id: 7 }],
  roles: [],
  jobs: [],
  placements: [],
  contracts: [],
  contractTypes: [type],
  placementTypes: [placementTypeOf({ q: needs(type.id) })],
})

test('shifts that miss the same contract are one missing contract', () => {
  // The contract is with the client and specific to a location, so another location splits the
  // shifts and another role doesn't: shifts 1 and 3 stay together.
  const resources = needing(buildType(1, { is_location_specific: true }, ['Client']))
  const shifts = [
    onDay('2026-03-01'),
    onDay('2026-03-02', { location_id: 4 }),
    onDay('2026-03-03', { role_id: 9 }),
  ]
  // Location 4 is undefined in the second result because the resources don't hold it; the shift is
  // reported all the same.
  const missing = findMissingContracts(shifts, resources)
  expect(missing).toMatchObject([
    { key: '1-1', client: { id: 7 }, location: { id: 3 }, worker: undefined, shifts: [{ id: 1 }, { id: 3 }] },
    { key: '2-1', location: undefined, shifts: [{ id: 2 }] },
  ])
  // The contract starts on the day of its first shift and names the location but no roles, as the
  // type isn't specific to them. Its signer is the contact set on the client.
  expect(buildCreatableContracts(missing[0]!, resources.contractTypes[0]!, resources)).toMatchObject([
    {
      client_id: 7,
      location_ids: [3],
      role_ids: undefined,
      valid_from: '2026-03-01',
      client_contract_signer_contact_id: 4,
    },
  ])
})

test('a contract for one role or location covers its own shifts, whichever shift comes first', () => {
  // The type is specific to nothing, so all three shifts belong to one group. Coverage must still
  // be judged shift by shift: judging the group by its first shift would report all three as
  // missing.
  const type = buildType(1)
  const shifts = [
    onDay('2026-03-07'),
    onDay('2026-03-08', { role_id: 9 }),
    onDay('2026-03-09', { location_id: 4 }),
  ]
  // Both are open-ended from the 6th, so only role and location decide: they cover the 8th and the
  // 9th, and the 7th remains.
  const contracts = [buildContract(1, { role_ids: [9] }), buildContract(1, { location_ids: [4] })]
  expect(findMissingContracts(shifts, { ...needing(type), contracts })).toMatchObject([
    { shifts: [{ date: '2026-03-07' }] },
  ])
})

// Worker 7 and client 7 would look alike if only the id of the party were compared, and the two
// requirements could then merge into one.
test('each requirement is a missing contract of its own, also when client and worker have the same id', () => {
  const contractTypes = [buildType(1, {}, ['Client']), buildType(2, {}, ['Worker'])]
  const placementTypes = [placementTypeOf({ q: needs(1, 2) })]
  const resources = { ...needing(buildType(1)), contractTypes, placementTypes }
  expect(findMissingContracts([{ ...shift, worker_id: 7 }], resources)).toMatchObject([
    { contractTypes: [{ id: 1 }], shifts: [{ id: shift.id }] },
    { contractTypes: [{ id: 2 }], shifts: [{ id: shift.id }] },
  ])
})

test.each<[settings: Partial<ContractTypeSettings>, parties: ContractType['parties']]>([
  [{}, ['Worker']],
  [{ is_location_specific: true }, ['Client', 'Worker']],
  [{ is_worker_specific: true }, ['Client']],
])('a proposed contract of a type %j between %j covers the shift', (settings, parties) => {
  const type = buildType(1, settings, parties)
  const resources = needing(type)
  // The proposal is spread last, so its own values win over those of the builder, which adds the
  // rest, such as the signing status.
  const contracts = findMissingContracts([shift], resources)
    .flatMap((missing) => buildCreatableContracts(missing, type, resources))
    .map((proposal) => ({ ...buildContract(type.id), ...proposal }))
  expect(contracts).toHaveLength(1)
  // What was proposed must satisfy the check that asked for it; otherwise creating the contract
  // would leave the shift incomplete.
  expect(findMissingContracts([shift], { ...resources, contracts })).toEqual([])
})

/**
 * The first two days are adjacent and the third is more than two weeks later, so a contract of one
 * week can't span them all.
 */
const march = ['2026-03-01', '2026-03-02', '2026-03-20'].map((date) => onDay(date))
/**
 * The placement sits on the shifts themselves, which is why the calls below can pass an empty list
 * of placements.
 */
const placed = (valid_from: string, valid_through: string) =>
  march.map((each) => ({ ...each, placement: { valid_from, valid_through } }))

// Each pair is a first and a last day, with null for an open end. One week from the 1st runs to
// the 8th, so the shift of the 20th needs a second contract. A placement through the 10th is
// followed by an open contract from the 11th. If the placement starts on the 10th, that period
// comes first and the earlier shifts get one that ends on the 9th, so the two don't overlap.
test.each<[settings: Partial<ContractTypeSettings>, shifts: Shift[], periods: (string | null)[][]]>([
  [
    { default_valid_from_date_type: 'FirstShift', default_valid_through_date_type: 'LastShift' },
    march,
    [['2026-03-01', '2026-03-20']],
  ],
  [{ default_valid_from_date_type: 'Today' }, march, [['2026-03-01', null]]],
  [
    { default_valid_through_date_type: 'DefaultDuration', default_contract_duration: 'P1W' },
    march,
    [
      ['2026-03-01', '2026-03-08'],
      ['2026-03-20', '2026-03-27'],
    ],
  ],
  [
    { default_valid_through_date_type: 'PlacementValidThroughDate' },
    placed('2026-01-01', '2026-03-10'),
    [
      ['2026-03-01', '2026-03-10'],
      ['2026-03-11', null],
    ],
  ],
  // its days can come with a time, which a contract may not have
  [
    {
      default_valid_from_date_type: 'PlacementValidFromDate',
      default_valid_through_date_type: 'PlacementValidThroughDate',
    },
    placed('2026-03-01 00:00:00', '2026-03-31 00:00:00'),
    [['2026-03-01', '2026-03-31']],
  ],
  // the placement was over before the first shift
  [
    { default_valid_through_date_type: 'PlacementValidThroughDate' },
    placed('2026-01-01', '2026-02-01'),
    [['2026-03-01', null]],
  ],
  // or has yet to begin
  [
    { default_valid_from_date_type: 'PlacementValidFromDate' },
    placed('2026-04-01', '2026-05-01'),
    [['2026-03-01', null]],
  ],
  // or begins between them
  [
    { default_valid_from_date_type: 'PlacementValidFromDate' },
    placed('2026-03-10', '2026-05-01'),
    [
      ['2026-03-10', null],
      ['2026-03-01', '2026-03-09'],
    ],
  ],
])('a type with %j', (settings, shifts, periods) => {
  // Today lies between the second and third shift. A start of "Today" would miss the first two, so
  // the expected period begins on the 1st instead.
  vi.setSystemTime('2026-03-10T12:00:00Z')
  const proposed = proposeContractPeriods(buildType(1, settings), shifts, { placements: [] })
  // The real clock is back before the assertion, so a row that fails doesn't pass its date on to
  // the next.
  vi.useRealTimers()
  expect(proposed.map((period) => [period.valid_from, period.valid_through])).toEqual(periods)
})

test('contracts that are too short for all shifts count apart, once their type is settled', () => {
  const weekly = buildType(1, {
    default_valid_through_date_type: 'DefaultDuration',
    default_contract_duration: 'P1W',
  })
  // The shifts stay the same, so only the choice of types can change the count.
  const count = (...contractTypes: ContractType[]) =>
    countCreatableContracts({ contractTypes, shifts: march }, { placements: [] })
  // The weekly type alone needs two contracts for these shifts. With a second type still to choose
  // from, the number of periods isn't known yet and the whole counts as one.
  expect([count(weekly), count(weekly, buildType(2))]).toEqual([2, 1])
})

test('a duration that cannot be read leaves the contract open', () => {
  // The error is expected, so it is kept out of the output and checked at the end.
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const type = buildType(1, {
    default_valid_through_date_type: 'DefaultDuration',
    default_contract_duration: 'a year',
  })
  // Without a usable duration there is no end, so one contract covers all three shifts where P1W
  // would take two.
  expect(proposeContractPeriods(type, march, { placements: [] })).toEqual([
    { valid_from: '2026-03-01', valid_through: null },
  ])
  expect(log).toHaveBeenCalledWith('Error parsing duration', 'a year', expect.any(Error))
  log.mockRestore()
})
