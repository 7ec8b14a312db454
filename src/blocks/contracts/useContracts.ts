import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { Contract } from '@/domain/records/contracts'
import type { Client, Location, Worker } from '@/domain/records/people'

export interface ContractSearch {
  worker?: Pick<Worker, 'id'> | null
  client?: Pick<Client, 'id'> | null
  location?: Pick<Location, 'id' | 'client_id'> | null
  /** Only those that are signed here, but not yet by everyone. */
  unsigned?: boolean
}

/** A contract without locations holds for all of the client's; one for some needn't be with the client. */
const holdsAt = (contract: Contract, { id, client_id }: Pick<Location, 'id' | 'client_id'>) =>
  contract.location_ids ? contract.location_ids.includes(id) : contract.client_id === client_id

const isUnsigned = ({ signing_method_id, signing_status }: Contract) =>
  Boolean(signing_method_id) && signing_status !== 'FullySigned'

export const selectContracts = (
  contracts: readonly Contract[],
  { worker, client, location, unsigned }: ContractSearch,
): Contract[] =>
  contracts.filter(
    (contract) =>
      (!worker || contract.worker_id === worker.id) &&
      (!client || contract.client_id === client.id) &&
      (!location || holdsAt(contract, location)) &&
      (!unsigned || isUnsigned(contract)),
  )

/** The contracts of a worker, a client or a location, or all of them. */
export function useContracts({ worker, client, location, unsigned }: ContractSearch = {}): Contract[] {
  const contracts = useSyncResource('contracts')
  return useMemo(
    () => selectContracts(contracts, { worker, client, location, unsigned }),
    [contracts, worker, client, location, unsigned],
  )
}
