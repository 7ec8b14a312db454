/*
 * Checks how the basics of shifts settle after a choice, a change of pools or a change of the
 * records. Small builders make configurations and rules, and `choose` plays a form: it feeds every
 * result back as the last state, from which `settleBasics` tells what is a new choice. The first
 * table covers new shifts. Later tests call `settleBasics` themselves, since they start from
 * stored values or change the rules between two calls.
 */
import { expect, test } from 'vitest'
import type { FilterQuery } from '@/core/filter/query'
import { laborRelationKeys } from '@/domain/records/enumKeys'
import type { FlowConfiguration, FlowConfigurationSettings } from '@/domain/records/settings'
import { type BasicsRules, type ShiftBasics, settleBasics } from './settleBasics'

/**
 * The type follows the JavaScript type of the value: 7 makes a 'Number' condition, 'Pool' a 'Text'
 * one.
 */
const where = (key: string, value: string | number): FilterQuery => ({
  q: [{ key, type: typeof value === 'number' ? 'Number' : 'Text', operator: '=', value }],
})

/**
 * Empty settings stand for the usual: preset 'Default', audience 'Everyone' and no labour
 * relation. An undefined argument becomes `{}` too, so the case without settings has to overwrite
 * the field afterwards. The id is also the sort order, which lets cases list configurations out of
 * order.
 */
const flow = (
  id: number,
  settings: FlowConfigurationSettings = {},
  filter?: FilterQuery,
): FlowConfiguration => ({
  id,
  title: `Flow ${id}`,
  sort_order: id,
  is_system_configuration: false,
  settings,
  filter,
})

/**
 * Unless a case says otherwise: staff, new shifts, no pools and two labour relations. `others` is
 * spread last, so it wins.
 */
const rules = (flowConfigurations: FlowConfiguration[], others: Partial<BasicsRules> = {}): BasicsRules => ({
  flowConfigurations,
  poolIds: [],
  laborRelations: ['Salaried', 'SelfEmployed'],
  isStaff: true,
  ...others,
})

/** What the form holds after each choice; a form that is left alone must stay as it is. */
function choose(given: BasicsRules, ...choices: ShiftBasics[]): ShiftBasics {
  // No last state here, as in a form that has just been opened.
  let settled = settleBasics({}, given)
  for (const choice of choices) {
    // The whole form is handed over, not just the choice: what differs from `settled.values`
    // counts as chosen, so picking a value that is already there is no choice.
    settled = settleBasics({ ...settled.values, ...choice }, given, settled)
    // Compares the matching ids and remembered settings as well as the values. If a second pass
    // changed any of them, a form that settles on every change could keep moving.
    expect(settleBasics(settled.values, given, settled)).toEqual(settled)
  }
  return settled.values
}

/**
 * 'Default' is on top, so it is what a new form or a client gets, while staff may keep
 * 'WorkerCanBook'.
 */
const both = flow(1, { allowedShiftFlowPresets: ['Default', 'WorkerCanBook'] })
/**
 * Rates at creation are what make a labour relation appear; with other configurations of these
 * cases it becomes null.
 */
const withRates = flow(2, {
  momentOfRateCalculation: 'ShiftCreation',
  allowedLaborRelations: ['SelfEmployed'],
  allowedShiftFlowPresets: ['WorkerCanBook'],
  allowedShiftAudiences: ['Pool', 'Everyone'],
})
/**
 * The order matters: 'Pool' is the first choice where there is a pool, and 'Everyone' is what a
 * client without one falls back to.
 */
const poolFirst = flow(1, { allowedShiftAudiences: ['Pool', 'Everyone'] })
const forRole = (id: number, role: number, settings = {}) => flow(id, settings, where('role_id', role))

