import type { AvailabilityByDate } from '@/domain/availability/useWorkerAvailability'
import type { FindWorkShift } from '@/domain/find-work/context'
import { lacksRole } from '@/domain/find-work/rules'
import { type AvailabilityMethod, fitsAvailability, getShiftSpan } from '@/domain/planning/availability'
import type { WorkerRate } from '@/domain/rates/worker/workerRate'
import type { Optation, Relationship, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { canSeeClientDetails, listConnectedClients, pickPlace } from './clientDetails'

/** What is known of one worker; all lists hold only what is the worker's. */
interface WorkerFacts {
  worker?: Pick<Worker, 'role_ids'>
  relationships: readonly Relationship[]
  optations: readonly Optation[]
  bookedShifts: readonly Shift[]
  availability: AvailabilityByDate
  /** By shift id; absent until they are calculated. */
  rates?: Readonly<Record<RecordId, WorkerRate | null>>
}

/** The newest optation with a status for each shift: who took an answer back can answer again. */
const findOptations = (optations: readonly Optation[], status: Optation['status']) =>
  new Map(
    optations
      .filter((optation) => optation.status === status)
      .map((optation) => [optation.shift_id, optation]),
  )

type TimeFacts = Pick<
  FindWorkShift,
  'conflictingBookedShift' | 'isAvailable' | 'isPartlyAvailable' | 'isUnavailable'
>

/** Tells whether the worker can come at the time of a shift. Many shifts share theirs, which is looked at once. */
function createTimeReader({
  bookedShifts,
  availability,
}: Pick<WorkerFacts, 'bookedShifts' | 'availability'>) {
  const known = new Map<string, TimeFacts>()

  function read(shift: Shift): TimeFacts {
    const span = getShiftSpan(shift)
    const fits = (method: AvailabilityMethod) => fitsAvailability(span, availability[shift.date], method)
    return {
      conflictingBookedShift: getOverlappingShifts(bookedShifts, [shift])[0],
      isAvailable: fits('FullyAvailable'),
      isPartlyAvailable: fits('PartlyAvailable'),
      isUnavailable: fits('Unavailable'),
    }
  }

  return (shift: Shift): TimeFacts => {
    const key = `${shift.date} ${shift.starts_at} ${shift.ends_at}`
    const facts = known.get(key) ?? read(shift)
    known.set(key, facts)
    return facts
  }
}

/** The open shifts as the worker sees them. */
export function toFindWorkShifts(
  shifts: readonly Shift[],
  { worker, relationships, optations, bookedShifts, availability, rates }: WorkerFacts,
): FindWorkShift[] {
  const connectedClientIds = listConnectedClients(relationships)
  const activeOptations = findOptations(optations, 'Active')
  const cancelledOptations = findOptations(optations, 'Cancelled')
  const readTime = createTimeReader({ bookedShifts, availability })
  return shifts.map((shift) => {
    const rate = rates?.[shift.id]
    const isConnected = connectedClientIds.has(shift.client_id)
    return {
      ...shift,
      ...pickPlace(shift, canSeeClientDetails(shift.flow_configuration, isConnected)),
      optation: activeOptations.get(shift.id),
      cancelledOptation: cancelledOptations.get(shift.id),
      isForOtherRole: worker && lacksRole(worker, shift, shift.role),
      ...readTime(shift),
      rate: rate?.baseRate ? rate : undefined,
    }
  })
}
