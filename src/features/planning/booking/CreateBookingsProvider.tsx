import { type ReactNode, startTransition, useEffect, useEffectEvent, useMemo, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import type { BookingSelectionEntry } from '@/core/routes/bookingSelection'
import {
  type BookingPreparationError,
  CreateBookingsContext,
  type CreateBookingsContextValue,
  type PrepareBookingsResult,
} from './createBookings'
import { usePrepareBookings } from './preparation/usePrepareBookings'
import { withoutLines } from './preparation/withoutLines'

interface CreateBookingsProviderProps extends Pick<CreateBookingsContextValue, 'onSubmit' | 'onRefresh'> {
  /** Another list is prepared anew, with nothing of what was changed before. */
  selection: readonly BookingSelectionEntry[]
  children: ReactNode
}

type Selection = readonly BookingSelectionEntry[]

/** What is wrong with a shift for one worker says nothing of the others on it. */
const withoutShifts = (
  selection: Selection,
  { shiftIds: ids = [], workerId }: BookingPreparationError,
): Selection =>
  selection
    .map((entry) =>
      workerId === undefined || entry.workerId === workerId
        ? { ...entry, shiftIds: entry.shiftIds.filter((id) => !ids.includes(id)) }
        : entry,
    )
    .filter(({ shiftIds }) => shiftIds.length > 0)

interface Outcome {
  selection: readonly BookingSelectionEntry[]
  result: PrepareBookingsResult
}

/** Prepares the bookings of a selection for the screens in it. */
export function CreateBookingsProvider({
  selection: given,
  onSubmit,
  onRefresh,
  children,
}: CreateBookingsProviderProps) {
  const prepare = usePrepareBookings()
  const feedback = useFeedback()
  const [outcome, setOutcome] = useState<Outcome>()
  const [isSubmitted, setIsSubmitted] = useState(false)
  const [reduced, setReduced] = useState<{ from: Selection; selection: Selection }>()
  const selection = reduced?.from === given ? reduced.selection : given

  // later changes of the store don't start it again: they would undo what is being changed
  const start = useEffectEvent(async (chosen: typeof selection, isCurrent: () => boolean) => {
    try {
      const result = await prepare(chosen)
      // hundreds of bookings are drawn in turns
      if (isCurrent()) startTransition(() => setOutcome({ selection: chosen, result }))
    } catch (error) {
      if (!isCurrent()) return
      setOutcome({ selection: chosen, result: { state: 'Error', errors: [] } })
      void feedback?.showError(error)
    }
  })
  useEffect(() => {
    let isCurrent = true
    void start(selection, () => isCurrent)
    return () => {
      isCurrent = false
    }
  }, [selection])

  const result = outcome?.selection === selection ? outcome.result : undefined
  const context = useMemo(
    (): CreateBookingsContextValue => ({
      ...(result ?? { state: 'Loading' }),
      onSubmit,
      onRefresh,
      isSubmitted,
      setIsSubmitted,
      leaveOut: (lines) => {
        if (result?.state !== 'Success') return
        const bookings = withoutLines(result.bookings, lines)
        setOutcome({ selection, result: { state: 'Success', bookings } })
      },
      prepareWithout: (error) => {
        const rest = withoutShifts(selection, error)
        // who books in another way may need all shifts
        return onSubmit || !rest.length ? undefined : () => setReduced({ from: given, selection: rest })
      },
    }),
    [given, selection, result, onSubmit, onRefresh, isSubmitted],
  )
  return <CreateBookingsContext value={context}>{children}</CreateBookingsContext>
}
