import { atom, type PrimitiveAtom } from 'jotai'
import { atomFamily } from 'jotai-family'
import type { ClientOpenShift } from '@/domain/clients/currentClient'
import type { RecordId } from '@/domain/records/values'
import type { ClientRequestContextValue } from './context'

export const countPlaces = ({ number_of_workers }: Pick<ClientOpenShift, 'number_of_workers'>): number =>
  number_of_workers || 1

/** Holds the workers chosen for each shift, never more than it has places. */
export function createWorkerChoice(placesByShift: ReadonlyMap<RecordId, number>) {
  return atomFamily((shiftId: RecordId): PrimitiveAtom<RecordId[]> => {
    const chosen = atom<RecordId[]>([])
    return atom(
      (get) => get(chosen),
      (get, set, update) => {
        const next = typeof update === 'function' ? update(get(chosen)) : update
        set(chosen, next.slice(0, placesByShift.get(shiftId) ?? 1))
      },
    )
  })
}

/** What is chosen, without workers who have withdrawn since. */
export const createSelection = (
  shifts: readonly Pick<ClientOpenShift, 'id' | 'workersWithActiveOptations'>[],
  workerIdsByShift: ClientRequestContextValue['atoms']['workerIdsByShift'],
): ClientRequestContextValue['atoms']['planningSelection'] =>
  atom(
    (get) =>
      new Map(
        shifts.flatMap(({ id: shiftId, workersWithActiveOptations }) => {
          const chosen = get(workerIdsByShift(shiftId))
            .filter((workerId) => workersWithActiveOptations.some(({ id }) => id === workerId))
            .map((workerId) => ({ shiftId, workerId }))
          return chosen.length ? [[shiftId, chosen] as const] : []
        }),
      ),
  )
