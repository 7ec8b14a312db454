/*
 * Lets staff create, edit and delete locations, and delete clients with all that hangs on them.
 * Deleting first runs the checks that can refuse, then removes shifts, cleans up the placements
 * and pools that list a location or client among others, and removes the record itself last. The
 * exported helpers for shifts and open fees also take workers or placements, so they don't depend
 * on the actions here. Editing shares address handling with the client actions through
 * readLocation, and takes coming shifts along.
 */
import { without } from 'es-toolkit/array'
import { z } from 'zod'
import { PoolType } from '@/domain/enums/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { forbidden, invalidFields, refuse } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { modelClassOf } from '../tables'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { locationFields, readLocation } from './clients'
import { listInvoiceableFees } from './invoiceBatches'
import { moveShiftsAlong } from './shiftBatches'
import { deleteShift, isAdministrator } from './shiftDeletion'

const missingName = 'Vul een naam in.'

/**
 * Used for creating only. Editing takes the looser locationFields, as a location without a name
 * may be saved without one. A name of only spaces counts as missing.
 */
const namedLocation = locationFields.extend({
  name: locationFields.shape.name.refine((name) => name?.trim(), missingName),
})

export const deleteRequest = z.object({ id: z.number(), force_delete: z.boolean() })

/** Whoever has shifts goes only with them, and only when an administrator insists. */
export function deleteShiftsOf(
  field: 'client_id' | 'location_id' | 'placement_id' | 'worker_id',
  { id, force_delete }: z.infer<typeof deleteRequest>,
  context: ActionContext,
): void {
  const shifts = context.database.all('shifts').filter((shift: Shift) => shift[field] === id)
  // Without shifts there is nothing to insist on, so neither the role nor force_delete matters.
  // With shifts the role is checked first: someone who isn't an administrator is refused even with
  // force_delete on.
  if (!shifts.length) return
  if (!isAdministrator(context))
    throw forbidden('Alleen een beheerder kan dit verwijderen: er zijn diensten.')
  if (!force_delete) throw invalidFields({ force_delete: 'Zet dit aan: er zijn nog diensten.' })
  for (const shift of shifts) deleteShift(context, shift)
}

/** What someone still has to be charged, or gets back, would stay behind without anyone to send it to. */
export function requireNoOpenFees(
  { database }: ActionContext,
  table: 'clients' | 'workers',
  id: RecordId,
): void {
  // Type and id have to match together, since a client and a worker can have the same id.
  const open = listInvoiceableFees(database).filter(
    ({ payable_by_type, payable_by_id }) => payable_by_type === modelClassOf(table) && payable_by_id === id,
  )
  if (!open.length) return
  // The verb changes along with the noun: 1 gives "staat nog 1 kostenpost", 3 gives "staan nog 3
  // kostenposten".
  const count = open.length === 1 ? 'staat nog 1 kostenpost' : `staan nog ${open.length} kostenposten`
  throw refuse(409, `Er ${count} open. Factureer of verwijder die eerst.`)
}

/** Favourites and blacklists go with the client or location that they are of; other pools stay for who is left. */
function removeFromPools(
  { database }: ActionContext,
  field: 'client_ids' | 'location_ids',
  id: RecordId,
): void {
  for (const pool of database.all('pools')) {
    if (!pool[field]?.includes(id)) continue
    const others = without(pool[field], id)
    // A pool for locations 1 and 5 keeps 1 when 5 goes. If nothing would be left, a pool type that
    // requires a single location or client is removed with its members. Any other type keeps the
    // old id in its list, because an empty list would make the pool count for all locations.
    if (others.length) database.update('pools', pool.id, { [field]: others })
    else if (PoolType.enum[pool.pool_type].requiresSingleLocationOrClient) {
      for (const member of database.all('poolMembers')) {
        if (member.pool_id === pool.id) database.remove('poolMembers', member.id)
      }
      database.remove('pools', pool.id)
    }
  }
}

/** Nobody can work any more at the only location of a placement. */
function removeFromPlacements({ database }: ActionContext, locationId: RecordId): void {
  for (const { id, location_ids } of database.all('placements')) {
    if (!location_ids?.includes(locationId)) continue
    const others = without(location_ids, locationId)
    // Unlike a pool, a placement never stays behind with just the old id: at locations 1 and 5 it
    // keeps 1, at 5 alone it is removed. Placements without a list were skipped above.
    if (others.length) database.update('placements', id, { location_ids: others })
    else database.remove('placements', id)
  }
}

