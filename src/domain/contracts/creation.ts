import { add, type Duration } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import type { ResourceLists } from '@/domain/rates/types'
import type { ContractType } from '@/domain/records/contracts'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { ApiDate, CustomAttributes, RecordId } from '@/domain/records/values'
import { dayOf, isValidOnDay } from '@/domain/validity'
import { firstDate, lastDate } from './coverage'
import { parseDuration } from './duration'
import type { MissingContract } from './missing'

/** What a contract form holds and the platform takes. */
export interface ContractFormData {
  /** Of an existing contract. */
  contract_id?: RecordId
  /** Of a new contract, as are the next three. */
  contract_type_id?: RecordId
  signed_file_id?: RecordId | null
  client_contract_signer_contact_id?: RecordId | null
  /** Asks to use this signer from now on. */
  save_client_contract_signer_contact_id?: boolean
  worker_id?: RecordId | null
  client_id?: RecordId | null
  booking_id?: RecordId | null
  job_id?: RecordId | null
  placement_id?: RecordId | null
  location_ids?: RecordId[]
  role_ids?: RecordId[]
  valid_from: ApiDate
  valid_through?: ApiDate | null
  /** By attribute name. */
  contract_attributes: CustomAttributes
}

type TypeWithSettings = Pick<ContractType, 'settings'>
type PlacementResources = ResourceLists<'placements'>

const findPlacement = (
  [shift]: readonly Shift[],
  { placements }: PlacementResources,
): Pick<Placement, 'valid_from' | 'valid_through'> | undefined =>
  shift?.placement ?? placements.find(({ id }) => id === shift?.placement_id)

/** A placement's days can come with a time, a contract's never have one. */
const readDay = (date: string | null | undefined): ApiDate | null => (date ? dayOf(date) : null)

/** The first day that a contract for the shifts usually has. */
function defaultContractValidFrom(
  { settings }: TypeWithSettings,
  shifts: readonly Shift[],
  resources: PlacementResources,
): ApiDate | null {
  switch (settings.default_valid_from_date_type) {
    case 'FirstShift':
      return firstDate(shifts) || null
    case 'PlacementValidFromDate':
      return readDay(findPlacement(shifts, resources)?.valid_from)
    case 'Today': {
      const [first, today] = [firstDate(shifts), toApiDate(new Date())]
      return first && first < today ? first : today
    }
    default:
      return null
  }
}

const addToDate = (date: ApiDate, duration: Duration): ApiDate => toApiDate(add(date, duration))

function addDuration(date: ApiDate, duration: string): ApiDate | null {
  const parts = parseDuration(duration)
  if (!parts) {
    console.error('Error parsing duration', duration, new Error(`Invalid duration: "${duration}"`))
    return null
  }
  return addToDate(date, parts)
}

/** The last day that a contract for the shifts usually has; null when it is open-ended. */
function defaultContractValidThrough(
  { settings }: TypeWithSettings,
  shifts: readonly Shift[],
  resources: PlacementResources,
  validFrom: ApiDate | null,
): ApiDate | null {
  switch (settings.default_valid_through_date_type) {
    case 'LastShift':
      return lastDate(shifts) || null
    case 'PlacementValidThroughDate':
      return readDay(findPlacement(shifts, resources)?.valid_through)
    case 'DefaultDuration': {
      const duration = settings.default_contract_duration
      return validFrom && duration ? addDuration(validFrom, duration) : null
    }
    default:
      return null
  }
}

interface ContractPeriod {
  valid_from: ApiDate
  valid_through: ApiDate | null
}

/** The days of a contract that is signed before there are shifts. */
export const proposePeriodFrom = (valid_from: ApiDate, type: TypeWithSettings): ContractPeriod => ({
  valid_from,
  valid_through: defaultContractValidThrough(type, [], { placements: [] }, valid_from),
})

const mostPeriods = 11

/** Follows on the previous period, unless that leaves out all of the shifts. */
function proposePeriod(
  type: TypeWithSettings,
  shifts: readonly Shift[],
  resources: PlacementResources,
  earlier: readonly ContractPeriod[],
): ContractPeriod {
  const buildPeriod = (valid_from: ApiDate): ContractPeriod => {
    const end = defaultContractValidThrough(type, shifts, resources, valid_from)
    const following = earlier.flatMap((period) => (period.valid_from > valid_from ? period.valid_from : []))
    const ends = [end, ...following.map((date) => addToDate(date, { days: -1 }))]
    // a placement that ended before the shifts says nothing about the end of their contract
    const [valid_through = null] = ends.filter((date) => date && date >= valid_from).sort()
    return { valid_from, valid_through }
  }
  const firstShiftDate = shifts[0]?.date ?? ''
  const previousEnd = earlier.at(-1)?.valid_through
  const usual = buildPeriod(
    previousEnd
      ? addToDate(previousEnd, { days: 1 })
      : (defaultContractValidFrom(type, shifts, resources) ?? firstShiftDate),
  )
  return shifts.some(({ date }) => isValidOnDay(usual, date)) ? usual : buildPeriod(firstShiftDate)
}

/** The periods of the contracts that cover the shifts together. */
export function proposeContractPeriods(
  type: TypeWithSettings,
  shifts: readonly Shift[],
  resources: PlacementResources,
): ContractPeriod[] {
  const periods: ContractPeriod[] = []
  let remaining = shifts
  while (remaining.length) {
    if (periods.length === mostPeriods) {
      console.error('Infinite loop detected in useCreatableMissingContracts')
      break
    }
    const period = proposePeriod(type, remaining, resources, periods)
    periods.push(period)
    remaining = remaining.filter(({ date }) => !isValidOnDay(period, date))
  }
  return periods
}

/** How many contracts it takes: some last too short for all of the shifts. Until its type is chosen it is one. */
export function countCreatableContracts(
  { contractTypes, shifts }: Pick<MissingContract, 'contractTypes' | 'shifts'>,
  resources: PlacementResources,
): number {
  const [type, ...others] = contractTypes
  return type && !others.length ? proposeContractPeriods(type, shifts, resources).length : 1
}

/** The forms, filled in, of the contracts of one type that would close the gap. */
export function buildCreatableContracts(
  missing: MissingContract,
  type: ContractType,
  resources: PlacementResources,
): ContractFormData[] {
  const { client, worker, location, role, placement, job, booking_id, shifts } = missing
  const signerId = location?.contract_signer_contact_id ?? client?.contract_signer_contact_id ?? null
  return proposeContractPeriods(type, shifts, resources).map((period) => ({
    ...period,
    contract_type_id: type.id,
    client_id: client?.id,
    worker_id: worker?.id,
    // an empty list would cover no shift at all
    role_ids: role && [role.id],
    location_ids: location && [location.id],
    placement_id: placement?.id,
    job_id: job?.id,
    booking_id,
    client_contract_signer_contact_id: type.parties.includes('Client') ? signerId : null,
    save_client_contract_signer_contact_id: true,
    contract_attributes: {},
  }))
}
