/*
 * Builds small records that fit together by id for the tests of rates: a worker, a client, a shift
 * and the agreements, houses and formulas that price it. The builders spread the given fields
 * last, so a test states just what differs from the defaults. That spread is shallow: a nested
 * object that is given replaces the default one whole. The worker, client and payout method are
 * single shared objects that the builders refer to, so changing one in place would reach later
 * tests too.
 */
import type { CostComponentType } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { Client, ClientRateAgreement, Worker, WorkerRateAgreement } from '@/domain/records/people'
import type {
  ClientRateComponent,
  CostComponent,
  HolidaySurcharge,
  MarginFormula,
  RateAgreement,
  SalaryHouse,
  SurchargeRule,
} from '@/domain/records/rates'
import type { Shift } from '@/domain/records/shifts'
import type { PlacementResources, RateResources } from './types'

/**
 * The position in this list decides the id of a component, so both the records and the formula
 * lines must be derived from it.
 */
const componentTypes: CostComponentType[] = [
  'SalaryBase',
  'SalarySurcharge',
  'MediationAmount',
  'MediationPercentage',
  'CostsAmount',
  'CostsPercentage',
  'TravelExpenses',
]

/**
 * Ids count from 1: SalaryBase gets 1 and MediationAmount, third in the list, gets 3, the same
 * number that a formula line computes.
 */
const costComponents: CostComponent[] = componentTypes.map((type, index) => ({
  id: index + 1,
  title: type,
  type,
  payable_by: 'Client',
  expense_settings: {},
}))

/** A line of a margin formula for the cost component of a type. */
export const formulaLine = (type: CostComponentType, value?: number): ClientRateComponent => ({
  cost_component_id: componentTypes.indexOf(type) + 1,
  value,
})

/**
 * Its labour relation equals that of the default salary house. A worker agreement fits a house
 * only when these two agree.
 */
export const payoutMethod: PayoutMethod = {
  id: 1,
  title: 'Payroll',
  labor_relation: 'Salaried',
  adapter: 'Easyflex',
  tenant_is_cashier: false,
  payout_fees: [],
}

/**
 * Role 2 is also the role of the default shift.
 */
export const worker: Worker = {
  id: 5,
  user_id: 5,
  role_ids: [2],
  labor_relations: ['Salaried'],
  is_self_employed: false,
  self_billing_is_enabled: false,
}

export const client: Client = { id: 7, name: 'De Linde' }

/** From Friday 18:00 to Saturday 02:00, with a break of half an hour. */
export const buildShift = (fields: Partial<Shift> = {}): Shift => ({
  id: 11,
  date: '2026-03-06',
  starts_at: '2026-03-06 18:00:00',
  ends_at: '2026-03-07 02:00:00',
  hours_breaktime: 0.5,
  status: 'Open',
  client_id: client.id,
  location_id: 3,
  role_id: 2,
  flow_configuration_id: 1,
  flow_preset: 'Default',
  audience: 'Everyone',
  shift_was_modified_by_declaration: false,
  client,
  ...fields,
})

/**
 * The title follows the given key, which tells surcharges apart in results; a title of its own
 * still wins.
 */
export const buildSurcharge = (fields: Partial<SurchargeRule>): SurchargeRule => ({
  key: 'surcharge',
  title: fields.key ?? 'surcharge',
  is_cumulative: false,
  ...fields,
})

/**
 * Covers the default shift from 20:00 to midnight on Friday, where the night takes over.
 */
export const evening = buildSurcharge({
  key: 'evening',
  days_of_week: [1, 2, 3, 4, 5],
  from_time: '20:00:00',
  until_time: '24:00:00',
  percentage: 125,
})

/**
 * Holds for the two hours of the default shift after midnight, which fall on Saturday, day 6.
 */
export const night = buildSurcharge({
  key: 'night',
  days_of_week: [1, 2, 3, 4, 5, 6, 7],
  from_time: '00:00:00',
  until_time: '06:00:00',
  percentage: 150,
})

export const saturday = buildSurcharge({ key: 'saturday', days_of_week: [6], percentage: 150 })

/**
 * Bound to a date instead of days of the week, so it goes into a house by `holiday_surcharges` and
 * not among the surcharges of a version.
 */
export const christmas: HolidaySurcharge = {
  key: 'christmas',
  title: 'christmas',
  date: '2026-12-25',
  from_time: '00:00:00',
  until_time: '24:00:00',
  is_cumulative: false,
  percentage: 200,
}

/** A house of surcharges, of one version unless others are given. */
export const buildSalaryHouse = (
  surcharges: SurchargeRule[],
  fields: Partial<SalaryHouse> = {},
): SalaryHouse => ({
  id: 1,
  target: 'WorkerRate',
  title: 'Surcharges',
  labor_relation: 'Salaried',
  rate_type: 'OnlySurcharges',
  versions: [{ breaktime_algorithm: 'LowestRate', rates: [], surcharges }],
  holiday_surcharges: [],
  sort_order: 1,
  ...fields,
})

/**
 * Carries the payout method as a record besides its id, because the choice of a salary house reads
 * the labour relation from that record.
 */
export const buildWorkerAgreement = (
  rate: RateAgreement,
  fields: Partial<WorkerRateAgreement> = {},
): WorkerRateAgreement => ({
  id: 1,
  worker_id: worker.id,
  payout_method_id: payoutMethod.id,
  payout_method: payoutMethod,
  sort_order: 1,
  rate,
  ...fields,
})

/**
 * Has no `worker_id`, by which the choice of a salary house tells it from a worker agreement and
 * skips the comparison of labour relations.
 */
export const buildClientAgreement = (
  rate: RateAgreement,
  fields: Partial<ClientRateAgreement> = {},
): ClientRateAgreement => ({ id: 1, client_id: client.id, sort_order: 1, rate, ...fields })

/**
 * Without a labour relation, it stays a candidate for workers of any relation.
 */
export const buildMarginFormula = (
  source_rate: MarginFormula['source_rate'],
  client_rate_components: ClientRateComponent[] | null,
  fields: Partial<MarginFormula> = {},
): MarginFormula => ({
  id: 1,
  title: 'Margin',
  source_rate,
  sort_order: 1,
  configuration: {
    mediation_is_visible_for_clients: false,
    display_client_rate_including_vat: false,
    client_rate_components,
    declaration_settings: { declarable_expenses: [] },
  },
  ...fields,
})

/** A worker at 15.00 an hour and a client who pays what the worker earns, unless told otherwise. */
export const buildResources = (
  lists: Partial<RateResources & PlacementResources> = {},
): RateResources & PlacementResources => ({
  costComponents,
  payoutMethods: [payoutMethod],
  salaryHouses: [],
  shiftTypes: [],
  shiftTypeSets: [],
  workerRateAgreements: [buildWorkerAgreement({ type: 'Fixed', fixed_rate: 15, vat_rate: 'None' })],
  clientRateAgreements: [],
  marginFormulas: [buildMarginFormula('WorkerRate', null)],
  placements: [],
  placementTypes: [],
  ...lists,
})
