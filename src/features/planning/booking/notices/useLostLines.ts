import { uniqBy } from 'es-toolkit'
import { atom } from 'jotai'
import { useMemo } from 'react'
import { useSyncContext } from '@/core/store/context'
import { useStoreValue } from '@/core/store/storeValue'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useBookingCards, useCreateBookings } from '../createBookings'
import { findLostLines, findUnplacedLines, type LostLine } from './lostLines'
import { useRepricedLines } from './useRepricedLines'

const noShifts = atom<ReadonlyMap<RecordId, Shift>>(new Map())
const noPlacements = atom<ReadonlyMap<RecordId, Placement>>(new Map())

/** What a colleague took, or changed, while the bookings were being looked through. */
export function useLostLines(): LostLine[] {
  const { isSubmitted } = useCreateBookings()
  const cards = useBookingCards()
  const resources = useSyncContext()?.resources
  const latestShifts = useStoreValue(resources?.shifts?.state.allById ?? noShifts)
  const latestPlacements = useStoreValue(resources?.placements?.state.allById ?? noPlacements)
  const shifts = useSteadyValue(latestShifts, () => isSubmitted)
  const placements = useSteadyValue(latestPlacements, () => isSubmitted)
  const repriced = useRepricedLines()
  return useMemo(() => {
    const lost = findLostLines(
      cards.flatMap((card) => card.shifts),
      shifts,
    )
    return uniqBy([...lost, ...findUnplacedLines(cards, placements), ...repriced], ({ line }) => line)
  }, [cards, shifts, placements, repriced])
}
