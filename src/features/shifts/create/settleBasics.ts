// The basics of new shifts depend on each other: the place and role say which flow configurations match, and
// the configuration which flows, audiences and labour relations there are. Its filter may ask for those again.
import { isEqual, pick, pickBy } from 'es-toolkit'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { Location } from '@/domain/records/people'
import type { FlowConfiguration, FlowConfigurationSettings } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import {
  copyAddress,
  describePlace,
  findMatchingFlowConfigurations,
  listLaborRelations,
} from '@/domain/shifts/flowConfigurations'

export const shiftBasicsNames = [
  'location_id',
  'role_id',
  'flow_configuration_id',
  'flow_preset',
  'audience',
  'audience_pool_id',
  'labor_relation',
  'location_geo_location',
  'location_city',
  'location_province',
] as const

/** What of it has been chosen so far. */
export type ShiftBasics = Partial<Pick<Shift, (typeof shiftBasicsNames)[number]>>

export interface BasicsRules {
  /** The chosen one. */
  location?: Location | null
  flowConfigurations: readonly FlowConfiguration[]
  /** Those that the shifts can be offered to, the first choice on top. */
  poolIds: readonly RecordId[]
  /** Where a configuration names none. */
  laborRelations: readonly LaborRelation[]
  isStaff: boolean
  /** Of shifts that exist, what they have stays where it can. */
  isEditing?: boolean
}

export interface SettledBasics {
  values: ShiftBasics
  matchingIds: readonly RecordId[]
  /** Of the configuration, which staff may change meanwhile, as they may those of the agency. */
  settings?: FlowConfigurationSettings | null
  laborRelations?: readonly LaborRelation[]
  /** What shifts that exist had, or someone chose: it is back after a look at a configuration that rules it out. */
  wanted?: ShiftBasics
}

/** What the filters of configurations are about: they may also ask for own fields of the place and its client. */
export const describeShift = (values: ShiftBasics, location: Location | null | undefined) => ({
  ...values,
  ...(location && describePlace(location)),
})

const keepAllowed = <Value>(current: Value | null | undefined, allowed: readonly Value[]) =>
  allowed.includes(current as Value) ? current : (allowed[0] ?? current)

export const listFlowPresets = ({ settings }: FlowConfiguration) =>
  settings?.allowedShiftFlowPresets ?? ['Default']

/** Whether shifts can be made by a configuration at all. */
export const hasFlow = (configuration: FlowConfiguration | null | undefined): boolean =>
  Boolean(configuration && listFlowPresets(configuration).length)

export const listAudiences = ({ settings }: FlowConfiguration) =>
  settings?.allowedShiftAudiences ?? ['Everyone']

/** Clients don't see to whom their shifts are offered: where there is no pool, to everyone if that may be. */
export function listPossibleAudiences(
  configuration: FlowConfiguration,
  { audience_pool_id }: ShiftBasics,
  { isStaff, poolIds }: Pick<BasicsRules, 'isStaff' | 'poolIds'>,
) {
  const audiences = listAudiences(configuration)
  const others = audiences.filter((audience) => audience !== 'Pool')
  return isStaff || audience_pool_id || poolIds.length || !others.length ? audiences : others
}

/** Whether the shifts are for a pool only, and there is none for their place and role. */
export const lacksPool = ({
  audience,
  audience_pool_id,
  flow_preset,
}: {
  [Name in 'audience' | 'audience_pool_id' | 'flow_preset']?: ShiftBasics[Name] | null
}): boolean => audience === 'Pool' && flow_preset !== 'Planner' && !audience_pool_id

export const hasRatesAtCreation = (configuration: FlowConfiguration | null | undefined): boolean =>
  configuration?.settings?.momentOfRateCalculation === 'ShiftCreation'

/**
 * What has changed since the basics were settled: the latest choice, which goes before all rules. A request that was
 * restored brings its labour relation along.
 */
const findChoice = (values: ShiftBasics, last: SettledBasics | undefined): ShiftBasics =>
  last
    ? Object.fromEntries(
        Object.entries(values).filter(([name, value]) => last.values[name as keyof ShiftBasics] !== value),
      )
    : pick(values, ['labor_relation'])

const allows = (configuration: FlowConfiguration, { flow_preset, audience }: ShiftBasics): boolean =>
  (!flow_preset || listFlowPresets(configuration).includes(flow_preset)) &&
  (!audience || listAudiences(configuration).includes(audience))

function findLaborRelation(
  configuration: FlowConfiguration,
  current: LaborRelation | null | undefined,
  choice: ShiftBasics,
  { isEditing, laborRelations }: BasicsRules,
) {
  // edited shifts without a common one keep their own
  if (isEditing && current === undefined) return undefined
  if (!hasRatesAtCreation(configuration)) return null
  const allowed = listLaborRelations(configuration, laborRelations, isEditing ? current : undefined)
  return isEditing || choice.labor_relation ? keepAllowed(current, allowed) : allowed[0]
}

function followConfiguration(
  values: ShiftBasics,
  configuration: FlowConfiguration,
  choice: ShiftBasics,
  rules: BasicsRules,
): ShiftBasics {
  const presets = listFlowPresets(configuration)
  const canKeepPreset = rules.isStaff || rules.isEditing
  const audience = keepAllowed(values.audience, listPossibleAudiences(configuration, values, rules))
  return {
    ...values,
    flow_configuration_id: configuration.id,
    flow_preset: (canKeepPreset ? keepAllowed(values.flow_preset, presets) : presets[0]) ?? undefined,
    audience: audience ?? undefined,
    // clients have no field for it
    ...(!rules.isStaff &&
      audience === 'Pool' && { audience_pool_id: values.audience_pool_id ?? rules.poolIds[0] ?? null }),
    labor_relation: findLaborRelation(configuration, values.labor_relation, choice, rules),
  }
}

