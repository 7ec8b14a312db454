import { compileCondition, matchFilterQuery } from '@/core/filter/evaluate'
import { type FilterQuery, flattenFilterConditions, isEmptyFilter } from '@/core/filter/query'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

type RecordOrId<Entry> = Entry | RecordId | null | undefined

/** What a rule may apply to; what isn't given doesn't restrict. */
export interface ShiftFilterContext {
  client?: RecordOrId<Pick<Client, 'id'>>
  location?: RecordOrId<Pick<Location, 'id'>>
  worker?: RecordOrId<Pick<Worker, 'id'>>
  roles?: readonly RecordOrId<Pick<Role, 'id'>>[] | null
  /** Decides on its own. */
  shift?: Shift | null
}

interface ShiftFilterResources {
  /** With their locations. */
  clients: readonly Pick<Client, 'id' | 'locations'>[]
}

const idOf = (entry: RecordOrId<{ id: RecordId }>): RecordId | undefined =>
  (typeof entry === 'object' ? entry?.id : entry) ?? undefined

/** The places that are meant; undefined when no place is. */
function listLocationIds(
  { location, client }: ShiftFilterContext,
  { clients }: ShiftFilterResources,
): RecordId[] | undefined {
  const locationId = idOf(location)
  if (locationId !== undefined) return [locationId]
  const clientId = idOf(client)
  const found = clientId === undefined ? undefined : clients.find(({ id }) => id === clientId)
  return found && (found.locations ?? []).map(({ id }) => id)
}

/** Whether a rule for certain shifts can matter to a client, location, worker or roles. */
export function shiftFilterAppliesTo(
  filter: FilterQuery | null | undefined,
  context: ShiftFilterContext,
  resources: ShiftFilterResources,
): boolean {
  if (!filter || isEmptyFilter(filter)) return true
  if (context.shift) return matchFilterQuery(filter, context.shift)
  const conditions = flattenFilterConditions(filter)

  /** Whether a condition on the key holds for one of the records, if there is such a condition at all. */
  const allows = (key: string, records: readonly object[] | undefined) => {
    const tests = conditions.filter((condition) => condition.key === key).map(compileCondition)
    return !records || !tests.length || records.some((record) => tests.some((test) => test(record)))
  }
  const clientId = idOf(context.client)
  const workerId = idOf(context.worker)
  return (
    allows('client_id', clientId === undefined ? undefined : [{ client_id: clientId }]) &&
    allows(
      'location_id',
      listLocationIds(context, resources)?.map((location_id) => ({ location_id })),
    ) &&
    allows('worker_id', workerId === undefined ? undefined : [{ worker_id: workerId }]) &&
    allows('worker.id', workerId === undefined ? undefined : [{ worker: { id: workerId } }]) &&
    allows(
      'role_id',
      context.roles?.length ? context.roles.map((role) => ({ role_id: idOf(role) })) : undefined,
    )
  )
}