// The choices are made one after the other. For the preset that is not undone: 'WorkerCanBook'
// makes the matches go from [1] to [0, 1]; configuration 0 allows just 'Planner', so the first
// match that allows the choice is 1. For the picked configuration: 3 was not the first of [1, 3],
// which marks it as picked, so it survives when the audience brings up 0.
test.each<[name: string, given: BasicsRules, choices: ShiftBasics[], expected: ShiftBasics]>([
  [
    'the first that matches is followed',
    rules([flow(5), forRole(3, 7, withRates.settings)]),
    [{ role_id: 7 }],
    { flow_configuration_id: 3, flow_preset: 'WorkerCanBook', labor_relation: 'SelfEmployed' },
  ],
  [
    'a relation that the agency doesn’t have is not chosen, also where the configuration lists it',
    rules([flow(3, { ...withRates.settings, allowedLaborRelations: ['Salaried', 'SelfEmployed'] })], {
      laborRelations: ['SelfEmployed'],
    }),
    [{ role_id: 7 }],
    { labor_relation: 'SelfEmployed' },
  ],
  [
    'a configuration without settings allows what is usual',
    rules([{ ...flow(1), settings: undefined }]),
    [{ role_id: 7 }],
    { flow_configuration_id: 1, flow_preset: 'Default', audience: 'Everyone', labor_relation: null },
  ],
  [
    'a preset that is still allowed stays',
    rules([both, withRates]),
    [{ flow_preset: 'WorkerCanBook' }, { flow_configuration_id: 2 }, { flow_configuration_id: 1 }],
    { flow_preset: 'WorkerCanBook', audience: 'Everyone', labor_relation: null },
  ],
  [
    'a picked configuration stays while other choices change what matches',
    rules([
      flow(0, {}, where('audience', 'Pool')),
      { ...both, settings: { allowedShiftAudiences: ['Everyone', 'Pool'] } },
      flow(3, { allowedShiftAudiences: ['Everyone', 'Pool'] }),
    ]),
    [{ flow_configuration_id: 3 }, { audience: 'Pool' }],
    { flow_configuration_id: 3, audience: 'Pool' },
  ],
  [
    'another role starts over',
    rules([forRole(1, 7), forRole(2, 8), flow(3)]),
    [{ role_id: 7 }, { flow_configuration_id: 3 }, { role_id: 8 }],
    { flow_configuration_id: 2 },
  ],
  [
    'a chosen preset is not undone by a configuration that it brings up',
    rules([flow(0, { allowedShiftFlowPresets: ['Planner'] }, where('flow_preset', 'WorkerCanBook')), both]),
    [{ flow_preset: 'WorkerCanBook' }],
    { flow_configuration_id: 1, flow_preset: 'WorkerCanBook' },
  ],
  [
    'a client always gets the first preset',
    rules([both], { isStaff: false }),
    [{ flow_preset: 'WorkerCanBook' }, { flow_configuration_id: undefined }],
    { flow_configuration_id: 1, flow_preset: 'Default' },
  ],
  [
    'a client without a pool offers shifts to everyone, where that may be',
    rules([poolFirst], { isStaff: false }),
    [{ role_id: 7 }],
    { audience: 'Everyone', audience_pool_id: null },
  ],
  [
    'a client without a pool, where shifts are for a pool only',
    rules([flow(1, { allowedShiftAudiences: ['Pool'] })], { isStaff: false }),
    [{ role_id: 7 }],
    { audience: 'Pool', audience_pool_id: null },
  ],
  [
    'a pool of another place goes',
    rules([both], { poolIds: [4, 5] }),
    [{ audience_pool_id: 5 }, { audience_pool_id: 9 }],
    { audience_pool_id: 4 },
  ],
  [
    'own fields of the place and its client decide too',
    rules(
      [
        flow(1, {}, where('location.custom_floor', 2)),
        flow(2, {}, where('client.custom_sector', 'Zorg')),
        flow(3),
      ],
      {
        location: {
          id: 5,
          client_id: 4,
          custom_floor: 1,
          client: { id: 4, name: 'Zorggroep', custom_sector: 'Zorg' },
        },
      },
    ),
    [{ location_id: 5 }],
    { flow_configuration_id: 2 },
  ],
  [
    'nothing matches',
    rules([forRole(1, 7)]),
    [{ role_id: 7 }, { role_id: 8 }],
    { flow_configuration_id: undefined },
  ],
])('%s', (_, given, choices, expected) => {
  // A partial match, so a case names just the fields it is about.
  expect(choose(given, ...choices)).toMatchObject(expected)
})

