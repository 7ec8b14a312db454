import { groupBy, sortBy } from 'es-toolkit'
import type { MissingContract } from '@/domain/contracts/missing'
import type { Contract, ContractType } from '@/domain/records/contracts'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

/** Missing contracts for which the same types would do. */
export interface MissingContractGroup {
  key: string
  contractTypes: ContractType[]
  contracts: MissingContract[]
  shifts: Shift[]
}

const missingContractGroupKey = ({ contractTypes }: Pick<MissingContract, 'contractTypes'>): string =>
  contractTypes
    .map(({ id }) => id)
    .sort((one, other) => one - other)
    .join('-')

export function groupMissingContracts(contracts: readonly MissingContract[]): MissingContractGroup[] {
  const groups = Object.entries(groupBy(contracts, missingContractGroupKey)).map(([key, members]) => ({
    key,
    contractTypes: members[0]?.contractTypes ?? [],
    contracts: members,
    shifts: members.flatMap(({ shifts }) => shifts),
  }))
  return sortBy(groups, [({ contractTypes }) => contractTypes.map(({ id }) => id).join(' / ')])
}

export const listShiftIds = (contracts: readonly Pick<MissingContract, 'shifts'>[]): ReadonlySet<RecordId> =>
  new Set(contracts.flatMap(({ shifts }) => shifts.map(({ id }) => id)))

/** A missing contract that is being filled in, at its own place. */
interface OfferedContract {
  position: number
  missing: MissingContract
}

export interface ContractOffer {
  offered: readonly OfferedContract[]
  nextPosition: number
}

export const emptyOffer: ContractOffer = { offered: [], nextPosition: 0 }

export interface MadeContract {
  contract: Contract
  /** Of the missing contract that it was made for. */
  position: number
  /** How many contracts that was to take. */
  numberOfPeriods: number
}

/**
 * Takes over which contracts are missing now, given what was made of the offer and is in the store. What someone is
 * filling in stays as it is for as long as one of its shifts still needs it, also when a part of it was made. What is
 * still needed after all of it was made, such as for fewer days than proposed, is offered anew.
 */
export function followMissingContracts(
  offer: ContractOffer,
  contracts: readonly MissingContract[],
  made: readonly Omit<MadeContract, 'contract'>[] = [],
): ContractOffer {
  const needed = listShiftIds(contracts)
  const isAllMade = (position: number) => {
    const own = made.filter((one) => one.position === position)
    return own.some(({ numberOfPeriods }) => own.length >= numberOfPeriods)
  }
  const kept = offer.offered.filter(
    ({ missing, position }) => missing.shifts.some(({ id }) => needed.has(id)) && !isAllMade(position),
  )
  const known = listShiftIds(kept.map(({ missing }) => missing))
  const added = contracts.filter(({ shifts }) => !shifts.some(({ id }) => known.has(id)))
  if (kept.length === offer.offered.length && !added.length) return offer
  const { nextPosition } = offer
  return {
    offered: [...kept, ...added.map((missing, index) => ({ position: nextPosition + index, missing }))],
    nextPosition: nextPosition + added.length,
  }
}
