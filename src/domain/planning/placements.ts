import { listMatchingRules, withRelation } from '@/domain/rates/rules/priority'
import type { PlacementResources, WorkerRateResources } from '@/domain/rates/types'
import { hasOwnRate } from '@/domain/rates/worker/agreedRate'
import { withParties } from '@/domain/rates/worker/agreements'
import { findPayoutMethod } from '@/domain/rates/worker/workerRate'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { Worker } from '@/domain/records/people'
import type { Placement, PlacementType, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

/** A shift with who is to work it, and how they are paid for it. */
interface Work {
  shift: Shift
  worker: Worker
  payout_method_id?: RecordId | null
}

export interface PlacedWork extends Work {
  labor_relation: LaborRelation
}

/** Servers may send the days of a placement with a time. */
const dayOf = (date: string | null | undefined) => date?.slice(0, 10)

/** Placements that were made by hand have no payout method, which fits any, as no location does. */
const holdsFor = (placement: Placement, { shift, worker, payout_method_id }: Work): boolean =>
  placement.worker_id === worker.id &&
  placement.client_id === shift.client_id &&
  placement.role_id === shift.role_id &&
  (!placement.payout_method_id || placement.payout_method_id === payout_method_id) &&
  (!placement.location_ids?.length || placement.location_ids.includes(shift.location_id)) &&
  (dayOf(placement.valid_from) || shift.date) <= shift.date &&
  (dayOf(placement.valid_through) || shift.date) >= shift.date

/** The types of placement that the work can have, by priority. */
export const listPlacementTypes = (
  types: readonly PlacementType[],
  { shift, worker, labor_relation }: PlacedWork,
): PlacementType[] => {
  const candidates = types.filter((type) => type.labor_relation === labor_relation)
  return listMatchingRules(
    candidates,
    withRelation(withParties(shift, { worker }), labor_relation, candidates),
  )
}

const hasOwnRates = ({ settings }: Placement): boolean =>
  hasOwnRate(settings.rate_agreement_for_worker) || hasOwnRate(settings.rate_agreement_for_client)

/**
 * The placement that the worker already has for the work, one with agreed rates before others. Of the types
 * that make placements when booking, only the first one's are gone on with.
 */
export function findPlacement(
  placements: readonly Placement[],
  fittingTypes: readonly PlacementType[],
  work: Work,
): Placement | undefined {
  const laterTypes = fittingTypes.filter((type) => type.allow_automatic_placement).slice(1)
  const has = (types: readonly PlacementType[], { placement_type_id }: Placement) =>
    types.some(({ id }) => id === placement_type_id)
  const fitting = placements.filter(
    (placement) =>
      holdsFor(placement, work) &&
      has(fittingTypes, placement) &&
      (placement.mode === 'Manual' || !has(laterTypes, placement)),
  )
  return fitting.find(hasOwnRates) ?? fitting[0]
}

/** The placement that a booking will go on, whose own rates then count. */
export function findPlacementToBook({
  shift,
  worker,
  resources,
}: {
  shift: Shift
  worker: Worker
  resources: PlacementResources & WorkerRateResources
}): Placement | undefined {
  const { placements, placementTypes } = resources
  // most workers have none with the client, and finding out how they are paid takes time
  if (!placements.some((each) => each.worker_id === worker.id && each.client_id === shift.client_id)) {
    return undefined
  }
  const payoutMethod = findPayoutMethod({ shift: withParties(shift, { worker }), worker, resources })
  if (!payoutMethod) return undefined
  const { id: payout_method_id, labor_relation } = payoutMethod
  const work = { shift, worker, payout_method_id, labor_relation }
  return findPlacement(placements, listPlacementTypes(placementTypes, work), work)
}