/**
 * Tables whose rows carry a client_id and can be removed as they are. Shifts aren't among them
 * because they go through deleteShift, and pools aren't because they hold lists of ids.
 */
const partsOfClient = [
  'clientContacts',
  'clientInvoicePreferences',
  'clientRateAgreements',
  'jobs',
  'locations',
  'placements',
  'relationships',
] as const

export const locationActions: ActionTable = {
  create_location: defineAction(
    ['Staff'],
    namedLocation.extend({ client_id: z.number().optional() }),
    ({ client_id, ...fields }, context) => {
      // The schema leaves client_id optional so that a missing one gets this message at its own
      // field.
      if (!client_id) throw invalidFields({ client_id: 'Kies een klant.' })
      const client = requireRecord(context, 'clients', client_id)
      const location = context.database.insert('locations', {
        ...readLocation(fields, context),
        client_id: client.id,
        created_by_user_id: context.user.id,
      })
      return answerRecord(sourceOf(context), 'locations', location)
    },
  ),
  edit_location: defineAction(
    ['Staff'],
    locationFields.extend({ location_id: z.number(), contract_signer_contact_id: z.number().nullish() }),
    ({ location_id, contract_signer_contact_id = null, ...fields }, context) => {
      const { database } = context
      const { id, client_id, address_id, name } = requireRecord(context, 'locations', location_id)
      // a client's first location may go by the client's name
      if (name && !fields.name?.trim()) throw invalidFields({ name: missingName })
      // The signer is optional, and leaving it out clears the one that was set. An id that isn't
      // found has no client_id to match, so it is refused in the same way as a contact of another
      // client.
      const signer = database.find('clientContacts', contract_signer_contact_id)
      if (contract_signer_contact_id && signer?.client_id !== client_id) {
        throw invalidFields({ contract_signer_contact_id: 'Kies een contactpersoon van deze klant.' })
      }
      // The last argument tells readLocation whether a client's office or another location also
      // uses the current address. If so, a move has to give this location an address of its own
      // instead of changing the shared one.
      const location = database.update('locations', id, {
        ...readLocation(fields, context, address_id, isSharedAddress(context, id, address_id)),
        contract_signer_contact_id,
      })
      // Gets only the id, so the location has to be stored with its new address first.
      moveShiftsAlong(context, id)
      return answerRecord(sourceOf(context), 'locations', location)
    },
  ),
  delete_location: defineAction(['Staff'], deleteRequest, (request, context) => {
    const { database } = context
    const { id } = requireRecord(context, 'locations', request.id)
    // Can refuse, so it comes before the first removal.
    deleteShiftsOf('location_id', request, context)
    for (const table of ['jobs', 'relationships'] as const) {
      for (const one of database.all(table)) if (one.location_id === id) database.remove(table, one.id)
    }
    removeFromPlacements(context, id)
    removeFromPools(context, 'location_ids', id)
    database.remove('locations', id)
  }),
  delete_client: defineAction(['Staff'], deleteRequest, (request, context) => {
    const { agency, database } = context
    const { id } = requireRecord(context, 'clients', request.id)
    // Open fees are checked before deleteShiftsOf, which starts deleting once its own checks pass.
    // A refusal by either leaves the client whole.
    requireNoOpenFees(context, 'clients', id)
    deleteShiftsOf('client_id', request, context)
    // who worked for the client can't sign in any more
    for (const { client_id, user_id } of database.all('clientContacts')) {
      if (client_id !== id) continue
      // Both the user record and the account go. The contacts themselves are still needed here for
      // their user_id, and are removed with the other parts below.
      database.remove('users', user_id)
      agency.accounts.delete(user_id)
    }
    removeFromPools(context, 'client_ids', id)
    // Has to run while the client's locations still exist, as the next loop removes them and their
    // ids would then be lost to the pools.
    for (const location of database.all('locations')) {
      if (location.client_id === id) removeFromPools(context, 'location_ids', location.id)
    }
    for (const table of partsOfClient) {
      for (const one of database.all(table)) if (one.client_id === id) database.remove(table, one.id)
    }
    database.remove('clients', id)
  }),
}

/** A client's office may be at the address of a location, and stays there when that moves. */
const isSharedAddress = ({ database }: ActionContext, locationId: RecordId, addressId?: RecordId | null) =>
  database.all('clients').some((client) => client.office_address_id === addressId) ||
  database.all('locations').some((other) => other.id !== locationId && other.address_id === addressId)