/**
 * Brings the basics in line with a configuration that someone has just changed. A choice that has a field stays
 * there, and asks for another one where it can't; the relation of shifts that exist, which may be priced, stays too.
 */
function followNewSettings(
  values: ShiftBasics,
  configuration: FlowConfiguration,
  rules: BasicsRules,
): ShiftBasics {
  const followed = followConfiguration(values, configuration, values, rules)
  const { labor_relation } = values
  const hasField =
    hasRatesAtCreation(configuration) && listLaborRelations(configuration, rules.laborRelations).length > 1
  const stays = labor_relation && (hasField || rules.isEditing)
  return {
    ...(rules.isStaff ? values : followed),
    labor_relation: stays ? labor_relation : followed.labor_relation,
  }
}

const isOfOtherShift = (choice: ShiftBasics): boolean => 'location_id' in choice || 'role_id' in choice

/** Whether a pool that a colleague took away stays in its field, which then asks for another one. */
const asksForOtherPool = (
  { audience, audience_pool_id, flow_preset }: ShiftBasics,
  choice: ShiftBasics,
  { isStaff, poolIds }: BasicsRules,
): boolean =>
  isStaff &&
  poolIds.length > 0 &&
  audience === 'Pool' &&
  flow_preset !== 'Planner' &&
  Boolean(audience_pool_id) &&
  !isOfOtherShift(choice)

/**
 * The configuration for what has been chosen. One that someone picked in place of the first stays while it
 * matches, until the place or the role is another.
 */
function findConfiguration(
  current: RecordId | undefined,
  matching: readonly FlowConfiguration[],
  lastMatchingIds: readonly RecordId[],
  choice: ShiftBasics,
): FlowConfiguration | undefined {
  const isPicked = choice.flow_configuration_id || (!isOfOtherShift(choice) && lastMatchingIds[0] !== current)
  const picked = isPicked && matching.find(({ id }) => id === current)
  return picked || matching.find((configuration) => allows(configuration, choice)) || matching[0]
}

/** Staff choose another configuration for shifts that move; clients don't see it, so the rules choose. */
const mustFollow = (choice: ShiftBasics, { isStaff }: BasicsRules): boolean =>
  !isStaff && Boolean(choice.location_id || choice.role_id)

/**
 * Brings the basics in line with each other after a change in them or in the records. It comes to an end
 * whatever the filters ask: no configuration is taken twice.
 */
export function settleBasics(given: ShiftBasics, rules: BasicsRules, last?: SettledBasics): SettledBasics {
  const { flowConfigurations, isEditing, isStaff, laborRelations, location, poolIds } = rules
  const choice = findChoice(given, last)
  let values: ShiftBasics = { ...given, ...(location && copyAddress(location)) }
  // without a pool for this place, that of another one must not stay
  if (!isEditing && !poolIds.includes(given.audience_pool_id!) && !asksForOtherPool(given, choice, rules)) {
    values = { ...values, audience_pool_id: poolIds[0] ?? null }
  }
  const known = flowConfigurations.find(({ id }) => id === values.flow_configuration_id)
  // the pools come with the place and the role, also when the configuration stays
  if (known && !isStaff && !isEditing) {
    values = { ...values, audience: listPossibleAudiences(known, values, rules)[0] }
  }

  const findMatching = () =>
    findMatchingFlowConfigurations({
      resources: { flowConfigurations },
      shift: describeShift(values, location),
    })
  const wanted = isEditing
    ? pick({ ...(last?.wanted ?? given), ...choice }, ['flow_preset', 'audience', 'labor_relation'])
    : {}
  const hasNewSettings =
    !isEqual(known?.settings, last?.settings) || !isEqual(laborRelations, last?.laborRelations)
  if (known && known.id === last?.values.flow_configuration_id && hasNewSettings) {
    values = followNewSettings(values, known, rules)
  }
  const followed = new Set<RecordId>()
  let followedId = 'flow_configuration_id' in choice ? undefined : last?.values.flow_configuration_id
  let matchingIds = last?.matchingIds ?? []
  for (;;) {
    const matching = findMatching()
    const ids = matching.map(({ id }) => id)
    const current = values.flow_configuration_id
    const mayChange = isEditing
      ? mustFollow(choice, rules) && (choice.role_id || !ids.includes(current!))
      : !current || !isEqual(ids, matchingIds)
    const configuration = mayChange
      ? findConfiguration(current, matching, matchingIds, choice)
      : flowConfigurations.find(({ id }) => id === current)
    matchingIds = ids
    if (!configuration) {
      if (mayChange) values = { ...values, flow_configuration_id: undefined }
      break
    }
    if (configuration.id === followedId || followed.has(configuration.id)) break
    followed.add(configuration.id)
    followedId = configuration.id
    values = followConfiguration({ ...values, ...wanted }, configuration, choice, rules)
  }
  // what has just been opened is as it was stored: where it isn't allowed any more, its fields say so to staff
  if (isEditing && isStaff && !last) values = { ...values, ...pickBy(wanted, Boolean) }
  const { settings } = flowConfigurations.find(({ id }) => id === values.flow_configuration_id) ?? {}
  return { values, matchingIds, settings, laborRelations, wanted }
}
