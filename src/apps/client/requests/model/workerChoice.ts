import { type Atom, atom, type Getter, type PrimitiveAtom, type WritableAtom } from 'jotai'
import { atomFamily } from 'jotai-family'
import { useOwnerKey } from '@/core/auth/useOwnerKey'
import type { ClientOpenShift } from '@/domain/clients/currentClient'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isBookedShift, isSameWork } from '@/domain/shifts/rules'
import { shiftsOverlap } from '@/domain/shifts/times'

export interface ChosenWorker {
  shiftId: RecordId
  workerId: RecordId
}

/** The chosen workers by shift; a shift without any isn't in it. Made into a path by `encodeBookingSelection`. */
type WorkerSelection = ReadonlyMap<RecordId, readonly ChosenWorker[]>

/** The ids of the workers chosen for each shift, also of those who have withdrawn since. */
export type WorkerChoice = ReadonlyMap<RecordId, readonly RecordId[]>

/** Lives until the app is closed: whoever looks at a candidate, or is refused, finds the choice again. */
const choiceFamily = atomFamily((_key: string) => atom<WorkerChoice>(new Map()))

/** What the signed-in contact has chosen on the page of a request. */
export const useChoiceAtom = (requestPath: string): PrimitiveAtom<WorkerChoice> =>
  choiceFamily(useOwnerKey() + requestPath)

export const withoutChosen = (choice: WorkerChoice, gone: readonly ChosenWorker[]): WorkerChoice =>
  new Map(
    [...choice].map(([shiftId, workerIds]) => {
      const isGone = (id: RecordId) => gone.some((one) => one.shiftId === shiftId && one.workerId === id)
      return [shiftId, workerIds.filter((id) => !isGone(id))]
    }),
  )

export const withoutShifts = (choice: WorkerChoice, gone: readonly RecordId[]): WorkerChoice =>
  new Map([...choice].filter(([shiftId]) => !gone.includes(shiftId)))

/** Where someone works who was chosen: of a shift for several people, each who is booked has a copy. */
export function findBookedShift(
  { shiftId, workerId }: ChosenWorker,
  shifts: readonly Shift[],
): Shift | undefined {
  const chosen = shifts.find(({ id }) => id === shiftId)
  if (!chosen) return undefined
  const own = shifts.filter((one) => one.worker_id === workerId && isBookedShift(one))
  return own.find((one) => isSameWork(one, chosen)) ?? own.find((one) => hasPartedFrom(chosen, one, shifts))
}

const isCopyForWorker = ({ reason_for_copy }: Shift) => reason_for_copy === 'MultipleWorkersRequired'

/** The times of a copy or of the places that are left may change later: then no shift has those of the copy. */
const hasPartedFrom = (shift: Shift, copy: Shift, shifts: readonly Shift[]): boolean =>
  isCopyForWorker(copy) &&
  shiftsOverlap(copy, shift) &&
  copy.location_id === shift.location_id &&
  copy.role_id === shift.role_id &&
  !shifts.some((other) => !isCopyForWorker(other) && isSameWork(other, copy))

type BookableShift = Pick<ClientOpenShift, 'id' | 'number_of_workers' | 'workersWithActiveOptations'>

export const countPlaces = ({ number_of_workers }: Pick<BookableShift, 'number_of_workers'>): number =>
  number_of_workers || 1

export interface WorkerChoiceAtoms {
  /** The workers chosen for a shift who still want it; a list that is too long loses its end. */
  workerIdsByShift: (shiftId: RecordId) => PrimitiveAtom<RecordId[]>
  planningSelection: Atom<WorkerSelection>
  /** Who was chosen and can't be booked any more; writing it forgets them. */
  lostWorkers: WritableAtom<readonly ChosenWorker[], [], void>
}

/** A choice as the request's shifts are now. */
export function createChoiceAtoms(
  choiceAtom: PrimitiveAtom<WorkerChoice>,
  shifts: readonly BookableShift[],
): WorkerChoiceAtoms {
  const shiftsById = new Map(shifts.map((shift) => [shift.id, shift]))
  const workerIdsByShift = atomFamily((shiftId: RecordId): PrimitiveAtom<RecordId[]> => {
    const shift = shiftsById.get(shiftId)
    const wanting = new Set(shift?.workersWithActiveOptations.map(({ id }) => id))
    const places = shift ? countPlaces(shift) : 0
    const chosen = atom((get) => get(choiceAtom).get(shiftId))
    const possible = atom((get) => (get(chosen) ?? []).filter((id) => wanting.has(id)).slice(0, places))
    return atom(
      (get) => get(possible),
      (get, set, update) => {
        const next = typeof update === 'function' ? update(get(possible)) : update
        set(choiceAtom, new Map(get(choiceAtom)).set(shiftId, next.slice(0, places)))
      },
    )
  })
  const planningSelection = atom(
    (get) =>
      new Map(
        shifts.flatMap(({ id: shiftId }) => {
          const chosen = get(workerIdsByShift(shiftId)).map((workerId) => ({ shiftId, workerId }))
          return chosen.length ? [[shiftId, chosen] as const] : []
        }),
      ),
  )
  const listLost = (get: Getter) =>
    [...get(choiceAtom)].flatMap(([shiftId, workerIds]) => {
      const possible = get(workerIdsByShift(shiftId))
      return workerIds.filter((id) => !possible.includes(id)).map((workerId) => ({ shiftId, workerId }))
    })
  const lostWorkers = atom(listLost, (get, set) =>
    set(choiceAtom, withoutChosen(get(choiceAtom), listLost(get))),
  )
  return { workerIdsByShift, planningSelection, lostWorkers }
}
