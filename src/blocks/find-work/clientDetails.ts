import { omit } from 'es-toolkit/object'
import { pickCustomFields } from '@/blocks/shifts/cells/recordHelpers'
import type { FindWorkShift } from '@/domain/find-work/context'
import type { Relationship } from '@/domain/records/people'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

/** The clients that a worker is connected with. */
export const listConnectedClients = (relationships: readonly Relationship[]): ReadonlySet<RecordId> =>
  new Set(relationships.flatMap(({ status, client_id }) => (status === 'Introduced' ? [] : client_id)))

/** Whether a worker may know for whom and where a shift is. */
export function canSeeClientDetails(
  flowConfiguration: FlowConfiguration | null | undefined,
  isConnected: boolean,
): boolean {
  const visibility = flowConfiguration?.settings?.workerCanSeeClientDetails
  return visibility === 'Always' || (visibility === 'OnlyWhenConnected' && isConnected)
}

type Place = Pick<FindWorkShift, 'location' | 'client' | 'job' | 'canSeeClientAndLocationName'>

/** What a worker gets to know of the place: names that are kept from them aren't in the records. */
export function pickPlace(
  { location, client, job }: Pick<Shift, 'location' | 'client'> & { job?: Job },
  canSeeClientAndLocationName: boolean,
): Place {
  if (canSeeClientAndLocationName) return { location, client, job, canSeeClientAndLocationName }
  return {
    location: location && { id: location.id, client_id: location.client_id, ...pickCustomFields(location) },
    client: client && { id: client.id, ...pickCustomFields(client) },
    // what belongs to them names them too
    job: job && omit(job, ['location', 'client']),
    canSeeClientAndLocationName,
  }
}
