import type { PathId } from './pathArguments'
import { staffRoutes } from './staffRoutes'

/** A record, as far as its page needs to know it. */
interface LinkedRecord {
  id: number
  worker_id?: number | null
  client_id?: number | null
}

type RecordOrId = number | { id: number }

export const toRecordId = (record: RecordOrId): number => (typeof record === 'number' ? record : record.id)

/** The page of a rate agreement stands with the worker or client that it is made with. */
function findAgreementPage(
  agreement: LinkedRecord | undefined,
  owner: 'worker_id' | 'client_id',
): string | undefined {
  const ownerId = agreement?.[owner]
  if (!agreement || !ownerId) return undefined
  return owner === 'worker_id'
    ? `${staffRoutes.workers.show(ownerId).rates}?kandidaattariefafspraak=${agreement.id}`
    : `${staffRoutes.clients.show(ownerId).rates}?klanttariefafspraak=${agreement.id}`
}

const staffPages: Record<string, (id: PathId) => string> = {
  contracts: staffRoutes.administration.contracts.show,
  clients: (id) => staffRoutes.clients.show(id).overview,
  locations: (id) => staffRoutes.clients.locations.show(id).overview,
  workers: (id) => staffRoutes.workers.show(id).overview,
  jobs: (id) => staffRoutes.jobs.show(id).$,
  pools: (id) => staffRoutes.pools.show(id).overview,
  placements: (id) => staffRoutes.administration.placements.show(id).$,
  marginFormulas: staffRoutes.settings('marginFormulas').edit,
  salaryHouses: staffRoutes.settings('salaryHouses').edit,
  payoutMethods: staffRoutes.settings('payoutMethods').edit,
  invoiceMethods: staffRoutes.settings('invoiceMethods').edit,
  contractTypes: staffRoutes.settings('contractTypes').edit,
}

/** The staff app's page of a record; nothing for a resource without such pages. */
export function getStaffResourceUri(
  records: readonly LinkedRecord[],
  resource: string,
  record: RecordOrId,
): string | undefined {
  const id = toRecordId(record)
  const findRecord = () => records.find((stored) => stored.id === id)
  if (resource === 'workerRateAgreements') return findAgreementPage(findRecord(), 'worker_id')
  if (resource === 'clientRateAgreements') return findAgreementPage(findRecord(), 'client_id')
  return staffPages[resource]?.(id)
}
