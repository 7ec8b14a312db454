/*
 * Gathers the lines of all cards that can no longer be booked as prepared, from the live shifts,
 * workers and placements in the store and from useRepricedLines. The result follows the store
 * while the planner looks at the bookings, and comes to rest once they are submitted. Each line is
 * given once, with the first reason found.
 */
import { uniqBy } from 'es-toolkit'
import { atom } from 'jotai'
import { useMemo } from 'react'
import { useSyncContext } from '@/core/store/context'
import { useStoreValue } from '@/core/store/storeValue'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { Worker } from '@/domain/records/people'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useBookingCards, useCreateBookings } from '../createBookings'
import { findLinesOfNobody, findLostLines, findUnplacedLines, type LostLine } from './lostLines'
import { useRepricedLines } from './useRepricedLines'

/**
 * Made outside the hook, so that each render gets the same atom while a resource is absent.
 */
const noShifts = atom<ReadonlyMap<RecordId, Shift>>(new Map())
const noWorkers = atom<ReadonlyMap<RecordId, Worker>>(new Map())
const noPlacements = atom<ReadonlyMap<RecordId, Placement>>(new Map())

/** What a colleague took, or changed, while the bookings were being looked through. */
export function useLostLines(): LostLine[] {
  const { isSubmitted } = useCreateBookings()
  const cards = useBookingCards()
  const resources = useSyncContext()?.resources
  const latestShifts = useStoreValue(resources?.shifts?.state.allById ?? noShifts)
  const latestWorkers = useStoreValue(resources?.workers?.state.allById ?? noWorkers)
  const latestPlacements = useStoreValue(resources?.placements?.state.allById ?? noPlacements)
  // Held from the moment of submitting: the bookings change these records themselves, and their
  // own lines would then turn up as lost.
  const shifts = useSteadyValue(latestShifts, () => isSubmitted)
  const workers = useSteadyValue(latestWorkers, () => isSubmitted)
  const placements = useSteadyValue(latestPlacements, () => isSubmitted)
  const repriced = useRepricedLines()
  return useMemo(() => {
    const lines = cards.flatMap((card) => card.shifts)
    const lost = [...findLinesOfNobody(lines, workers), ...findLostLines(lines, shifts)]
    // uniqBy keeps the first entry for a line, so this order ranks the reasons: a deleted worker
    // goes before a taken shift, and an ended placement before a changed rate. Lines are compared
    // as objects, so each source has to pass on those of the cards.
    return uniqBy([...lost, ...findUnplacedLines(cards, placements), ...repriced], ({ line }) => line)
  }, [cards, shifts, workers, placements, repriced])
}
