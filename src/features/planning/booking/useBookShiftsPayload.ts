import type { Atom, Getter } from 'jotai'
import { uniqueId } from '@/core/util/uniqueId'
import { useLocalSelector } from '@/core/util/useLocalAtom'
import type { BookShiftsRequest } from '@/domain/actions/bookings'
import { type BookingCard, type PreparedShiftLine, useBookingCards } from './createBookings'

/** What is left out would stay on the shift as it was. */
const toShiftLine = (line: PreparedShiftLine, get: Getter): BookShiftsRequest['shifts'][number] => ({
  shift_id: line.shift_id,
  worker_id: line.worker.id,
  worker_rate: get(line.atoms.worker_rate),
  worker_additional_rates: get(line.atoms.worker_additional_rates) ?? null,
  worker_vat_rate: get(line.atoms.worker_vat_rate),
  client_rate: get(line.atoms.client_rate),
  client_rate_includes_vat: line.vat_is_included_in_client_rate,
  client_additional_rates: get(line.atoms.client_additional_rates) ?? null,
  margin_formula_id: line.margin_formula_id,
  payout_method_id: line.payout_method_id,
  salary_house_id: line.salary_house_id,
  worker_rate_agreement_id: line.worker_rate_agreement_id,
  client_rate_agreement_id: line.client_rate_agreement_id,
  client_salary_house_id: line.client_salary_house_id,
})

const toBookingLine = (
  { location, worker, placements, atoms }: BookingCard,
  get: Getter,
): BookShiftsRequest['bookings'][number] => ({
  location_id: location.id,
  worker_id: worker.id,
  placements,
  notes_for_client: get(atoms.notes_for_client),
  notes_for_worker: get(atoms.notes_for_worker),
  client_contact_user_ids: get(atoms.client_contact_user_ids),
})

/**
 * What is booked, with all that was changed on the screen. An atom: who follows its value makes it anew at every
 * key press in hundreds of inputs.
 */
export function useBookShiftsPayload(): Atom<BookShiftsRequest> {
  const cards = useBookingCards()
  return useLocalSelector(
    {
      key: `book-shifts-data-selector-${uniqueId()}`,
      get: (get) => ({
        shifts: cards.flatMap(({ shifts }) => shifts.map((line) => toShiftLine(line, get))),
        bookings: cards.map((card) => toBookingLine(card, get)),
      }),
    },
    [cards],
  )
}
