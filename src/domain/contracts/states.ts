import { uniq } from 'es-toolkit/array'
import { type FilterQuery, isNestedQuery } from '@/core/filter/query'
import type { ResourceLists } from '@/domain/rates/types'
import type { Contract, ContractType } from '@/domain/records/contracts'
import type { Shift } from '@/domain/records/shifts'
import {
  contractCoversShift,
  type ExistingContractsIndex,
  getContractGroupKey,
  indexExistingContracts,
} from './coverage'

interface RequiredContract {
  contractType: ContractType
  /** Absent when it still has to be made. */
  contract?: Contract
}

/** The contracts that a shift needs, as its placement type combines them. */
export interface RequiredContractState {
  logic: 'And' | 'Or'
  states: (RequiredContract | RequiredContractState)[]
}

interface ShiftContractState {
  result: RequiredContractState
  hasAllContracts: boolean
}

type ShiftWithContractState = Shift & { state: ShiftContractState }

const isRequiredContractTree = (
  state: RequiredContract | RequiredContractState,
): state is RequiredContractState => 'logic' in state

/** None once the type is deleted. */
function findRequiredType(
  { key, type }: { key: string; type: string },
  contractTypes: readonly ContractType[],
): ContractType | undefined {
  const id = /^contractType:(\d+)$/.exec(key)?.[1]
  if (!id) {
    throw new Error(
      `The "required_contracts" field should only contain Contract filter items. Found ${type} (${key}).`,
    )
  }
  return contractTypes.find((each) => each.id === Number(id))
}

/** Fills in the requirements for one shift: each with the first contract that covers it. */
function buildRequiredContractState(
  shift: Shift,
  requiredContracts: FilterQuery | null | undefined,
  existingContracts: ExistingContractsIndex,
  contractTypes: readonly ContractType[],
): RequiredContractState {
  const { q: entries = [], logic = 'And' } = requiredContracts ?? {}
  const states = entries.flatMap((entry): RequiredContractState['states'] => {
    if (isNestedQuery(entry)) {
      const group = buildRequiredContractState(shift, entry, existingContracts, contractTypes)
      return group.states.length ? [group] : []
    }
    const contractType = findRequiredType(entry, contractTypes)
    if (!contractType) return []
    const candidates = existingContracts.get(contractType.id)?.get(getContractGroupKey(contractType, shift))
    const contract = candidates?.find((each) => contractCoversShift({ ...each, type: contractType }, shift))
    return [{ contractType, contract }]
  })
  // alternatives of which none is left ask for nothing
  return { logic: states.length ? logic : 'And', states }
}

/** Whether there are contracts enough; without any requirement "And" is met and "Or" is not. */
function isContractRequirementMet({ logic, states }: RequiredContractState, deep = true): boolean {
  const isMet = (state: RequiredContract | RequiredContractState) =>
    isRequiredContractTree(state) ? deep && isContractRequirementMet(state) : !!state.contract
  return logic === 'Or' ? states.some(isMet) : states.every(isMet)
}

type StateResources = ResourceLists<'contractTypes' | 'placementTypes'>

function getShiftContractState({
  shift,
  existingContracts,
  resources: { contractTypes, placementTypes },
}: {
  shift: Shift
  existingContracts: ExistingContractsIndex
  resources: StateResources
}): ShiftContractState {
  // one that is deleted asks for nothing more
  const placementType = placementTypes.find(({ id }) => id === shift.placement_type_id)
  const result = buildRequiredContractState(
    shift,
    placementType?.required_contracts,
    existingContracts,
    contractTypes,
  )
  return { result, hasAllContracts: isContractRequirementMet(result) }
}

/** Which contracts each shift needs, and which of them exist. */
export function getShiftContractStates({
  shifts,
  resources,
}: {
  shifts: readonly Shift[]
  resources: StateResources & ResourceLists<'contracts'>
}): ShiftWithContractState[] {
  const existingContracts = indexExistingContracts(shifts, resources)
  return shifts.map((shift) => ({
    ...shift,
    state: getShiftContractState({ shift, existingContracts, resources }),
  }))
}

/** One requirement that any of the types would fulfil. */
interface MissingContractTypes {
  contractTypes: ContractType[]
}

/** What the shift still needs. */
export function collectMissingContractTypes(tree: RequiredContractState): MissingContractTypes[] {
  if (isContractRequirementMet(tree)) return []
  const missing = tree.states.flatMap((state) => {
    if (isRequiredContractTree(state)) return collectMissingContractTypes(state)
    return state.contract ? [] : { contractTypes: [state.contractType] }
  })
  if (tree.logic !== 'Or') return missing
  // a group of contracts that was begun is offered until it is complete
  return [{ contractTypes: uniq(missing.flatMap(({ contractTypes }) => contractTypes)) }]
}
