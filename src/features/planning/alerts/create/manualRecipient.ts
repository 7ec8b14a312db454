/*
 * Decides whether staff may add a certain worker to an alert, and gives the first reason against
 * it. The checks run from the worker's own settings, through bookings, to blacklists, so a worker
 * with several obstacles gets only the earliest one.
 */
import type { Location, Worker } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { isActiveUser } from '@/domain/store/userState'
import type { PlanningCandidates } from '../../candidates/planningCandidates'

type Refusal =
  'DoesNotReceiveShiftAlerts' | 'IsBookedForAllShifts' | 'BlacklistedAtClient' | 'BlacklistedAtLocation'

/**
 * Either what the planning answers to adding the worker, or a refusal from before it was asked.
 */
export type ShiftAlertAddWorkerResult = ReturnType<PlanningCandidates['addWorker']> | Refusal

type Times = Pick<Shift, 'id' | 'starts_at' | 'ends_at'>

interface Surroundings {
  receivesAlerts: boolean
  /** That the alert is about. */
  shifts: readonly Times[]
  bookedShifts: readonly (Times & Pick<Shift, 'worker_id'>)[]
  pools: readonly Pick<Pool, 'pool_type' | 'client_ids' | 'location_ids' | 'members'>[]
  location: Pick<Location, 'id' | 'client_id'> | null
}

/** Why someone can't be called, even when staff ask for it by name. */
export function findRecipientRefusal(
  worker: Pick<Worker, 'id' | 'user'>,
  { receivesAlerts, shifts, bookedShifts, pools, location }: Surroundings,
): Refusal | undefined {
  if (!receivesAlerts || !isActiveUser(worker)) return 'DoesNotReceiveShiftAlerts'
  const own = bookedShifts.filter(({ worker_id }) => worker_id === worker.id)
  // A worker who is free for at least one of the shifts can still be called.
  if (getOverlappingShifts(shifts, own).length === shifts.length) return 'IsBookedForAllShifts'
  // The blacklists are compared with one location and its client, so without a location they don't
  // count.
  if (!location) return
  const blacklists = pools.filter(
    ({ pool_type, members }) =>
      pool_type === 'Blacklist' && members?.some(({ worker_id }) => worker_id === worker.id),
  )
  if (blacklists.some(({ client_ids }) => client_ids?.includes(location.client_id)))
    return 'BlacklistedAtClient'
  if (blacklists.some(({ location_ids }) => location_ids?.includes(location.id)))
    return 'BlacklistedAtLocation'
}
