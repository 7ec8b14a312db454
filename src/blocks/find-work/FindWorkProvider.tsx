/*
 * Collects what the find-work screens need for one worker and hands it down as a context. Open
 * shifts are first narrowed to those the worker may answer, then enriched with optations,
 * bookings, availability and rates. From that list a narrower one is grouped and cut down to the
 * chosen distance. So the context holds two views: shifts, which also has answered and called-up
 * work outside the search, and groups, which follows the search profile. The steps are memoized
 * one by one, so a change redoes only the steps that depend on it.
 */
import { sortBy, uniq } from 'es-toolkit'
import { type ReactNode, useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useSyncResource } from '@/core/store/readers'
import { useWorkerAvailability } from '@/domain/availability/useWorkerAvailability'
import { FindWorkContext, type FindWorkContextValue, type FindWorkShift } from '@/domain/find-work/context'
import { filterShiftsForSearchProfile, isClosedToNewcomers, isNewcomer } from '@/domain/find-work/rules'
import { useCalculatedWorkerRates } from '@/domain/rates/shift/useCalculatedWorkerRates'
import type { Worker } from '@/domain/records/people'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { toFindWorkShifts } from './findWorkShifts'
import { groupShiftsForFindWork, isWithinReach } from './shiftGroups'
import { listCalledShiftIds, useOfferedShifts } from './useOfferedShifts'
import { type SearchProfile, useWorkerSearchProfile } from './useWorkerSearchProfile'
import { useMaxDistance, useViewedShifts } from './workerPreferences'

interface FindWorkProviderProps {
  /** Whoever looks for work, not always the one who is signed in. */
  worker: Worker
  children?: ReactNode
}

/** Gives the screens below the open shifts that a worker can choose from. */
export const FindWorkProvider = (props: FindWorkProviderProps) => (
  // what is kept on the device is kept for each worker
  <FindWorkOfWorker key={props.worker.id} {...props} />
)

function FindWorkOfWorker({ worker, children }: FindWorkProviderProps) {
  const searchProfile = useWorkerSearchProfile(worker)
  const shifts = useFindWorkShifts(worker, searchProfile)
  const { viewedShiftIds, registerViewedShifts } = useViewedShifts(worker.id)
  const { maxDistance, setMaxDistance } = useMaxDistance(worker.id, searchProfile.max_distance)
  const noShiftsPendingValidation = useIsKeptWaiting(worker)
  const allGroups = useMemo(() => {
    // The profile is applied again because shifts also holds work that was added for an answer or
    // a call. That work must stay reachable in shifts, but doesn't belong in the list of groups.
    const wanted = filterShiftsForSearchProfile({ searchProfile, shifts })
    return groupShiftsForFindWork({ shifts: wanted, searchProfile })
  }, [shifts, searchProfile])
  // Kept apart from the grouping, so that choosing another distance only filters the groups that
  // are there.
  const groups = useMemo(
    () => allGroups.filter((group) => isWithinReach(group, maxDistance)),
    [allGroups, maxDistance],
  )
  // A stable value keeps the consumers of the context from rendering again each time this
  // component does.
  const context = useMemo(
    (): FindWorkContextValue => ({
      worker,
      searchProfile,
      shifts,
      groups,
      noShiftsPendingValidation,
      viewedShiftIds,
      registerViewedShifts,
      maxDistance,
      setMaxDistance,
    }),
    [
      worker,
      searchProfile,
      shifts,
      groups,
      noShiftsPendingValidation,
      viewedShiftIds,
      registerViewedShifts,
      maxDistance,
      setMaxDistance,
    ],
  )
  return <FindWorkContext value={context}>{children}</FindWorkContext>
}

/**
 * Works in two steps, since the rates are calculated from the candidates: first which shifts, then
 * what is known about each of them.
 */
function useFindWorkShifts(worker: Worker, searchProfile: SearchProfile): FindWorkShift[] {
  const openShifts = useOfferedShifts(worker)
  const bookedShifts = useSyncFilteredModels('shifts', { worker_id: worker.id, status: 'Booked' })
  const optations = useSyncFilteredModels('optations', { worker_id: worker.id })
  const shiftAlerts = useSyncResource('shiftAlerts')
  const relationships = useSyncFilteredModels('relationships', { worker_id: worker.id })
  const availability = useWorkerAvailability(worker.id)
  const today = useToday()
  const isNew = isNewcomer(worker.user)
  const candidates = useMemo(() => {
    // Dates are compared as text, which works because year, month and day stand in that order. All
    // three sources below draw on this list, so an answer or a call doesn't bring back a past
    // shift, nor one that is closed to a newcomer.
    const upcoming = openShifts.filter(
      ({ date, flow_configuration }) => date >= today && !(isNew && isClosedToNewcomers(flow_configuration)),
    )
    const wanted = filterShiftsForSearchProfile({ searchProfile, shifts: upcoming })
    // an answer can be taken back, also when the shift isn't offered any more
    const answered = new Set(
      optations.flatMap(({ status, shift_id }) => (status === 'Active' ? shift_id : [])),
    )
    // who looks for work in some of their roles can be called up for the others
    const calledFor = listCalledShiftIds(shiftAlerts, worker.id)
    const called = upcoming.filter(({ id }) => calledFor.has(id))
    // A shift can be wanted, called for and answered at once. uniq compares by identity, so it
    // counts on the three lists passing on the same objects instead of copies.
    const offered = uniq([
      ...wanted,
      ...filterShiftsForSearchProfile({ searchProfile: { role_ids: worker.role_ids }, shifts: called }),
      ...upcoming.filter(({ id }) => answered.has(id)),
    ])
    // Joining the sources has broken the order by time. Of two shifts that start at 08:00, the one
    // until 12:00 comes before the one until 17:00.
    return sortBy(offered, ['starts_at', 'ends_at'])
  }, [openShifts, optations, shiftAlerts, searchProfile, worker.id, worker.role_ids, today, isNew])
  const { rates } = useCalculatedWorkerRates({ worker, shifts: candidates })
  return useMemo(
    () =>
      toFindWorkShifts(candidates, { worker, relationships, optations, bookedShifts, availability, rates }),
    [candidates, worker, relationships, optations, bookedShifts, availability, rates],
  )
}

/** Whether a worker whose signup isn't complete may not see any shifts yet. */
function useIsKeptWaiting({ user }: Worker): boolean {
  const flowConfigurations = useSyncResource('flowConfigurations')
  // One configuration that is open to newcomers ends the wait. Without any configuration every is
  // true, and a newcomer waits.
  return isNewcomer(user) && flowConfigurations.every(isClosedToNewcomers)
}
