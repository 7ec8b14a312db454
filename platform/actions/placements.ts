/*
 * Lets staff create and edit placements by hand, and delete placements. Creating and editing share
 * the schema `terms` and the checks of checkTerms; creating also settles the worker, client, role
 * and type, which an edit leaves alone. In both, the checks come before the write and stop at the
 * first failure, so a refusal names one field and leaves the placement as it was.
 */
import { z } from 'zod'
import { findFittingTypes } from '@/blocks/placements/newPlacement'
import { isObject } from '@/core/util/isObject'
import type { PlacementSettings } from '@/domain/records/shifts'
import { endsAfterStart } from '@/domain/validity'
import { invalidFields, refuse } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, fromAnyBody, requireRecord } from './action'
import { deleteRequest, deleteShiftsOf } from './locations'
import { apiDate } from './shiftDays'

const text = z.string().nullish()
const ids = z.array(z.number())

/**
 * Missing or null contacts become an empty list, so checkTerms can go through them without a test
 * for null. An edit that leaves them out therefore clears them.
 */
const terms = z.object({
  location_ids: ids.nullish(),
  valid_from: apiDate,
  valid_through: apiDate.nullish(),
  description: text,
  notes_for_worker: text,
  notes_for_client: text,
  client_contact_user_ids: ids.nullish().transform((userIds) => userIds ?? []),
  client_contact_user_id: z.number().nullish(),
  settings: z.custom<PlacementSettings>(isObject),
})

// the form may lack fields that this asks for
const newPlacement = fromAnyBody(
  terms.extend({
    worker_id: z.number(),
    client_id: z.number(),
    role_id: z.number(),
    placement_type_id: z.number(),
  }),
)

/** A placement is at locations of its own client, which also has its contacts. */
function checkTerms(
  { database }: ActionContext,
  clientId: number,
  { location_ids, client_contact_user_ids, ...period }: z.infer<typeof terms>,
): void {
  if (!endsAfterStart(period)) throw invalidFields({ valid_through: 'Dit is vóór de eerste dag.' })
  // An unknown location has no client to compare and is refused too. Having no locations passes:
  // the placement is then not tied to particular ones.
  if (location_ids?.some((id) => database.find('locations', id)?.client_id !== clientId)) {
    throw invalidFields({ location_ids: 'Deze locatie is van een andere klant.' })
  }
  const contacts = database.all('clientContacts').filter(({ client_id }) => client_id === clientId)
  if (client_contact_user_ids.some((userId) => !contacts.some(({ user_id }) => user_id === userId))) {
    throw invalidFields({ client_contact_user_ids: 'Kies contactpersonen van deze klant.' })
  }
}

export const placementActions: ActionTable = {
  create_manual_placement: defineAction(['Staff'], newPlacement, (placement, context) => {
    const { database, user } = context
    const { id: clientId } = requireRecord(context, 'clients', placement.client_id)
    const worker = requireRecord(context, 'workers', placement.worker_id)
    checkTerms(context, clientId, placement)
    if (!worker.role_ids.includes(placement.role_id)) {
      throw invalidFields({ role_id: 'Deze rol heeft de kandidaat niet.' })
    }
    const type = requireRecord(context, 'placementTypes', placement.placement_type_id)
    const clients = [
      {
        id: clientId,
        locations: database.all('locations').filter(({ client_id }) => client_id === clientId),
      },
    ]
    // Two conditions: the type must allow placement by hand, and it must fit these fields at this
    // client. Undefined from findFittingTypes counts as no fit.
    if (!type.allow_manual_placement || !findFittingTypes([type], placement, { clients })?.length) {
      throw invalidFields({ placement_type_id: 'Dit type past niet bij deze plaatsing.' })
    }
    // The mode and the maker come after the spread, so values from the request can't replace them.
    const added = database.insert('placements', {
      ...placement,
      mode: 'Manual',
      created_by_user_id: user.id,
    })
    return answerRecord(sourceOf(context), 'placements', added)
  }),
  edit_manual_placement: defineAction(
    ['Staff'],
    terms.extend({ placement_id: z.number() }),
    ({ placement_id, ...changes }, context) => {
      // The client comes from the stored placement, as `terms` has none; the locations and
      // contacts are checked against that one.
      const { id, mode, client_id } = requireRecord(context, 'placements', placement_id)
      if (mode !== 'Manual') throw refuse(422, 'Deze plaatsing volgt de boekingen.')
      checkTerms(context, client_id, changes)
      context.database.update('placements', id, changes)
    },
  ),
  delete_placement: defineAction(['Staff'], deleteRequest, (request, context) => {
    const { id } = requireRecord(context, 'placements', request.id)
    // The shifts go first: if they may not be deleted, the refusal comes while the placement is
    // still there.
    deleteShiftsOf('placement_id', request, context)
    context.database.remove('placements', id)
  }),
}
