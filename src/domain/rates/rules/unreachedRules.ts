import { uniq } from 'es-toolkit'
import { toApiDate } from '@/core/dates/parse'
import {
  type FilterQuery,
  flattenFilterConditions,
  isEmptyFilter,
  serializeFilter,
} from '@/core/filter/query'
import type { ClientRateAgreement, Worker, WorkerRateAgreement } from '@/domain/records/people'
import type { MarginFormula, SalaryHouse } from '@/domain/records/rates'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { PlacementType } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { coversPeriod } from '@/domain/validity'
import { acceptsShift } from './priority'
import { getMomentOfRateCalculation } from './ruleChoice'
import { getFirstDay } from './versions'

/**
 * Whether a rule always takes the place of another that comes after it. Only what is certain counts: rules
 * whose conditions merely overlap don't hide each other.
 */
export type HidesRule<Rule> = (earlier: Rule, later: Rule) => boolean

/** The rules that never get their turn, by id, each with the first one that goes before it. */
export const findUnreachedRules = <Rule extends { id: RecordId }>(
  /** In the order in which they are tried. */
  rules: readonly Rule[],
  hides: HidesRule<Rule>,
): Map<RecordId, Rule> =>
  new Map(
    rules.flatMap((rule, place) => {
      const hiding = rules.slice(0, place).find((earlier) => hides(earlier, rule))
      return hiding ? [[rule.id, hiding]] : []
    }),
  )

type Filter = FilterQuery | null | undefined

const acceptsAllOf = (earlier: Filter, later: Filter): boolean =>
  !earlier || isEmptyFilter(earlier) || (!!later && serializeFilter(earlier) === serializeFilter(later))

export const hidesMarginFormula: HidesRule<MarginFormula> = (earlier, later) =>
  (!earlier.labor_relation || earlier.labor_relation === later.labor_relation) &&
  acceptsAllOf(earlier.shift_filter, later.shift_filter)

/**
 * For shifts of a day and later. Agreements name a house with scales themselves; shifts that are priced when they are
 * created take surcharges only.
 */
export const hidesSalaryHouse =
  (flows: readonly FlowConfiguration[], day = toApiDate(new Date())): HidesRule<SalaryHouse> =>
  (earlier, later) =>
    earlier.target === later.target &&
    earlier.labor_relation === later.labor_relation &&
    (getFirstDay(earlier) <= day || getFirstDay(earlier) <= getFirstDay(later)) &&
    earlier.rate_type !== 'Scales' &&
    later.rate_type !== 'Scales' &&
    (earlier.rate_type === 'OnlySurcharges' ||
      later.rate_type !== 'OnlySurcharges' ||
      !flows.some((flow) => getMomentOfRateCalculation({ flow_configuration: flow }) === 'ShiftCreation')) &&
    acceptsAllOf(earlier.shift_filter, later.shift_filter)

/** Staff choose among the types for manual placements. */
export const hidesPlacementType: HidesRule<PlacementType> = (earlier, later) =>
  earlier.labor_relation === later.labor_relation &&
  earlier.allow_automatic_placement &&
  later.allow_automatic_placement &&
  !later.allow_manual_placement &&
  acceptsAllOf(earlier.shift_filter, later.shift_filter)

/** Staff choose among those that suit a shift; what clients ask for follows the first. */
export const hidesFlowConfiguration: HidesRule<FlowConfiguration> = (earlier, later) =>
  acceptsAllOf(earlier.filter, later.filter)

type Agreement = WorkerRateAgreement | ClientRateAgreement

const haveSameParties = (one: Agreement, other: Agreement): boolean =>
  'client_id' in one
    ? 'client_id' in other && one.client_id === other.client_id
    : 'worker_id' in other &&
      one.worker_id === other.worker_id &&
      one.payout_method_id === other.payout_method_id

/** Whether a salary house asks for nothing but a role, and takes all of these. */
const isForRoles = (house: SalaryHouse | null | undefined, roleIds: readonly RecordId[] | null | undefined) =>
  !!house?.shift_filter &&
  !!roleIds &&
  flattenFilterConditions(house.shift_filter).every(({ key }) => key === 'role_id') &&
  roleIds.every((role_id) => acceptsShift(house, { role_id }))

const restrictions = ['client_ids', 'location_ids', 'worker_ids', 'role_ids'] as const

export const hidesRateAgreement: HidesRule<Agreement> = (earlier, later) => {
  const [first, second] = [earlier.rate, later.rate]
  return (
    haveSameParties(earlier, later) &&
    coversPeriod(earlier, later) &&
    (!first.labor_relation || first.labor_relation === second.labor_relation) &&
    restrictions.every((name) => !first[name] || second[name]?.every((id) => first[name]?.includes(id))) &&
    (first.type !== 'ShiftTypeSet' ||
      (second.type === 'ShiftTypeSet' && first.shift_type_set_id === second.shift_type_set_id)) &&
    // that of a salary house counts for the shifts of the house
    (acceptsAllOf(earlier.salary_house?.shift_filter, later.salary_house?.shift_filter) ||
      isForRoles(earlier.salary_house, second.role_ids)) &&
    // shifts that were created with their rates look for such an agreement alone
    (second.type !== 'Empty' || first.type === 'Empty')
  )
}

type RolesOfWorkers = ReadonlyMap<RecordId, Worker['role_ids']>

/** What is agreed for certain workers, or with one for certain places, counts in the roles that they have. */
function splitByRole(agreement: Agreement, rolesOfWorkers: RolesOfWorkers): Agreement[] {
  const { rate } = agreement
  const ofPlaces = 'worker_id' in agreement && (rate.client_ids || rate.location_ids)
  const workerIds = (ofPlaces ? [agreement.worker_id] : rate.worker_ids) ?? []
  const roleIds = rate.role_ids ?? uniq(workerIds.flatMap((id) => rolesOfWorkers.get(id) ?? []))
  if (!roleIds.length) return [agreement]
  return roleIds.map((id) => ({ ...agreement, rate: { ...rate, role_ids: [id] } }))
}

/** Also tells of agreements that have others before them in each of their roles, or of their workers' roles. */
export function hidesRateAgreementAmong(
  /** In the order in which they are tried. */
  agreements: readonly Agreement[],
  workers: readonly Pick<Worker, 'id' | 'role_ids'>[],
): HidesRule<Agreement> {
  const rolesOfWorkers = new Map(workers.map(({ id, role_ids }) => [id, role_ids]))
  const parts = new Map(agreements.map((each) => [each, splitByRole(each, rolesOfWorkers)]))
  return (earlier, later) => {
    const ownParts = parts.get(later) ?? [later]
    if (!ownParts.some((part) => hidesRateAgreement(earlier, part))) return false
    const before = agreements.slice(0, agreements.indexOf(later))
    return ownParts.every((part) => before.some((each) => hidesRateAgreement(each, part)))
  }
}
