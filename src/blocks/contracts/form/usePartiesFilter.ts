import { useCallback } from 'react'
import { concernsWorker } from '@/domain/contracts/coverage'
import type { ContractType } from '@/domain/records/contracts'
import type { RecordId } from '@/domain/records/values'
import { useFormData } from '@/ui/forms/useFormData'

type Id = RecordId | null | undefined

/** Keeps what is of the worker and the client that the contract of the form around is with. */
export function usePartiesFilter(type: ContractType | null | undefined) {
  const chosenWorker = useFormData<Id>('worker_id')
  const chosenClient = useFormData<Id>('client_id')
  // the form also keeps the choices for another type
  const worker = type && concernsWorker(type) ? chosenWorker : null
  const client = type?.parties.includes('Client') ? chosenClient : null
  return useCallback(
    ({ worker_id, client_id }: { worker_id?: Id; client_id?: Id }) =>
      (!worker || !worker_id || worker_id === worker) && (!client || !client_id || client_id === client),
    [worker, client],
  )
}
