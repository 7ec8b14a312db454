// Tells records of one name apart, wherever they show.
import { countBy, groupBy, isEqual } from 'es-toolkit'
import { type Atom, atom, type Getter, useAtomValue } from 'jotai'
import { selectAtom } from 'jotai/utils'
import { useCallback } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { dateFormats, formatDate } from '@/core/dates/format'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useSyncContext } from '@/core/store/context'
import type { SyncResources } from '@/core/store/resource'
import { formatPersonName, getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import type { Location, Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { getLocationName } from './locationName'

/** What to say beside the names of records that share theirs, by id. */
type Distinctions = ReadonlyMap<RecordId, string>

interface Namesake {
  id: RecordId
  name: string | null | undefined
  /** What may tell it from the others, the best first. */
  facts: readonly (string | null | undefined | false)[]
}

/** Each gets its first fact that no other of its name has. */
export function distinguish(records: readonly Namesake[]): Distinctions {
  const groups = Object.values(groupBy(records, ({ name }) => name ?? ''))
  return new Map(
    groups.flatMap((namesakes) => {
      if (namesakes.length < 2 || !namesakes[0]?.name) return []
      const known = namesakes.map(({ id, facts }) => ({ id, facts: compact(facts) }))
      const counts = countBy(
        known.flatMap(({ facts }) => facts),
        (fact) => fact,
      )
      return known.flatMap(({ id, facts }) => {
        const fact = facts.find((each) => counts[each] === 1) ?? facts[0]
        return fact ? [[id, fact] as const] : []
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
    const { id, name, client_id, address_id } = location
    const client = clientsById?.get(client_id)?.name
    return { id, name, facts: [client !== name && client, addressesById?.get(address_id ?? 0)?.city] }
  })
})

const workerDistinctions = keepForStore((get, { workers, users, addresses }) => {
  const usersById = users && get(users.state.allById)
  const addressesById = addresses && get(addresses.state.allById)
  return [...(workers ? get(workers.state.allById).values() : [])].map((worker) => {
    const { id, user_id, address_id, date_of_birth: birth } = worker
    const user = usersById?.get(user_id)
    const city = addressesById?.get(address_id ?? 0)?.city
    const facts = [city, birth && formatDate(birth, 'nl', dateFormats.short), `#${id}`]
    return { id, name: user && formatPersonName(user), facts }
  })
})

const addFact = (name: string, fact: string | undefined) => (fact ? `${name} (${fact})` : name)

/** Gives a location's name, with its client where another location has the same; not on that client's page. */
export function useNameOfLocation() {
  const distinctions = useAtomValue(locationDistinctions(useSyncContext()?.resources))
  const clientId = usePageRoute()?.resources.client?.id
  return useCallback(
    (location: Pick<Location, 'id' | 'name' | 'client' | 'client_id'> | null | undefined) => {
      const isOfPage = clientId !== undefined && clientId === location?.client_id
      return addFact(getLocationName(location), isOfPage ? undefined : distinctions.get(location?.id ?? 0))
    },
    [distinctions, clientId],
  )
}

/** Gives a worker's name; staff also see where a worker lives, or their date of birth, where another one has the same name. */
export function useNameOfWorker() {
  const isStaff = isStaffUser(useAuthContext()?.user)
  const resources = useSyncContext()?.resources
  const distinctions = useAtomValue(workerDistinctions(isStaff ? resources : undefined))
  return useCallback(
    (worker: Partial<Pick<Worker, 'id' | 'user'>> | null | undefined) =>
      addFact(getWorkerName(worker), distinctions.get(worker?.id ?? 0)),
    [distinctions],
  )
}