// Each filter asks for the preset that the other configuration sets. Choosing 'Default' matches 1,
// which sets 'WorkerCanBook'; that matches 2, which sets 'Default' again; 1 has been followed by
// then, so the loop ends at 2.
test('configurations that send each other away come to rest', () => {
  const one = flow(1, { allowedShiftFlowPresets: ['WorkerCanBook'] }, where('flow_preset', 'Default'))
  const other = flow(2, { allowedShiftFlowPresets: ['Default'] }, where('flow_preset', 'WorkerCanBook'))
  const settled = choose(rules([one, other]), { flow_preset: 'Default' }, { role_id: 3 })
  // Where it ends doesn't matter here, as long as the preset is one that the final configuration
  // allows.
  expect(settled.flow_preset).toBe(settled.flow_configuration_id === 1 ? 'WorkerCanBook' : 'Default')
})

// Pool 9 is not among the pools on offer, yet it stays, because pools are replaced for new shifts
// only.
test('shifts that exist keep what they have, as far as it is allowed', () => {
  const given = rules([both, withRates], { isEditing: true, isStaff: false, poolIds: [4] })
  const shift: ShiftBasics = {
    flow_configuration_id: 2,
    flow_preset: 'WorkerCanBook',
    audience: 'Everyone',
    audience_pool_id: 9,
  }
  // Without a labour relation in the input it stays undefined, although configuration 2 has rates
  // at creation: edited shifts may have no common one.
  expect(settleBasics(shift, given).values).toEqual(shift)
  // Neither 'Planner' nor 'Salaried' is allowed by configuration 2, so both give way to the first
  // value that is.
  expect(
    settleBasics({ ...shift, labor_relation: 'Salaried', flow_preset: 'Planner' }, given).values,
  ).toEqual({
    ...shift,
    labor_relation: 'SelfEmployed',
  })
})

test('shifts that staff open are as they were stored, also when their rules have changed since', () => {
  const given = rules([withRates, flow(3)], { isEditing: true })
  const stored = {
    ...({ flow_preset: 'Planner', audience: 'Pool', labor_relation: 'Salaried' } as const),
    audience_pool_id: 9,
  }
  // Configuration 2 rules out the stored preset and relation; 3 rules out the audience too and has
  // no rates at creation.
  for (const flow_configuration_id of [2, 3]) {
    const opened = settleBasics({ ...stored, flow_configuration_id }, given)
    expect(opened.values).toEqual({ ...stored, flow_configuration_id })
    // The stored values are put back only when there is no last state. They survive this second
    // call because staff keep the configuration when the role changes, and one that was already
    // followed isn't applied again.
    const moved = settleBasics({ ...opened.values, role_id: 8 }, given, opened)
    expect(moved.values).toMatchObject(stored)
  }
})

// The relation is remembered in `wanted`, apart from the values. It must outlast both the null of
// configuration 1 and the 'SelfEmployed' that 3 imposes.
test('shifts that exist have their labour relation again after a look at configurations without it', () => {
  const priced = flow(2, { momentOfRateCalculation: 'ShiftCreation' })
  const given = rules([flow(1), priced, flow(3, withRates.settings)], { isEditing: true })
  let settled = settleBasics({ flow_configuration_id: 2, labor_relation: 'Salaried' }, given)
  const relations = [1, 2, 3, 2].map((flow_configuration_id) => {
    settled = settleBasics({ ...settled.values, flow_configuration_id }, given, settled)
    return settled.values.labor_relation
  })
  expect(relations).toEqual([null, 'Salaried', 'SelfEmployed', 'Salaried'])
})

