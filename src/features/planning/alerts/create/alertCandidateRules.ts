import { groupBy } from 'es-toolkit'
import { parseDate } from '@/core/dates/parse'
import type { BlockedShift, PlanningWorker } from '@/domain/planning/planningWorker'
import type { Optation } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

/** What staff switch on to see more workers, or fewer. */
export interface CandidateSwitches {
  showOnlyAvailableWorkers: boolean
  showUnavailableWorkers: boolean
  showWorkersWithRecentShiftAlert: boolean
  showOnlyPushNotifications: boolean
}

interface Surroundings {
  numberOfShifts: number
  audiencePool: Pick<Pool, 'members'> | null
  respondedWorkerIds: ReadonlySet<RecordId>
  manuallyAddedWorkerIds: readonly RecordId[]
  switches: CandidateSwitches
  now: Date
}

const latest = (records: readonly { created_at?: string | null }[]): string =>
  records.reduce((newest, { created_at }) => (created_at && created_at > newest ? created_at : newest), '')

/** Who responded since the last of the shifts was made: they know of all of them. */
export function findRespondedWorkers(
  optations: readonly Pick<Optation, 'shift_id' | 'worker_id' | 'created_at'>[],
  shifts: readonly Pick<Shift, 'id' | 'created_at'>[],
): Set<RecordId> {
  const shiftIds = new Set(shifts.map(({ id }) => id))
  const newestShift = latest(shifts)
  const byWorker = groupBy(
    optations.filter(({ shift_id }) => shiftIds.has(shift_id)),
    ({ worker_id }) => worker_id,
  )
  return new Set(
    Object.values(byWorker).flatMap((own) => (latest(own) > newestShift ? own[0]!.worker_id : [])),
  )
}

const recently = 48 * 60 * 60 * 1000

export const hasRecentShiftAlert = (
  { most_recent_received_shift_alert: alert }: Pick<PlanningWorker, 'most_recent_received_shift_alert'>,
  now: Date,
): boolean => Boolean(alert?.created_at) && now.getTime() - parseDate(alert!.created_at!).getTime() < recently

/** Of the shifts that a worker could do, there may be fewer: others are for another role, or at the time of a booking. */
export const isUnavailableForAll = (
  { unavailable_shift_ids, blocked_shifts }: Pick<PlanningWorker, 'unavailable_shift_ids' | 'blocked_shifts'>,
  numberOfShifts: number,
): boolean =>
  unavailable_shift_ids.length > 0 && unavailable_shift_ids.length + blocked_shifts.length === numberOfShifts

export const getsPushNotifications = ({
  shift_alert_preference,
}: Pick<PlanningWorker, 'shift_alert_preference'>): boolean =>
  shift_alert_preference.channels.includes('PushNotification')

/** Of those who were added by hand, the ones whom nobody has called since; for each the newest alert of that moment. */
export const listUncalledWorkers = (
  added: ReadonlyMap<RecordId, RecordId>,
  workers: readonly Pick<PlanningWorker, 'id' | 'most_recent_received_shift_alert'>[],
): RecordId[] =>
  workers.flatMap(({ id, most_recent_received_shift_alert: alert }) =>
    added.has(id) && (alert?.id ?? 0) <= added.get(id)! ? id : [],
  )

const refusals = new Set<BlockedShift['reason']>([
  'WorkerIsOnBlacklist',
  'WorkerAccountIsNotActive',
  'AlreadyBookedAtSameLocation',
  'BookingElsewhere',
])

/** Whether someone could no longer be added by hand: since then staff chose other shifts, or a colleague booked them. */
const isRefusedByNow = (
  { blocked_shifts }: Pick<PlanningWorker, 'blocked_shifts'>,
  numberOfShifts: number,
): boolean =>
  blocked_shifts.length === numberOfShifts && blocked_shifts.every(({ reason }) => refusals.has(reason))

/** Whether a worker is offered as a recipient. Who was added by hand is, whatever the switches say. */
export function isAlertCandidate(worker: PlanningWorker, surroundings: Surroundings): boolean {
  const { numberOfShifts, audiencePool, respondedWorkerIds, manuallyAddedWorkerIds, switches, now } =
    surroundings
  if (manuallyAddedWorkerIds.includes(worker.id)) return !isRefusedByNow(worker, numberOfShifts)
  if (audiencePool && !audiencePool.members?.some(({ worker_id }) => worker_id === worker.id)) return false
  if (respondedWorkerIds.has(worker.id)) return false
  if (worker.blocked_shifts.length === numberOfShifts) return false
  if (switches.showOnlyAvailableWorkers) {
    if (!worker.available_shift_ids.length) return false
  } else if (!switches.showUnavailableWorkers && isUnavailableForAll(worker, numberOfShifts)) return false
  if (!switches.showWorkersWithRecentShiftAlert && hasRecentShiftAlert(worker, now)) return false
  return !switches.showOnlyPushNotifications || getsPushNotifications(worker)
}
