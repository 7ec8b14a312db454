/*
 * Hands a request, its choice atoms and the contact's rights down through React context; the null
 * default lets the hook throw outside a provider, so readers need no null check.
 */
import { createContext, useContext } from 'react'
import type { RecordId } from '@/domain/records/values'
import type { ClientRequest } from './clientRequest'
import type { WorkerChoiceAtoms } from './workerChoice'

export interface ClientRequestContextValue {
  request: ClientRequest
  atoms: WorkerChoiceAtoms
  /** Puts a worker first on every shift that they want. */
  selectAllShiftsForWorker: (workerId: RecordId) => void
  /**
   * Implies userCanEdit: the provider requires that right as well as a flow preset that lets the
   * client book.
   */
  userCanBook: boolean
  userCanEdit: boolean
}

export const ClientRequestContext = createContext<ClientRequestContextValue | null>(null)

export function useClientRequestContext(): ClientRequestContextValue {
  const value = useContext(ClientRequestContext)
  if (!value) throw new Error('useClientRequestContext must be used within a ClientRequestProvider')
  return value
}
