/*
 * Watches the records that rates are calculated from and, when these change, prepares each line
 * again to compare its prices. pricingAtom gathers the records into one list, which is held steady
 * while its members are the same. A change starts the checks, whose outcome stays in state until
 * the next round. What comes back is the part of that outcome that is still on the cards.
 */
import { type Atom, atom } from 'jotai'
import { useMemo, useState } from 'react'
import { useSyncContext } from '@/core/store/context'
import { useStoreValue } from '@/core/store/storeValue'
import { useChange } from '@/core/util/useChange'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import { isSameRate } from '@/domain/rates/shift/shiftRateFields'
import { hasOwnRate } from '@/domain/rates/worker/agreedRate'
import type { Placement } from '@/domain/records/shifts'
import { type PreparedShiftLine, useBookingCards, useCreateBookings } from '../createBookings'
import { usePrepareBookings } from '../preparation/usePrepareBookings'
import type { LostLine } from './lostLines'

const pricingNames = [
  'workerRateAgreements',
  'clientRateAgreements',
  'salaryHouses',
  'marginFormulas',
] as const

/** Every booking changes placements, few of which say what is paid. */
const listOwnRates = ({ settings }: Placement) =>
  [settings.rate_agreement_for_worker, settings.rate_agreement_for_client].filter(hasOwnRate)

/**
 * Prices are compared by their place in this list, so both sides must come from here. The parts of
 * the worker's rate go first, then those of the client's.
 */
const listPrices = ({ calculated_worker_rate: paid, calculated_client_rate: billed }: PreparedShiftLine) => [
  ...[paid.baseRate, paid.vatRate, paid.additionalRates],
  ...[billed.baseRate, billed.additionalRates],
]

/** The shifts that have other rates by now than when they were prepared. */
export function useRepricedLines(): LostLine[] {
  const { isSubmitted } = useCreateBookings()
  const cards = useBookingCards()
  const prepare = usePrepareBookings()
  const resources = useSyncContext()?.resources
  const pricingAtom = useMemo(
    () =>
      atom((get) => {
        // What is read through `get` becomes a dependency of the atom, so a change in one of these
        // resources makes the list anew.
        const placements = resources?.placements?.state.all
        const shifts = resources?.shifts?.state.allById
        // a margin formula can go by how many workers a shift is for
        const groups = cards.flatMap((card) =>
          card.shifts.map(({ shift_id: id }) => shifts && get(shifts).get(id)?.number_of_workers),
        )
        const records = pricingNames.map((name) => {
          const allById: Atom<unknown> | undefined = resources?.[name]?.state.allById
          return allById && get(allById)
        })
        // One flat list, in which members can be compared one by one. A new placement without
        // rates of its own adds nothing to it, and so starts no check.
        return [...records, ...groups, ...(placements ? get(placements).flatMap(listOwnRates) : [])]
      }),
    [resources, cards],
  )
  const [repriced, setRepriced] = useState<readonly PreparedShiftLine[]>([])

  // Prepares the line by itself, with one worker and one shift. An error in calculating a rate
  // counts as another rate; a failure with nothing but errors of type PrepareBookingsError does
  // not, nor does an answer without a shift.
  async function isRepriced(line: PreparedShiftLine): Promise<boolean> {
    const latest = await prepare([{ workerId: line.worker.id, shiftIds: [line.shift_id] }])
    // what was taken is told already
    if (latest.state === 'Error') return latest.errors.some(({ type }) => type !== 'PrepareBookingsError')
    const [now] = latest.bookings.flatMap(({ shifts }) => shifts)
    const prices = listPrices(line)
    return now !== undefined && listPrices(now).some((price, place) => !isSameRate(price, prices[place]))
  }
  // After submitting, the earlier list is kept whatever changes, so that no checks start because
  // of the bookings themselves.
  const pricing = useSteadyValue(
    useStoreValue(pricingAtom),
    (one, other) => isSubmitted || hasSameMembers(one, other),
  )
  useChange(pricing, async () => {
    const lines = cards.flatMap(({ shifts }) => shifts)
    // Promise.all keeps the order of the lines, so an answer belongs to the line in the same
    // place: true, false, true keeps the first and the third.
    const answers = await Promise.all(lines.map(isRepriced))
    setRepriced(lines.filter((_, place) => answers[place]))
  })

  // Goes by the cards of now, as lines may have been left out since the last check.
  return useMemo(() => {
    const lines = cards.flatMap(({ shifts }) => shifts)
    return lines.flatMap((line) => (repriced.includes(line) ? { line, reason: 'RateHasChanged' } : []))
  }, [cards, repriced])
}