// A new role makes a client's shifts look for a configuration again. A new place does so only if
// the current one no longer matches, so location 6 leaves configuration 1 as it is.
test('a client who changes the role of shifts gets the rules of that role, as staff can choose them', () => {
  const flows = [forRole(1, 1), forRole(2, 2), flow(3)]
  const configurationAfter = (isStaff: boolean, ...choices: ShiftBasics[]) => {
    const given = rules(flows, { isEditing: true, isStaff })
    let settled = settleBasics({ location_id: 5, role_id: 1, flow_configuration_id: 1 }, given)
    for (const choice of choices) settled = settleBasics({ ...settled.values, ...choice }, given, settled)
    return settled.values.flow_configuration_id
  }
  expect(configurationAfter(true, { role_id: 2 })).toBe(1)
  expect(configurationAfter(false, { role_id: 2 })).toBe(2)
  // Role 9 leads to configuration 3, which also matches role 1. Going back must still give 1, as a
  // new role drops the preference for the current one.
  expect(configurationAfter(false, { role_id: 9 }, { role_id: 1 })).toBe(1)
  expect(configurationAfter(false, { location_id: 6 })).toBe(1)
})

// Configuration 2 allows neither the preset nor the audience, so they change while role 2 is
// shown, and come back from `wanted` with role 1.
test('a client who looks at another role leaves the shifts to whom they were offered, and how', () => {
  const flows = [
    forRole(1, 1, {
      allowedShiftFlowPresets: ['Default', 'WorkerCanBook'],
      allowedShiftAudiences: ['Everyone', 'Pool'],
    }),
    forRole(2, 2),
  ]
  const given = rules(flows, { isEditing: true, isStaff: false })
  const offered = { flow_preset: 'WorkerCanBook', audience: 'Pool', audience_pool_id: 4 } as const
  let settled = settleBasics({ location_id: 5, role_id: 1, flow_configuration_id: 1, ...offered }, given)
  const seen = [2, 1].map((role_id) => {
    settled = settleBasics({ ...settled.values, role_id }, given, settled)
    return settled.values
  })
  expect(seen).toMatchObject([{ flow_preset: 'Default', audience: 'Everyone' }, offered])
})

test('the shifts of a client are for the pool that comes with the role, and stay so', () => {
  const client = rules([poolFirst], { isStaff: false })
  const placed = settleBasics({ location_id: 5 }, client)
  const withPool = { ...client, poolIds: [4] }
  // Without pools the audience had become 'Everyone'. The configuration stays the same, so the
  // audience has to be chosen anew because pool 4 arrives.
  const { values } = settleBasics({ ...placed.values, role_id: 7 }, withPool, placed)
  expect(values).toMatchObject({ audience: 'Pool', audience_pool_id: 4 })
  // contacts don't get every pool
  expect(settleBasics(values, { ...client, isEditing: true }).values).toEqual(values)
})

test('a pool that a colleague deletes is not exchanged for another one; a new place brings its own', () => {
  const given = (...poolIds: number[]) => rules([poolFirst], { poolIds })
  const placed = settleBasics({ location_id: 5, role_id: 7 }, given(4, 6))
  const chosen = settleBasics({ ...placed.values, audience_pool_id: 6 }, given(4, 6), placed)
  // Nothing was chosen in this call, only the list of pools shrank, so 6 stays in the field for
  // staff to replace.
  const left = settleBasics(chosen.values, given(4), chosen)
  expect(left.values.audience_pool_id).toBe(6)
  expect(settleBasics({ ...left.values, location_id: 8 }, given(4), left).values.audience_pool_id).toBe(4)
  // nobody sees the pool of shifts for everyone
  const forAll = settleBasics({ ...chosen.values, audience: 'Everyone' }, given(4, 6), chosen)
  expect(settleBasics(forAll.values, given(4), forAll).values.audience_pool_id).toBe(4)
})

