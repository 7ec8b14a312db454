import { groupBy } from 'es-toolkit/array'
import type { ResourceLists } from '@/domain/rates/types'
import type { Contract, ContractType, ContractTypeSettings } from '@/domain/records/contracts'
import type { ContractParty, ContractSigningStatus } from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'

export type ContractSpecificity = Extract<keyof ContractTypeSettings, `is_${string}_specific`>

/** What tells for whom and for which work a contract of a type is made. */
export interface ContractScope {
  parties: readonly ContractParty[]
  settings: { readonly [Flag in ContractSpecificity]?: boolean | null }
}

/** A shift, or what a contract is to be made for. */
interface ContractSubject {
  client_id?: RecordId | null
  worker_id?: RecordId | null
  location_id?: RecordId | null
  role_id?: RecordId | null
  job_id?: RecordId | null
  booking_id?: RecordId | null
  placement_id?: RecordId | null
  date?: ApiDate | null
}

/** Whether a contract of the type is made for one worker. */
export const concernsWorker = ({ parties, settings }: ContractScope): boolean =>
  parties.includes('Worker') || !!settings.is_worker_specific

/** Records with the same key can share a contract of the type. */
export function getContractGroupKey(type: ContractScope, record: ContractSubject): string {
  const { settings } = type
  const parts = [
    type.parties.includes('Client') && (record.client_id ?? ''),
    concernsWorker(type) && (record.worker_id || 'X'),
    settings.is_location_specific && (record.location_id ?? ''),
    settings.is_role_specific && (record.role_id ?? ''),
    settings.is_job_specific && (record.job_id || 'X'),
    settings.is_booking_specific && (record.booking_id || 'X'),
    settings.is_placement_specific && (record.placement_id || 'X'),
  ]
  return parts.filter((part) => typeof part === 'string' || typeof part === 'number').join('-')
}

type Id = RecordId | null | undefined

const isSameId = (one: Id, other: Id): boolean => (one ?? null) === (other ?? null)

const hasId = (ids: readonly RecordId[] | null | undefined, id: Id): boolean =>
  Boolean(ids?.some((each) => each === id))

/** A contract without a list isn't limited. */
const isWithinLimits = ({ location_ids, role_ids }: Contract, record: ContractSubject): boolean =>
  (!location_ids || hasId(location_ids, record.location_id)) && (!role_ids || hasId(role_ids, record.role_id))

function hasSameSubject(type: ContractScope, contract: Contract, record: ContractSubject): boolean {
  const { settings } = type
  return (
    (!type.parties.includes('Client') || isSameId(contract.client_id, record.client_id)) &&
    (!concernsWorker(type) || isSameId(contract.worker_id, record.worker_id)) &&
    (!settings.is_location_specific || hasId(contract.location_ids, record.location_id)) &&
    (!settings.is_role_specific || hasId(contract.role_ids, record.role_id)) &&
    (!settings.is_booking_specific || isSameId(contract.booking_id, record.booking_id)) &&
    (!settings.is_placement_specific || isSameId(contract.placement_id, record.placement_id)) &&
    (!settings.is_job_specific || isSameId(contract.job_id, record.job_id))
  )
}

const endedStatuses: readonly (ContractSigningStatus | undefined)[] = ['Cancelled', 'Expired', 'Failed']

/** Whether the contract is signed, or still can be. */
export const isContractAlive = ({ signing_status }: Pick<Contract, 'signing_status'>): boolean =>
  !endedStatuses.includes(signing_status)

const isValidBetween = ({ valid_from, valid_through }: Contract, first: ApiDate, last: ApiDate): boolean =>
  !(valid_through && valid_through < first) && valid_from <= last

/** Whether a contract, with its type, applies to a shift on its date. */
export const contractCoversShift = (
  { type, ...contract }: Contract & { type: ContractScope },
  shift: ContractSubject,
): boolean =>
  isContractAlive(contract) &&
  hasSameSubject(type, contract, shift) &&
  isWithinLimits(contract, shift) &&
  (!shift.date || isValidBetween(contract, shift.date, shift.date))

type DatedShift = ContractSubject & { date: ApiDate }

const listDates = (shifts: readonly DatedShift[]): ApiDate[] => shifts.map(({ date }) => date).sort()

/** The earliest date; an empty text without shifts, as for the latest. */
export const firstDate = (shifts: readonly DatedShift[]): ApiDate => listDates(shifts)[0] ?? ''

export const lastDate = (shifts: readonly DatedShift[]): ApiDate => listDates(shifts).at(-1) ?? ''

/**
 * The contracts of a type for shifts of one group, on some of their dates at least. These can be at several
 * locations and in several roles, so each shift has yet to look at the limits of a contract.
 */
function findContractsForShiftGroup(
  type: ContractType,
  shifts: readonly DatedShift[],
  { contracts }: ResourceLists<'contracts'>,
): Contract[] {
  const [shift] = shifts
  if (!shift) return []
  const [first, last] = [firstDate(shifts), lastDate(shifts)]
  return contracts.filter(
    (contract) =>
      contract.contract_type_id === type.id &&
      isContractAlive(contract) &&
      hasSameSubject(type, contract, shift) &&
      isValidBetween(contract, first, last),
  )
}

/** Contracts by the id of their type and the group key of what they are for. */
export type ExistingContractsIndex = ReadonlyMap<RecordId, ReadonlyMap<string, readonly Contract[]>>

/** Looks for contracts once for each group of shifts instead of once for each shift. */
export function indexExistingContracts(
  shifts: readonly Shift[],
  { contracts, contractTypes }: ResourceLists<'contracts' | 'contractTypes'>,
): ExistingContractsIndex {
  const contractsByType = groupBy(contracts, ({ contract_type_id }) => contract_type_id)
  return new Map(
    contractTypes.map((type) => {
      const ownContracts = contractsByType[type.id] ?? []
      const groups = ownContracts.length ? groupBy(shifts, (shift) => getContractGroupKey(type, shift)) : {}
      // most types are for one worker, of whom a large agency has thousands
      const getWorker = ({ worker_id }: ContractSubject) => (concernsWorker(type) ? (worker_id ?? '') : '')
      const contractsByWorker = groupBy(ownContracts, getWorker)
      const found = Object.entries(groups).map(([key, group]) => {
        const candidates = contractsByWorker[getWorker(group[0]!)] ?? []
        return [key, findContractsForShiftGroup(type, group, { contracts: candidates })] as const
      })
      return [type.id, new Map(found.filter(([, list]) => list.length))]
    }),
  )
}
