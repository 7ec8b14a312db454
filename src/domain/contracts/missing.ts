/*
 * Turns shifts into the contracts that they still lack. Each unmet requirement of a shift becomes
 * an entry with the scope that its types have together. Entries with the same types and the same
 * group key then merge into one contract, described by its first entry. The order of the shifts is
 * kept throughout, so they must come in sorted by date.
 */
import { keyBy, sortBy, uniq } from 'es-toolkit/array'
import type { ResourceLists } from '@/domain/rates/types'
import type { ContractType } from '@/domain/records/contracts'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Job, Placement, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { type ContractScope, type ContractSpecificity, concernsWorker, getContractGroupKey } from './coverage'
import { collectMissingContractTypes, getShiftContractStates } from './states'

/** One contract that would cover some shifts, with the records that it would be about. */
export interface MissingContract {
  /**
   * Made of the first shift's id and the type ids in order of title: shift 12 with types 3 and 5
   * gives "12-3-5". It changes when another shift becomes the first of the group.
   */
  key: string
  /** Any one of them would do. */
  contractTypes: ContractType[]
  /** In order of date. */
  shifts: Shift[]
  client?: Client
  worker?: Worker
  location?: Location
  role?: Role
  placement?: Placement
  job?: Job
  booking_id?: RecordId
}

export const missingContractResourceNames = [
  'clients',
  'contracts',
  'contractTypes',
  'jobs',
  'locations',
  'placements',
  'placementTypes',
  'roles',
  'workers',
] as const

export type MissingContractResources = ResourceLists<(typeof missingContractResourceNames)[number]>

const specificities: readonly ContractSpecificity[] = [
  'is_worker_specific',
  'is_location_specific',
  'is_role_specific',
  'is_job_specific',
  'is_booking_specific',
  'is_placement_specific',
]

/** As specific as the types are together. */
const mergeScopes = (types: readonly ContractType[]): ContractScope => ({
  parties: uniq(types.flatMap(({ parties }) => parties)),
  settings: Object.fromEntries(
    specificities.map((name) => [name, types.some(({ settings }) => settings[name])]),
  ),
})

type Finder<Entry> = (
  isNeeded: boolean | null | undefined,
  id: RecordId | null | undefined,
) => Entry | undefined

/**
 * Indexes the records once for all lookups. A finder gives undefined when the scope doesn't ask
 * for the record, the id is empty or no record has it.
 */
function finderOf<Entry extends { id: RecordId }>(records: readonly Entry[]): Finder<Entry> {
  const recordsById = keyBy(records, ({ id }) => id)
  return (isNeeded, id) => (isNeeded && id ? recordsById[id] : undefined)
}

interface MissingEntry {
  shift: Shift
  contractTypes: ContractType[]
  scope: ContractScope
}

function createDescriber(resources: MissingContractResources) {
  const findClient = finderOf(resources.clients)
  const findWorker = finderOf(resources.workers)
  const findLocation = finderOf(resources.locations)
  const findRole = finderOf(resources.roles)
  const findPlacement = finderOf(resources.placements)
  const findJob = finderOf(resources.jobs)
  return (entries: [MissingEntry, ...MissingEntry[]]): MissingContract => {
    const [first] = entries
    // The group key holds each id that the scope asks for, so the first shift can speak for the
    // whole group.
    const { shift, scope } = first
    const { parties, settings } = scope
    const contractTypes = sortBy(first.contractTypes, ['title'])
    return {
      key: `${shift.id}-${contractTypes.map(({ id }) => id).join('-')}`,
      contractTypes,
      shifts: entries.map((entry) => entry.shift),
      client: findClient(parties.includes('Client'), shift.client_id),
      worker: findWorker(concernsWorker(scope), shift.worker_id),
      location: findLocation(settings.is_location_specific, shift.location_id),
      role: findRole(settings.is_role_specific, shift.role_id),
      placement: findPlacement(settings.is_placement_specific, shift.placement_id),
      job: findJob(settings.is_job_specific, shift.job_id),
      booking_id: (settings.is_booking_specific && shift.booking_id) || undefined,
    }
  }
}

/** The contracts that the shifts, in order of date, still need. */
export function findMissingContracts(
  shifts: readonly Shift[],
  resources: MissingContractResources,
): MissingContract[] {
  // Two types without a contract give two entries under "And", but one entry with both types under
  // "Or". A shift whose requirements are met gives none.
  const entries = getShiftContractStates({ shifts, resources }).flatMap(({ state, ...shift }) =>
    collectMissingContractTypes(state.result).map(
      ({ contractTypes }): MissingEntry => ({ shift, contractTypes, scope: mergeScopes(contractTypes) }),
    ),
  )
  const groups = new Map<string, [MissingEntry, ...MissingEntry[]]>()
  for (const entry of entries) {
    // another requirement can be about records with the same ids
    const types = entry.contractTypes.map(({ id }) => id).join()
    // Types 3 and 5, together made for client 7 and worker 9, give "3,5:7-9".
    const key = `${types}:${getContractGroupKey(entry.scope, entry.shift)}`
    const group = groups.get(key)
    if (group) group.push(entry)
    else groups.set(key, [entry])
  }
  // A Map keeps the order of insertion, so the contracts come in the order of their first shifts.
  // The describer is created once, and its record indexes serve all groups.
  return Array.from(groups.values(), createDescriber(resources))
}
