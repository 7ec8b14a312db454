/*
 * Assigns the shifts of a booking to placements, working through them by date. For each shift it
 * first settles on one automatic placement type, and then looks for a placement of exactly that
 * type that the worker already has. Without one it starts a new placement, which later shifts with
 * the same terms and labor relation can join. The list that is returned holds each chosen
 * placement once, with the ids of its shifts.
 */
import { sortBy } from 'es-toolkit'
import { CodedError } from '@/core/errors/coded'
import type { BookedPlacement } from '@/domain/actions/bookings'
import { withParties } from '@/domain/rates/agreements'
import { findFirstMatchingRule } from '@/domain/rates/priority'
import type { ResourceLists } from '@/domain/rates/types'
import type { Placement, PlacementType } from '@/domain/records/shifts'
import type { PreparedShiftLine } from './createBookings'

export type PlacementResources = ResourceLists<'placements' | 'placementTypes'>

type PlacedLine = Pick<PreparedShiftLine, 'shift' | 'worker' | 'payout_method_id' | 'labor_relation'>

type NewPlacement = Extract<BookedPlacement, { key: string }>

const hasSameTerms = (
  placement: Pick<Placement, 'worker_id' | 'client_id' | 'role_id' | 'payout_method_id'>,
  { shift, worker, payout_method_id }: PlacedLine,
): boolean =>
  placement.worker_id === worker.id &&
  placement.client_id === shift.client_id &&
  placement.role_id === shift.role_id &&
  placement.payout_method_id === payout_method_id

/**
 * Narrows the types by labor relation and automatic use before the rules are matched, so a type
 * that fails either test can't win the match. Without a match the error ends the whole booking,
 * not just this shift.
 */
function findType(types: readonly PlacementType[], { shift, worker, labor_relation }: PlacedLine) {
  const automatic = types.filter(
    (type) => type.labor_relation === labor_relation && type.allow_automatic_placement,
  )
  const type = findFirstMatchingRule(automatic, withParties(shift, { worker }))
  if (!type) throw new CodedError('NoPlacementTypeFound', { shift_id: shift.id, worker_id: worker.id })
  return type
}

/** Servers may send the days of a placement with a time. */
const dayOf = (date: string | null | undefined) => date?.slice(0, 10)

/** A placement that the worker already has, and that holds for the shift. */
function findExisting(placements: readonly Placement[], type: PlacementType, line: PlacedLine) {
  const { date, location_id } = line.shift
  // A missing location_ids puts no limit on the location, while an empty list matches none. A
  // missing start or end is replaced by the shift's own date, so that side is open, and both end
  // days count as valid. The dates are compared as text, which is why the time is cut off: a start
  // of "…-10T00:00" would sort after "…-10" and shut out a shift on that very day.
  return placements.find(
    (placement) =>
      placement.placement_type_id === type.id &&
      hasSameTerms(placement, line) &&
      (placement.location_ids?.includes(location_id) ?? true) &&
      (dayOf(placement.valid_from) || date) <= date &&
      (dayOf(placement.valid_through) || date) >= date,
  )
}

const startPlacement = (type: PlacementType, line: PlacedLine): NewPlacement => ({
  placement_type_id: type.id,
  mode: 'Automatic',
  valid_from: line.shift.date,
  client_id: line.shift.client_id,
  worker_id: line.worker.id,
  role_id: line.shift.role_id,
  payout_method_id: line.payout_method_id,
  settings: {},
  key: `for-shift${line.shift.id}`,
  shift_ids: [],
})

/** Finds or starts a placement for each shift of a booking. The first shift of a new one is its earliest. */
export function preparePlacements({
  resources: { placements, placementTypes },
  shifts,
}: {
  resources: PlacementResources
  shifts: readonly PlacedLine[]
}): BookedPlacement[] {
  const chosen: BookedPlacement[] = []

  function choose(line: PlacedLine): BookedPlacement {
    const type = findType(placementTypes, line)
    const existing = findExisting(placements, type, line)
    // Existing placements match by id alone. New ones match by terms and labor relation, so two
    // shifts can share one even if findType gave them different types; the type of the earlier
    // shift then stays.
    const known = chosen.find((placement) =>
      'id' in placement
        ? placement.id === existing?.id
        : !existing &&
          hasSameTerms(placement, line) &&
          placementTypes.find(({ id }) => id === placement.placement_type_id)?.labor_relation ===
            line.labor_relation,
    )
    // findType has already run for this shift, so one without a type throws even if it could have
    // joined a placement here.
    if (known) return known
    const started = existing ? { id: existing.id, shift_ids: [] } : startPlacement(type, line)
    chosen.push(started)
    return started
  }

  // Sorting by date makes the shift that starts a new placement its earliest, which valid_from and
  // the key are taken from. The id is pushed into the object held in chosen, so shift_ids end up
  // in date order.
  for (const line of sortBy(shifts, [({ shift }) => shift.date])) choose(line).shift_ids.push(line.shift.id)
  return chosen
}
