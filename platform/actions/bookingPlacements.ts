/*
 * Finds or creates the placement under which a worker does a booked shift. createPlacementChooser
 * gives a function that is called per engagement: a request that names the shift decides, and
 * otherwise choosePlacement continues a fitting placement or starts one. The function remembers
 * what it added per request, so the shifts of one request end up in the same placement.
 */
import { z } from 'zod'
import { isObject } from '@/core/util/isObject'
import { findPlacement, listPlacementTypes } from '@/domain/planning/placements'
import type { Placement, PlacementSettings, PlacementType } from '@/domain/records/shifts'
import { joinBookedShift } from '../pricing'
import { notFound, refuse } from '../server/http/refusal'
import { type ActionContext, requireRecord } from './action'
import { describeEngagement, type Engagement } from './bookingRules'

/** A placement that exists, or what a new one is to be. */
export const placementRequest = z.union([
  z.object({ shift_ids: z.array(z.number()), id: z.number() }),
  z.object({
    shift_ids: z.array(z.number()),
    placement_type_id: z.number(),
    valid_from: z.iso.date(),
    settings: z.custom<PlacementSettings>(isObject),
  }),
])

type PlacementRequest = z.infer<typeof placementRequest>

type Terms = Pick<Placement, 'placement_type_id' | 'valid_from' | 'settings'>

/**
 * The client, the role and the worker come from the engagement, not from the request. Terms holds
 * just the type, the first day and the settings, so spreading it last can't overwrite them.
 */
const addPlacement = (
  { database, user }: ActionContext,
  { shift, worker, rates }: Engagement,
  terms: Terms,
) =>
  database.insert('placements', {
    mode: 'Automatic',
    client_id: shift.client_id,
    worker_id: worker.id,
    role_id: shift.role_id,
    payout_method_id: rates.payout_method_id,
    client_contact_user_ids: [],
    created_by_user_id: user.id,
    ...terms,
  })

const isFor = (placement: Placement, { shift, worker }: Engagement): boolean =>
  placement.worker_id === worker.id && placement.client_id === shift.client_id

/**
 * Without a known payout method there is no labour relation to match on, and the list is empty.
 * The worker isn't on the stored shift yet, so the shift is joined as if the worker had been
 * booked already.
 */
function listFittingTypes(
  { database }: ActionContext,
  { shift, worker, rates }: Engagement,
): PlacementType[] {
  const labor_relation = database.find('payoutMethods', rates.payout_method_id)?.labor_relation
  if (!labor_relation) return []
  const joined = joinBookedShift(database, { ...shift, worker_id: worker.id })
  const work = { shift: joined, worker: joined.worker ?? worker, labor_relation }
  return listPlacementTypes(database.all('placementTypes'), work)
}

/** Clients make no placements: where none comes by itself, the agency has to. */
function refuseWithoutType(context: ActionContext, engagement: Engagement): never {
  // The return type never lets this stand after ?? in choosePlacement, where the type then counts
  // as found.
  const { name, day } = describeEngagement(context, engagement)
  throw refuse(
    422,
    context.user.type === 'Client'
      ? `${name} heeft voor ${day} nog geen plaatsing. Neem contact op met het bureau.`
      : 'Er is geen soort plaatsing die bij een van de diensten past.',
  )
}

/** Goes on with the placement that the worker has in this role, or starts one. */
function choosePlacement(context: ActionContext, engagement: Engagement): Placement {
  const { shift, worker, rates } = engagement
  const types = listFittingTypes(context, engagement)
  const { payout_method_id } = rates
  // A placement that fits goes before a new one, which also keeps its settings in force: a fixed
  // rate agreed there holds for the next shift.
  const known = findPlacement(context.database.all('placements'), types, { shift, worker, payout_method_id })
  if (known) return known
  const type =
    types.find(({ allow_automatic_placement }) => allow_automatic_placement) ??
    refuseWithoutType(context, engagement)
  // the type's settings are for placements that are made by hand
  const terms = { placement_type_id: type.id, valid_from: shift.date, settings: {} }
  return addPlacement(context, engagement, terms)
}

/** Gives each shift of a booking its placement: as staff chose it, or else by the rules. */
export function createPlacementChooser(context: ActionContext, requests: readonly PlacementRequest[]) {
  // The keys are the request objects themselves, so two requests with equal contents still get a
  // placement each. The memory lasts as long as this chooser; a second chooser for the same
  // requests would add the placements again.
  const added = new Map<PlacementRequest, Placement>()
  return (engagement: Engagement): Placement => {
    // If several requests name a shift, the first one decides.
    const request = requests.find(({ shift_ids }) => shift_ids.includes(engagement.shift.id))
    if (!request) return choosePlacement(context, engagement)
    // The id tells the two forms of a request apart: with it, an existing placement is meant.
    if ('id' in request) {
      const placement = requireRecord(context, 'placements', request.id)
      // A placement of another worker or client is answered as if it didn't exist.
      if (!isFor(placement, engagement)) throw notFound()
      return placement
    }
    const { placement_type_id, valid_from, settings } = request
    requireRecord(context, 'placementTypes', placement_type_id)
    // For shift_ids [4, 5], shift 4 adds the placement and shift 5 gets the same one from the map.
    const placement =
      added.get(request) ?? addPlacement(context, engagement, { placement_type_id, valid_from, settings })
    added.set(request, placement)
    return placement
  }
}
