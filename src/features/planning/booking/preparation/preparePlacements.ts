/*
 * Divides the shifts of one booking among placements, each with the ids of the shifts it covers.
 * Shifts are taken by date. Each one joins a placement already chosen for this booking, or else
 * adds the worker's existing placement or a new automatic one to the list. A shift without an
 * existing placement needs a fitting type that allows automatic placement, or a coded error ends
 * the whole call.
 */
import { sortBy } from 'es-toolkit'
import { CodedError } from '@/core/errors/coded'
import type { BookedPlacement } from '@/domain/actions/bookings'
import { findPlacement, listPlacementTypes, type PlacedWork } from '@/domain/planning/placements'
import type { PlacementResources } from '@/domain/rates/types'
import type { Placement, PlacementType } from '@/domain/records/shifts'

type NewPlacement = Extract<BookedPlacement, { key: string }>

const hasSameTerms = (
  placement: Pick<Placement, 'worker_id' | 'client_id' | 'role_id' | 'payout_method_id'>,
  { shift, worker, payout_method_id }: PlacedWork,
): boolean =>
  placement.worker_id === worker.id &&
  placement.client_id === shift.client_id &&
  placement.role_id === shift.role_id &&
  placement.payout_method_id === payout_method_id

/** The type of a new placement; those whose placements are all made by hand don't count. */
function chooseType(fittingTypes: readonly PlacementType[], { shift, worker }: PlacedWork): PlacementType {
  const type = fittingTypes.find(({ allow_automatic_placement }) => allow_automatic_placement)
  if (type) return type
  // NoPlacementYet means that types do fit but none may be used automatically;
  // NoPlacementTypeFound means that none fits at all.
  const code = fittingTypes.length ? 'NoPlacementYet' : 'NoPlacementTypeFound'
  throw new CodedError(code, { shift_id: shift.id, worker_id: worker.id })
}

/**
 * Starts without shifts, because the loop in preparePlacements adds the id of every shift,
 * including the one that this is made from.
 */
const startPlacement = (type: PlacementType, line: PlacedWork): NewPlacement => ({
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
  shifts: readonly PlacedWork[]
}): BookedPlacement[] {
  const chosen: BookedPlacement[] = []

  function choose(line: PlacedWork): BookedPlacement {
    const fittingTypes = listPlacementTypes(placementTypes, line)
    const existing = findPlacement(placements, fittingTypes, line)
    // An existing placement is recognised by its id. A new one is shared only by shifts that have
    // no existing placement and agree on its terms and labor relation.
    const known = chosen.find((placement) =>
      'id' in placement
        ? placement.id === existing?.id
        : !existing &&
          hasSameTerms(placement, line) &&
          placementTypes.find(({ id }) => id === placement.placement_type_id)?.labor_relation ===
            line.labor_relation,
    )
    // a shift that no type fits can't be booked along with others either
    const started = existing
      ? { id: existing.id, shift_ids: [] }
      : startPlacement(chooseType(fittingTypes, line), line)
    // Comes after chooseType has had its chance to throw; what was started is then simply dropped.
    if (known) return known
    chosen.push(started)
    return started
  }

  // The order sets valid_from: for shifts on the 12th and the 10th with the same terms, the 10th
  // comes first and starts the placement, and the 12th joins it. The push changes the object that
  // is already in chosen.
  for (const line of sortBy(shifts, [({ shift }) => shift.date])) choose(line).shift_ids.push(line.shift.id)
  return chosen
}
