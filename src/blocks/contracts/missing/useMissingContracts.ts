import { sumBy } from 'es-toolkit'
import { useCallback, useMemo } from 'react'
import { describeApiRead, useApiQuery } from '@/core/actions/useApiQuery'
import { useToday } from '@/core/dates/useToday'
import { filterFromObject } from '@/core/filter/query'
import { useSyncModel, useSyncResource, useSyncResources } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import {
  buildCreatableContracts,
  type ContractFormData,
  countCreatableContracts,
} from '@/domain/contracts/creation'
import {
  findMissingContracts,
  type MissingContract,
  missingContractResourceNames,
} from '@/domain/contracts/missing'
import type { ContractType } from '@/domain/records/contracts'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { useReadAfterChanges } from '@/shell/dataviews/useReadAfterChanges'

/** Milliseconds from one search to the next: the platform goes through all shifts. */
const restTime = 5 * 60_000

interface MissingContractSearch {
  worker?: Pick<Worker, 'id'> | null
  client?: Pick<Client, 'id'> | null
  location?: Pick<Location, 'id' | 'client_id'> | null
  /** Someone works on what was found: it stays as it is. */
  isHeld: boolean
}

/** The contracts that shifts still need: all, or those of a worker, client or location. */
export function useMissingContracts({ worker, client, location, isHeld }: MissingContractSearch) {
  const filter = filterFromObject({
    worker_id: worker?.id,
    client_id: location?.client_id ?? client?.id,
    location_id: location?.id,
  })
  const source = ['/compositions/shifts/shifts_with_missing_contracts', { filter, sort: 'date' }] as const
  const { records, isFetching, refetch, error, dataUpdatedAt } = useApiQuery<Shift>(...source)
  useReadAfterChanges({
    read: describeApiRead(...source),
    resources: ['shifts', 'contracts', 'placementTypes'],
    isPaused: isFetching || isHeld,
    notBefore: dataUpdatedAt + restTime,
  })
  const resources = useSyncResources(...missingContractResourceNames)
  // shifts that lack what is required from now on weren't among those that were found
  const requirements = JSON.stringify(resources.placementTypes.map((type) => type.required_contracts))
  useChange(requirements, () => {
    if (!isHeld) void refetch()
  })
  const allMissing = useMemo(() => records && findMissingContracts(records, resources), [records, resources])
  const [forClient, forWorker] = [!!client, !!worker]
  const missingContracts = useMemo(
    () =>
      allMissing?.filter(({ contractTypes }) => {
        const names = (party: 'Client' | 'Worker') =>
          contractTypes.some(({ parties }) => parties.includes(party))
        return (!forClient || names('Client')) && (!forWorker || names('Worker'))
      }),
    [allMissing, forClient, forWorker],
  )
  return { missingContracts, isFetching, refetch, error }
}

const noContracts: ContractFormData[] = []

/** What to create for a missing contract, once its type is chosen. */
export function useCreatableMissingContracts(
  missing: MissingContract,
  type: ContractType | null | undefined,
): ContractFormData[] {
  const placements = useSyncResource('placements')
  // what is missing stands still while someone fills it in, but who signs may change
  const client = useSyncModel('clients', missing.client?.id) ?? missing.client
  const location = useSyncModel('locations', missing.location?.id) ?? missing.location
  const today = useToday()
  // biome-ignore lint/correctness/useExhaustiveDependencies: a contract may begin on the day that it is made
  return useMemo(
    () =>
      type ? buildCreatableContracts({ ...missing, client, location }, type, { placements }) : noContracts,
    [missing, client, location, type, placements, today],
  )
}

/** Gives how many contracts there are to make, which is what the form of a group offers. */
export function useContractCount() {
  const placements = useSyncResource('placements')
  return useCallback(
    (missing: readonly MissingContract[]) =>
      sumBy([...missing], (each) => countCreatableContracts(each, { placements })),
    [placements],
  )
}
