/*
 * Takes lines out of prepared cards and brings their placements in step, without pricing anything
 * again. Placements and cards that are left without shifts disappear.
 */
import type { BookedPlacement } from '@/domain/actions/bookings'
import type { BookingCard, PreparedShiftLine } from '../createBookings'

/** A new placement begins with the first shift that is left. */
function keepShifts(placement: BookedPlacement, shifts: readonly PreparedShiftLine[]): BookedPlacement {
  const kept = shifts.filter(({ shift_id }) => placement.shift_ids.includes(shift_id))
  // Filters the placement's own list, so the ids keep their order.
  const shift_ids = placement.shift_ids.filter((id) => kept.some(({ shift_id }) => shift_id === id))
  if ('id' in placement) return { ...placement, shift_ids }
  // If the shift of the 10th goes and those of the 12th and 15th stay, the placement starts on the
  // 12th. With no shift left the old date stands in, and leaveOut drops the placement.
  const [valid_from = placement.valid_from] = kept.map(({ shift }) => shift.date).sort()
  return { ...placement, shift_ids, valid_from }
}

function leaveOut(card: BookingCard, lines: readonly PreparedShiftLine[]): BookingCard {
  // Lines are compared by identity, so they must be the very objects of the card, not copies with
  // the same shift_id.
  const shifts = card.shifts.filter((line) => !lines.includes(line))
  if (shifts.length === card.shifts.length) return card
  const placements = card.placements
    .map((placement) => keepShifts(placement, shifts))
    .filter(({ shift_ids }) => shift_ids.length > 0)
  // The atoms of the card and of the remaining lines are the same objects as before, which is what
  // preserves their edits.
  return { ...card, shifts, placements }
}

/** The bookings without some shifts; what was changed in the others stays. */
export const withoutLines = (cards: readonly BookingCard[], lines: readonly PreparedShiftLine[]) =>
  cards.map((card) => leaveOut(card, lines)).filter(({ shifts }) => shifts.length > 0)
