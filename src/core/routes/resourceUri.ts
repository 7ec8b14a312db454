import type { PathId } from './pathArguments'
import { staffRoutes } from './staffRoutes'

/** A record, as far as its page needs to know it. */
interface LinkedRecord {
  id: number
  worker_id?: number | null
  client_id?: number | null
}

export type RecordOrId = number | { id: number }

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

/** Reads the path tables once: a table of records asks for a page in every cell. */
function rememberPage(findPage: (id: PathId) => string): (id: number) => string {
  const [start, end] = findPage(':id').split(':id')
  return (id) => `${start}${id}${end}`
}

const staffPages: Record<string, (id: number) => string> = {
  contracts: staffRoutes.administration.contracts.show,
  clients: rememberPage((id) => staffRoutes.clients.show(id).overview),
  locations: rememberPage((id) => staffRoutes.clients.locations.show(id).overview),
  workers: rememberPage((id) => staffRoutes.workers.show(id).overview),
  jobs: rememberPage((id) => staffRoutes.jobs.show(id).$),
  pools: rememberPage((id) => staffRoutes.pools.show(id).overview),
  placements: rememberPage((id) => staffRoutes.administration.placements.show(id).$),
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
