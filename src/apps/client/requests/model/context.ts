import type { Atom, PrimitiveAtom } from 'jotai'
import { createContext, useContext } from 'react'
import type { RecordId } from '@/domain/records/values'
import type { ClientRequest } from './clientRequest'

interface ChosenWorker {
  shiftId: RecordId
  workerId: RecordId
}

/** The chosen workers by shift; a shift without any isn't in it. Made into a path by `encodeBookingSelection`. */
export type WorkerSelection = ReadonlyMap<RecordId, readonly ChosenWorker[]>

export interface ClientRequestContextValue {
  request: ClientRequest
  atoms: {
    /** The workers chosen for a shift; a list that is too long loses its end. */
    workerIdsByShift: (shiftId: RecordId) => PrimitiveAtom<RecordId[]>
    planningSelection: Atom<WorkerSelection>
  }
  /** Puts a worker first on every shift that they want. */
  selectAllShiftsForWorker: (workerId: RecordId) => void
  userCanBook: boolean
  userCanEdit: boolean
}

export const ClientRequestContext = createContext<ClientRequestContextValue | null>(null)

export function useClientRequestContext(): ClientRequestContextValue {
  const value = useContext(ClientRequestContext)
  if (!value) throw new Error('useClientRequestContext must be used within a ClientRequestProvider')
  return value
}
