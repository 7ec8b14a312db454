import { groupBy, mapValues } from 'es-toolkit'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { addDays } from '../calendar'
import type { DemoLocation } from '../people/clients'
import type { DemoWorker } from '../people/workers'
import type { Random } from '../random'
import type { DemoRole } from '../settings/roles'
import type { Region } from '../towns'

interface Vacancy {
  location: DemoLocation
  role: DemoRole
  date: ApiDate
  endsNextDay: boolean
  laborRelation?: LaborRelation | null
}

/** Knows who has which days taken, so that nobody works twice at one time. */
export interface Agenda {
  /** Someone who is free and able; each location has its regulars. */
  findWorkers(vacancy: Vacancy, count: number): DemoWorker[]
  /** Takes the day, and the next one for a shift that ends there. */
  claim(worker: DemoWorker, date: ApiDate, endsNextDay: boolean): void
}

/** Finds the active workers of a region who can work in a role. */
export function groupByAbility(workers: readonly DemoWorker[]) {
  const keyOf = (region: Region, roleId: RecordId) => `${region}/${roleId}`
  const abilities = workers.flatMap((worker) =>
    worker.isActive ? [...worker.pay.keys()].map((roleId) => ({ roleId, worker })) : [],
  )
  const able = mapValues(
    groupBy(abilities, ({ roleId, worker }) => keyOf(worker.region, roleId)),
    (entries) => entries.map(({ worker }) => worker),
  )
  return (region: Region, roleId: RecordId): DemoWorker[] => able[keyOf(region, roleId)] ?? []
}

const regularsPerLocation = 10

export function createAgenda(random: Random, workers: readonly DemoWorker[]): Agenda {
  const taken = new Set<string>()
  const findAble = groupByAbility(workers)

  const isFree = ({ id, daysOff }: DemoWorker, date: ApiDate) =>
    !daysOff.has(date) && !taken.has(`${id}/${date}`)

  function regularsOf({ id, client }: DemoLocation, role: DemoRole): DemoWorker[] {
    const able = findAble(client.region, role.id)
    // the first client keeps the first workers: those that people sign in as to look around
    const start = client.id === 1 ? 0 : (id * 7) % Math.max(able.length, 1)
    return [...able, ...able].slice(start, start + Math.min(regularsPerLocation, able.length))
  }

  return {
    findWorkers({ location, role, date, endsNextDay, laborRelation }, count) {
      const free = regularsOf(location, role).filter(
        (worker) =>
          isFree(worker, date) &&
          (!endsNextDay || isFree(worker, addDays(date, 1))) &&
          (!laborRelation || worker.pay.get(role.id)?.laborRelation === laborRelation),
      )
      // the first of them is asked most
      return random.chance(0.3) ? free.slice(0, count) : random.sample(free, count)
    },
    claim({ id }, date, endsNextDay) {
      taken.add(`${id}/${date}`)
      if (endsNextDay) taken.add(`${id}/${addDays(date, 1)}`)
    },
  }
}
