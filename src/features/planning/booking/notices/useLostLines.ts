import { atom } from 'jotai'
import { useMemo } from 'react'
import { useSyncContext } from '@/core/store/context'
import { useStoreValue } from '@/core/store/storeValue'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useBookingCards, useCreateBookings } from '../createBookings'
import { findLostLines, type LostLine } from './lostLines'

const noShifts = atom<ReadonlyMap<RecordId, Shift>>(new Map())

/** What a colleague took, or changed, while the bookings were being looked through. */
export function useLostLines(): LostLine[] {
  const { isSubmitted } = useCreateBookings()
  const cards = useBookingCards()
  const latest = useStoreValue(useSyncContext()?.resources.shifts?.state.allById ?? noShifts)
  const shifts = useSteadyValue(latest, () => isSubmitted)
  return useMemo(
    () =>
      findLostLines(
        cards.flatMap((card) => card.shifts),
        shifts,
      ),
    [cards, shifts],
  )
}
