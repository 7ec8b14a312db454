import { groupBy, sortBy } from 'es-toolkit/array'
import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useOptionalSyncResource, useSyncModel, useSyncResource } from '@/core/store/readers'
import { compareWorkerNames } from '@/core/titles/personName'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { Client, ClientContact, Location, Optation, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { hasLocationRole, isActiveOptation } from '@/domain/shifts/rules'
import { useFromToday } from '@/domain/shifts/useShifts'
import { isActiveUser } from '@/domain/store/userState'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'

/** The client that the signed-in user works for. */
function useOptionalCurrentClient(): Client | undefined {
  const isClient = useAuthContext()?.user?.type === 'Client'
  // a client user's store holds no other client before its own
  const ownClient = useOptionalSyncResource('clients')[0]
  return isClient ? ownClient : undefined
}

export function useCurrentClient(): Client {
  const client = useOptionalCurrentClient()
  if (!client) throw new Error('No client logged in')
  return client
}

interface WorkerWithOptations extends Omit<Worker, 'optations'> {
  /** Their active ones on the shift. */
  optations: Optation[]
}

export interface ClientOpenShift extends Shift {
  optations: Optation[]
  /** Without those from before the shift was changed. */
  activeOptations: Optation[]
  workersWithActiveOptations: WorkerWithOptations[]
}

function findInterestedWorkers(
  activeOptations: Optation[],
  workers: Map<RecordId, Worker>,
): WorkerWithOptations[] {
  const optationsByWorker = groupBy(activeOptations, ({ worker_id }) => worker_id)
  return Object.entries(optationsByWorker)
    .flatMap(([id, optations]) => {
      const worker = workers.get(Number(id))
      return worker && isActiveUser(worker) ? { ...worker, optations } : []
    })
    .sort(compareWorkerNames)
}

/** How many workers the client can choose from. */
export const countInterestedWorkers = (
  shifts: readonly Pick<ClientOpenShift, 'workersWithActiveOptations'>[],
): number => new Set(shifts.flatMap((shift) => shift.workersWithActiveOptations.map(({ id }) => id))).size

interface ClientOpenShiftsOptions {
  client?: Pick<Client, 'id'> | null
  location?: Pick<Location, 'id'> | null
  /** Wanted values of further fields; they go before those that the hook sets. */
  filter?: Record<string, unknown>
}

/** A client's open shifts from today on with the workers who want them; the current client's by default. */
export function useClientOpenShifts({
  client,
  location,
  filter,
}: ClientOpenShiftsOptions = {}): ClientOpenShift[] {
  const currentClient = useOptionalCurrentClient()
  const shifts = useSyncFilteredModels('shifts', {
    client_id: client?.id ?? currentClient?.id,
    location_id: location?.id,
    status: 'Open',
    date: useFromToday(),
    ...filter,
  })
  const optations = useSyncResource('optations')
  const workers = useSyncResource('workers')
  return useMemo(() => {
    const optationsByShift = groupBy(optations, ({ shift_id }) => shift_id)
    const workersById = new Map(workers.map((worker) => [worker.id, worker]))
    return sortBy(shifts, [({ starts_at, ends_at }) => `${starts_at}-${ends_at}`]).map((shift) => {
      const ownOptations = optationsByShift[shift.id] ?? []
      const activeOptations = ownOptations.filter(isActiveOptation)
      return {
        ...shift,
        optations: ownOptations,
        activeOptations,
        workersWithActiveOptations: findInterestedWorkers(activeOptations, workersById),
      }
    })
  }, [shifts, optations, workers])
}

interface LocationContactsOptions {
  location: Pick<Location, 'id' | 'client_id'> | RecordId | null | undefined
  /** The contact needs one of these; any role when absent. */
  roles?: readonly ClientContactLocationRole[]
}

/** The contacts of a location's client who have a role there. */
export function useLocationContacts({ location, roles }: LocationContactsOptions): ClientContact[] {
  const locationId = typeof location === 'object' ? location?.id : location
  const stored = useSyncModel('locations', locationId)
  const clientId = typeof location === 'object' ? location?.client_id : stored?.client_id
  const contacts = useSyncResource('clientContacts')
  const roleNames = roles?.join()
  // biome-ignore lint/correctness/useExhaustiveDependencies: the roles may be a new list at every render
  return useMemo(() => {
    if (!locationId || !clientId) return []
    return contacts.filter(
      (contact) => contact.client_id === clientId && hasLocationRole(contact, locationId, roles),
    )
  }, [contacts, locationId, clientId, roleNames])
}
