// Tells records of one name apart, wherever they show.
import { countBy, groupBy, isEqual, uniq } from 'es-toolkit'
import { type Atom, atom, type Getter } from 'jotai'
import { selectAtom } from 'jotai/utils'
import { useCallback } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { dateFormats, formatDate } from '@/core/dates/format'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useSyncContext } from '@/core/store/context'
import type { SyncResources } from '@/core/store/resource'
import { useStoreValue } from '@/core/store/storeValue'
import { formatPersonName, getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { formatAddress } from '@/domain/address/format'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { getLocationName } from './locationName'

/** What tells records that share their name apart, the best first, by id. */
type Distinctions = ReadonlyMap<RecordId, readonly string[]>

interface Namesake {
  id: RecordId
  name: string | null | undefined
  /** Gives what may tell it from the others, the best first; most have no namesake and are never asked. */
  listFacts: () => readonly (string | null | undefined | false)[]
}

/** Each gets its facts that no other of its name has, or else the first of all. */
export function distinguish(records: readonly Namesake[]): Distinctions {
  const groups = Object.values(groupBy(records, ({ name }) => name ?? ''))
  return new Map(
    groups.flatMap((namesakes) => {
      if (namesakes.length < 2 || !namesakes[0]?.name) return []
      const known = namesakes.map(({ id, listFacts }) => ({ id, facts: uniq(compact(listFacts())) }))
      const counts = countBy(
        known.flatMap(({ facts }) => facts),
        (fact) => fact,
      )
      return known.map(({ id, facts }) => {
        const own = facts.filter((fact) => counts[fact] === 1)
        return [id, own.length ? own : facts.slice(0, 1)] as const
      })
    }),
  )
}

const noDistinctions = atom<Distinctions>(new Map())

/** All labels of a store share one atom, which rests until what it says changes. */
function keepForStore(read: (get: Getter, resources: SyncResources) => Namesake[]) {
  const atoms = new WeakMap<SyncResources, Atom<Distinctions>>()
  return (resources: SyncResources | undefined): Atom<Distinctions> => {
    if (!resources) return noDistinctions
    const known = atoms.get(resources)
    if (known) return known
    const latest = atom((get) => distinguish(read(get, resources)))
    const steady = selectAtom(latest, (distinctions) => distinctions, isEqual)
    atoms.set(resources, steady)
    return steady
  }
}

const locationDistinctions = keepForStore((get, { locations, clients, addresses }) => {
  const clientsById = clients && get(clients.state.allById)
  const addressesById = addresses && get(addresses.state.allById)
  return [...(locations ? get(locations.state.allById).values() : [])].map((location) => {
    const { id, client_id, address_id } = location
    const client = clientsById?.get(client_id)?.name
    const name = location.name || client
    const listFacts = () => {
      const address = addressesById?.get(address_id ?? 0)
      return [client !== name && client, address?.city, address && formatAddress(address)]
    }
    return { id, name, listFacts }
  })
})

const clientDistinctions = keepForStore((get, { clients, addresses }) => {
  const addressesById = addresses && get(addresses.state.allById)
  return [...(clients ? get(clients.state.allById).values() : [])].map(({ id, name, office_address_id }) => {
    const listFacts = () => {
      const office = addressesById?.get(office_address_id ?? 0)
      return [office?.city, office && formatAddress(office), `#${id}`]
    }
    return { id, name, listFacts }
  })
})

/** Besides the name, the best first. */
export const listWorkerFacts = (
  { id, date_of_birth: birth }: Pick<Worker, 'id' | 'date_of_birth'>,
  city: string | null | undefined,
) => [city, birth && formatDate(birth, 'nl', dateFormats.short), `#${id}`]

const keepForWorkers = (describe: typeof listWorkerFacts) =>
  keepForStore((get, { workers, users, addresses }) => {
    const usersById = users && get(users.state.allById)
    const addressesById = addresses && get(addresses.state.allById)
    return [...(workers ? get(workers.state.allById).values() : [])].map((worker) => {
      const user = usersById?.get(worker.user_id)
      const listFacts = () => describe(worker, addressesById?.get(worker.address_id ?? 0)?.city)
      return { id: worker.id, name: user && formatPersonName(user), listFacts }
    })
  })

const workerDistinctions = keepForWorkers(listWorkerFacts)
/** Where a worker lives, or how old they are, is not for everyone. */
const workerNumbers = keepForWorkers(({ id }) => [`#${id}`])

export const addFact = (name: string, [fact]: readonly string[] = []) => (fact ? `${name} (${fact})` : name)

/** Gives a client's name; where another one has the same, as after a second signup, also where its office is. */
export function useNameOfClient() {
  const distinctions = useStoreValue(clientDistinctions(useSyncContext()?.resources))
  return useCallback(
    ({ id, name }: Pick<Client, 'id' | 'name'>) => addFact(name, distinctions.get(id)),
    [distinctions],
  )
}

/**
 * Gives a location's name, with its client where another location has the same, or with where it is if both are of
 * that client. On the client's page, and where it `isBesideClient`, the client isn't named again.
 */
export function useNameOfLocation({ isBesideClient = false } = {}) {
  const distinctions = useStoreValue(locationDistinctions(useSyncContext()?.resources))
  const { id: clientId, name: clientName } = usePageRoute()?.resources.client ?? {}
  return useCallback(
    (location: Pick<Location, 'id' | 'name' | 'client' | 'client_id'> | null | undefined) => {
      const facts = distinctions.get(location?.id ?? 0)
      const isClientKnown = isBesideClient || (clientId !== undefined && clientId === location?.client_id)
      const isClear = isClientKnown && facts?.[0] === (location?.client?.name ?? clientName)
      return addFact(getLocationName(location), isClear ? undefined : facts)
    },
    [distinctions, clientId, clientName, isBesideClient],
  )
}

/**
 * Gives a worker's name. Where another one has the same, staff also see where the worker lives, or their date of
 * birth, and others the worker's number.
 */
export function useNameOfWorker() {
  const isStaff = isStaffUser(useAuthContext()?.user)
  const resources = useSyncContext()?.resources
  const distinctions = useStoreValue((isStaff ? workerDistinctions : workerNumbers)(resources))
  return useCallback(
    (worker: Partial<Pick<Worker, 'id' | 'user'>> | null | undefined) =>
      addFact(getWorkerName(worker), distinctions.get(worker?.id ?? 0)),
    [distinctions],
  )
}
