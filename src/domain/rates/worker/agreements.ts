/*
 * Finds the rate agreements of workers and of clients that fit a situation, described by a shift,
 * by separate records or by both. Each of the two searches settles the wanted ids and day, filters
 * the agreements on them, sorts what is left by priority, and then joins the salary house or shift
 * type set that the rate refers to. A wanted value that is missing doesn't restrict, so a search
 * that is given less can return more.
 */
import { type DateValue, toApiDate } from '@/core/dates/parse'
import { joinFields } from '@/core/util/joinFields'
import type { LaborRelation, VatRate } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type {
  Client,
  ClientRateAgreement,
  Location,
  Worker,
  WorkerRateAgreement,
} from '@/domain/records/people'
import type { RateAgreement, SalaryHouse, ShiftTypeSet } from '@/domain/records/rates'
import type { Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { isValidOnDay } from '@/domain/validity'
import { acceptsShift, sortByPriority, withRelation } from '../rules/priority'
import type { ResourceLists } from '../types'

/** What an agreement must fit; what isn't given doesn't restrict. */
interface AgreementSituation {
  worker?: Worker | null
  client?: Client | null
  location?: Location | null
  role?: Pick<Role, 'id'> | null
  /** Tells what the others leave out. */
  shift?: Shift | null
  shiftTypeSet?: Pick<ShiftTypeSet, 'id'> | null
  date?: DateValue | null
}

type SharedResources = ResourceLists<'salaryHouses' | 'shiftTypes' | 'shiftTypeSets'>

export interface WorkerRateAgreementSearch extends AgreementSituation {
  payoutMethod?: Pick<PayoutMethod, 'id'> | null
  resources: SharedResources & ResourceLists<'workerRateAgreements'>
}

interface ClientRateAgreementSearch extends AgreementSituation {
  laborRelation?: LaborRelation | null
  resources: SharedResources & ResourceLists<'clientRateAgreements'>
}

type Wanted<Value> = Value | null | undefined

interface WantedKeys {
  workerId: Wanted<RecordId>
  clientId: Wanted<RecordId>
  locationId: Wanted<RecordId>
  roleId: Wanted<RecordId>
  shiftTypeSetId: Wanted<RecordId>
  date: Wanted<ApiDate>
}

export const findById = <Entry extends { id: RecordId }>(
  records: readonly Entry[],
  id: RecordId | null | undefined,
): Entry | undefined => (id ? records.find((record) => record.id === id) : undefined)

/**
 * A record that is given wins over the id on the shift. The client also follows from the location
 * before the shift is asked: with a location of client 7 and a shift of client 3, clientId is 7.
 * The shift type set of a shift is found through its shift type, and stays undefined when that
 * isn't in the list.
 */
function settleKeys(situation: AgreementSituation, { shiftTypes }: SharedResources): WantedKeys {
  const { worker, client, location, role, shift, shiftTypeSet, date } = situation
  return {
    workerId: worker?.id ?? shift?.worker_id,
    clientId: client?.id ?? location?.client_id ?? shift?.client_id,
    locationId: location?.id ?? shift?.location_id,
    roleId: role?.id ?? shift?.role_id,
    shiftTypeSetId: shiftTypeSet?.id ?? findById(shiftTypes, shift?.shift_type_id)?.shift_type_set_id,
    date: date ? toApiDate(date) : shift?.date?.slice(0, 10),
  }
}

/**
 * The leniency is one-sided: an agreement whose own value is empty doesn't match an id that is
 * wanted.
 */
const isSame = <Value>(value: Value, wanted: Wanted<Value>): boolean => !wanted || value === wanted

/** An absent list allows every id, an empty one none. */
const allows = (ids: readonly RecordId[] | null | undefined, wanted: Wanted<RecordId>): boolean =>
  !wanted || !ids || ids.includes(wanted)

/**
 * Without a day, agreements that have ended or have yet to start pass as well.
 */
const isValidOn = (agreement: WorkerRateAgreement | ClientRateAgreement, date: Wanted<ApiDate>): boolean =>
  !date || isValidOnDay(agreement, date)

/**
 * Rates of another type don't depend on shift types, so they pass whatever set is wanted.
 */
const hasShiftTypesOf = (rate: RateAgreement, shiftTypeSetId: Wanted<RecordId>): boolean =>
  rate.type !== 'ShiftTypeSet' || isSame(rate.shift_type_set_id, shiftTypeSetId)

const findAgreedHouse = (
  rate: RateAgreement,
  salaryHouses: readonly SalaryHouse[],
): SalaryHouse | undefined =>
  rate.type === 'SalaryHouse' ? findById(salaryHouses, rate.salary_house_id) : undefined

/** With the record that the rate is read from. */
function joinRelated<Agreement extends WorkerRateAgreement | ClientRateAgreement>(
  agreement: Agreement,
  { salaryHouses, shiftTypeSets }: SharedResources,
): Agreement {
  // A related record that can't be found is joined as undefined; the agreement itself stays in the
  // result.
  const { type, shift_type_set_id } = agreement.rate
  if (type === 'ShiftTypeSet') {
    return joinFields(agreement, { shift_type_set: findById(shiftTypeSets, shift_type_set_id) })
  }
  if (type === 'SalaryHouse') {
    return joinFields(agreement, { salary_house: findAgreedHouse(agreement.rate, salaryHouses) })
  }
  return agreement
}

/** The shift as the filters of rules see it: with the people whom it is priced for. */
export function withParties(
  shift: Shift,
  { worker, client }: { worker?: Worker | null; client?: Client | null },
): Shift {
  // The worker is compared as an object besides its id, because a shift can hold the right
  // worker_id with another copy of the record, or with none. When nothing differs, the same shift
  // object is returned; a party that isn't given leaves what the shift has.
  const hasWorker = !worker || (shift.worker === worker && shift.worker_id === worker.id)
  const hasClient = !client || shift.client === client
  if (hasWorker && hasClient) return shift
  return joinFields(shift, { ...(worker && { worker, worker_id: worker.id }), ...(client && { client }) })
}

/** Whether an agreement on a scale still has its salary house, and that house is meant for the shift. */
function isHouseAvailable(
  { rate, payout_method }: WorkerRateAgreement,
  { shift, resources, ...parties }: WorkerRateAgreementSearch,
) {
  // A scale agreement without a house id passes here, unlike one whose house is missing from the
  // list. It stays among the results, and getHouseOfAgreement calls fail for such a rate.
  if (rate.type !== 'SalaryHouse' || !rate.salary_house_id) return true
  const house = findAgreedHouse(rate, resources.salaryHouses)
  // Without a shift there is nothing to test the house against, so its existence decides.
  if (!house || !shift) return !!house
  // The shift is first completed with the worker and client of the search and the labour relation
  // of this agreement's payout method, since the stored shift may lack them or name others.
  return acceptsShift(
    house,
    withRelation(withParties(shift, parties), payout_method?.labor_relation, [house]),
  )
}

/** The agreements on a worker's rate that fit the situation, by priority. */
export function findWorkerRateAgreements(search: WorkerRateAgreementSearch): WorkerRateAgreement[] {
  const { resources, payoutMethod, shift } = search
  const wanted = settleKeys(search, resources)
  // As with the other keys, a payout method that is given goes before the one on the shift.
  const payoutMethodId = payoutMethod?.id ?? shift?.payout_method_id
  // The house check stands last because it does the most work, and && skips it once a simpler test
  // has failed.
  const fitting = resources.workerRateAgreements.filter(
    (agreement) =>
      isSame(agreement.worker_id, wanted.workerId) &&
      allows(agreement.rate.client_ids, wanted.clientId) &&
      allows(agreement.rate.location_ids, wanted.locationId) &&
      allows(agreement.rate.role_ids, wanted.roleId) &&
      isValidOn(agreement, wanted.date) &&
      isSame(agreement.payout_method_id, payoutMethodId) &&
      hasShiftTypesOf(agreement.rate, wanted.shiftTypeSetId) &&
      isHouseAvailable(agreement, search),
  )
  // Joining comes after the filter, so related records are looked up just for the agreements that
  // fit.
  return sortByPriority(fitting).map((agreement) => joinRelated(agreement, resources))
}

/** The VAT rate that was agreed with a worker; not by an agreement that has since changed to other pay. */
export const getAgreedVatRate = (
  agreement: WorkerRateAgreement | undefined,
  payoutMethod: Pick<PayoutMethod, 'id'> | undefined,
): VatRate | null | undefined =>
  payoutMethod && agreement?.payout_method_id !== payoutMethod.id ? undefined : agreement?.rate.vat_rate

/** The agreements on a client's rate that fit the situation, by priority. */
export function findClientRateAgreements(search: ClientRateAgreementSearch): ClientRateAgreement[] {
  const { resources, laborRelation } = search
  const wanted = settleKeys(search, resources)
  // The client's own id must match, while locations, workers and roles are lists that may be
  // absent. A labour relation restricts when both the agreement and the search have one. Houses
  // aren't checked here, so a scale agreement whose house is gone is still returned, with
  // salary_house undefined.
  const fitting = resources.clientRateAgreements.filter(
    (agreement) =>
      isSame(agreement.client_id, wanted.clientId) &&
      allows(agreement.rate.location_ids, wanted.locationId) &&
      allows(agreement.rate.worker_ids, wanted.workerId) &&
      allows(agreement.rate.role_ids, wanted.roleId) &&
      isValidOn(agreement, wanted.date) &&
      hasShiftTypesOf(agreement.rate, wanted.shiftTypeSetId) &&
      (!agreement.rate.labor_relation || isSame(agreement.rate.labor_relation, laborRelation)),
  )
  return sortByPriority(fitting).map((agreement) => joinRelated(agreement, resources))
}