// The two booleans are `isStaff` and `isEditing`; `after` replaces the empty settings of the same
// configuration.
test.each<
  [name: string, isStaff: boolean, isEditing: boolean, after: FlowConfigurationSettings, ShiftBasics]
>([
  [
    'a client, who has no field for the flow',
    ...([false, false] as const),
    { allowedShiftFlowPresets: ['ClientCanBook'] },
    { flow_preset: 'ClientCanBook', labor_relation: null },
  ],
  [
    'a client who changes a request',
    ...([false, true] as const),
    { allowedShiftFlowPresets: ['ClientCanBook'] },
    { flow_preset: 'ClientCanBook' },
  ],
  [
    'staff, whose field asks for another flow',
    ...([true, false] as const),
    { allowedShiftFlowPresets: ['ClientCanBook'], momentOfRateCalculation: 'ShiftCreation' },
    { flow_preset: 'Default', labor_relation: 'Salaried' },
  ],
])(
  'a configuration that is changed while its shifts are being made: %s',
  (_, isStaff, isEditing, after, expected) => {
    const before = rules([flow(1)], { isStaff, isEditing })
    const given = rules([flow(1, after)], { isStaff, isEditing })
    const start = { role_id: 7, flow_configuration_id: 1, flow_preset: 'Default' } as const
    const settled = settleBasics(start, before)
    // The id is unchanged, so the new settings are noticed by comparing them with those in
    // `settled`. Clients get the new preset; staff keep theirs, but a relation that was null is
    // filled in.
    const changed = settleBasics(settled.values, given, settled)
    expect(changed.values).toMatchObject(expected)
    expect(settleBasics(changed.values, given, changed)).toEqual(changed)
  },
)

// There is no last state to compare with, so a given relation counts as chosen. Otherwise new
// shifts would get the first allowed one, 'Salaried'.
test('a request that is restored keeps the labour relation that was chosen', () => {
  const given = rules([flow(1, { momentOfRateCalculation: 'ShiftCreation' })], { isStaff: false })
  const restored = { role_id: 7, flow_configuration_id: 1, labor_relation: 'SelfEmployed' } as const
  expect(settleBasics(restored, given).values).toMatchObject(restored)
})

test.each([
  ['new shifts follow', false, 'Salaried'],
  ['shifts that exist keep theirs', true, 'SelfEmployed'],
])(
  'a chosen labour relation stays when the rules change; with only another one left, %s',
  (_, isEditing, last) => {
    const priced = (allowedLaborRelations: FlowConfigurationSettings['allowedLaborRelations']) =>
      rules([flow(1, { momentOfRateCalculation: 'ShiftCreation', allowedLaborRelations })], { isEditing })
    const first = settleBasics(
      { role_id: 7, flow_configuration_id: 1, labor_relation: null },
      priced(['Salaried', 'SelfEmployed']),
    )
    const chosen = settleBasics(
      { ...first.values, labor_relation: 'SelfEmployed' },
      priced(['Salaried', 'SelfEmployed']),
      first,
    )
    // Starts from the same `chosen` every time, so one change of the rules doesn't influence the
    // next.
    const relationAfter = (given: BasicsRules) =>
      settleBasics(chosen.values, given, chosen).values.labor_relation
    // Null leaves the two relations of the agency, so new shifts keep theirs as well: there is
    // still something to choose.
    expect(relationAfter(priced(null))).toBe('SelfEmployed')
    expect(relationAfter(priced(['Salaried']))).toBe(last)
    // the agency itself may also stop working in one
    for (const allowed of [null, [...laborRelationKeys]]) {
      // The agency's list narrows what a configuration names, so the result is the same with null
      // as with every key.
      const narrowed = { ...priced(allowed), laborRelations: laborRelationKeys.slice(0, 1) }
      expect(relationAfter(narrowed)).toBe(last)
      // The same without a last state and for a client: new shifts take the one that is left,
      // existing ones keep their own.
      expect(settleBasics(chosen.values, { ...narrowed, isStaff: false }).values.labor_relation).toBe(last)
    }
  },
)
