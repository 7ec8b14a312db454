import { createContext, useContext } from 'react'
import type { ShiftFlowPreset } from '@/domain/enums/shifts'
import type { WorkerRate } from '@/domain/rates/worker/workerRate'
import type { OnCallShiftType } from '@/domain/records/enumKeys'
import type { Client, Location, Optation, Worker, WorkerSearchProfile } from '@/domain/records/people'
import type { FlowConfiguration, Role } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

/** What a worker may know of the place: without names and address when these are kept from them. */
interface FindWorkPlace {
  location?: Location
  client?: Partial<Client>
  canSeeClientAndLocationName: boolean
}

/** An open shift as a worker who looks for work sees it. */
export interface FindWorkShift extends Omit<Shift, keyof FindWorkPlace>, FindWorkPlace {
  /** The worker's active one. */
  optation?: Optation
  cancelledOptation?: Optation
  /** The worker doesn't have its role, which may have become another one since they responded. */
  isForOtherRole?: boolean
  /** A shift of the worker at the same time. */
  conflictingBookedShift?: Shift
  /** Absent until it has been calculated. */
  rate?: WorkerRate
  isAvailable: boolean
  isPartlyAvailable: boolean
  isUnavailable: boolean
}

/** Like shifts at one location, offered as one item. */
export interface FindWorkShiftGroup extends FindWorkPlace {
  key: string
  role?: Role
  job?: Job
  flowConfiguration?: FlowConfiguration
  flowPreset: (typeof ShiftFlowPreset.enum)[ShiftFlowPreset]
  onCallShiftType?: OnCallShiftType | null
  shifts: FindWorkShift[]
  number_of_shifts_available: number
  number_of_shifts_changed_since_optation: number
  /** In kilometres from the address in the search profile. */
  distance?: number
}

export interface FindWorkContextValue {
  worker: Worker
  searchProfile: Pick<WorkerSearchProfile, 'address' | 'role_ids' | 'max_distance'>
  /** From today on. */
  shifts: FindWorkShift[]
  /** Those within reach with at least one shift that the worker is free for. */
  groups: FindWorkShiftGroup[]
  /** The worker sees no shifts until staff have approved the signup. */
  noShiftsPendingValidation: boolean
  viewedShiftIds: RecordId[]
  registerViewedShifts: (shifts: readonly (RecordId | Pick<Shift, 'id'>)[]) => void
  /** In kilometres. */
  maxDistance: number
  setMaxDistance: (kilometers: number) => void
  disableSelection?: boolean
}

export const FindWorkContext = createContext<FindWorkContextValue | null>(null)

/** The work that a worker can choose from; null outside the find-work screens. */
export const useOptionalFindWork = (): FindWorkContextValue | null => useContext(FindWorkContext)

export function useFindWork(): FindWorkContextValue {
  const context = useOptionalFindWork()
  if (!context) throw new Error('Could not find a FindWork context!')
  return context
}
