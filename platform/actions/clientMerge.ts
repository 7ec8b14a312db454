/*
 * Merges one client into another by pointing the records that name the first to the second, and
 * then removing the first. References are found by field name in nearly all tables, so a table
 * with the usual names is covered without being listed. The order matters: the checks on clients
 * and locations come before any change, a merge of two locations comes before the move of the
 * client, and the removal comes last.
 */
import type { ClientMerge } from '@/domain/actions/clients'
import type { ClientContact } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { isEditableShift } from '@/domain/shifts/rules'
import { isSignupComplete } from '@/domain/store/userState'
import type { Database } from '../database'
import { findInvoiceMethodId } from '../invoicing'
import { invalidFields, refuse } from '../server/http/refusal'
import { modelClassOf, type TableName, tableNames } from '../tables'
import { type ActionContext, requireRecord } from './action'
import { moveShiftsAlong } from './shiftBatches'

/**
 * Both ids belong to the same table, the one given in table.
 */
interface Move {
  table: 'clients' | 'locations'
  from: RecordId
  to: RecordId
}

/** What the client that stays has its own of, and the history of the one that goes. */
const staysBehind: readonly TableName[] = ['clientInvoicePreferences', 'clientRateAgreements', 'modelChanges']

/** The fields that name another record, each with what it is to be. */
function redirectFields(record: object, { table, from, to }: Move): object {
  // The result holds changed fields only, and is empty for a record that doesn't name the old one.
  // A list such as client_ids [3, 5] with 3 going to 5 becomes [5], as the set removes the double.
  // For model and payable_by the type has to match too, because the same id can occur in another
  // table.
  const name = table === 'clients' ? 'client' : 'location'
  const fields: Record<string, unknown> = { ...record }
  const ids = fields[`${name}_ids`]
  return {
    ...(fields[`${name}_id`] === from && { [`${name}_id`]: to }),
    ...(Array.isArray(ids) &&
      ids.includes(from) && { [`${name}_ids`]: [...new Set(ids.map((id) => (id === from ? to : id)))] }),
    ...Object.fromEntries(
      ['model', 'payable_by']
        .filter((owner) => fields[`${owner}_type`] === modelClassOf(table) && fields[`${owner}_id`] === from)
        .map((owner) => [`${owner}_id`, to]),
    ),
  }
}

/** Makes everything that belongs to one record belong to another. */
function moveBelongings(database: Database, move: Move): void {
  // Locations carry a client_id themselves, so moving a client takes along its locations.
  // References in another form, such as the keys of location_roles, aren't found here and need
  // handling of their own.
  for (const table of tableNames.filter((name) => !staysBehind.includes(name))) {
    for (const record of database.all(table)) {
      const changes = redirectFields(record, move)
      if (Object.keys(changes).length) database.update(table, record.id, changes)
    }
  }
}

/** A contact may do at the new place what it could at the old one. */
function mergeLocations(database: Database, from: RecordId, to: RecordId, contacts: ClientContact[]): void {
  for (const { id, location_roles } of contacts) {
    // With 4 going to 9, { 4: ['Edit'] } becomes { 9: ['Edit'] }. A contact without roles at the
    // old location gets an empty list at the new one.
    const { [from]: roles = [], ...others } = location_roles
    database.update('clientContacts', id, { location_roles: { ...others, [to]: roles } })
  }
  // they are counted anew from the shifts
  for (const { id, location_id } of database.all('relationships')) {
    // This has to come before moveBelongings, which would otherwise carry these counts over to the
    // new location.
    if (location_id === from) database.remove('relationships', id)
  }
  moveBelongings(database, { table: 'locations', from, to })
  database.remove('locations', from)
}

/** Lets a client that has signed itself up go up in one that was there already, and accepts its contact. */
export function mergeClients(merge: ClientMerge, context: ActionContext) {
  const { database } = context
  const from = requireRecord(context, 'clients', merge.from_client_id)
  const to = requireRecord(context, 'clients', merge.to_client_id)
  // Without this check the removal at the end would delete the very client that should stay.
  if (from.id === to.id) throw invalidFields({ to_client_id: 'Kies een andere klant.' })
  // Contacts are collected now, because after the move their client_id no longer tells them apart
  // from those of the other client.
  const contacts = database.all('clientContacts').filter(({ client_id }) => client_id === from.id)
  const users = contacts.flatMap(({ user_id }) => database.find('users', user_id) ?? [])
  // Exactly one user whose signup isn't complete is required; no user or two users lead to the
  // same refusal.
  if (users.length !== 1 || users.some(isSignupComplete)) {
    throw refuse(409, 'Deze klant is intussen goedgekeurd en kan niet meer worden samengevoegd.')
  }
  // These too are picked before the move. Only shifts that can still be edited get a new invoice
  // method later on.
  const shifts = database.all('shifts').filter((one) => one.client_id === from.id && isEditableShift(one))
  if (merge.to_location_id) {
    // Without a from_location_id this place is only checked, and the old client's locations move
    // along as they are.
    const place = requireRecord(context, 'locations', merge.to_location_id)
    if (place.client_id !== to.id) throw invalidFields({ to_location_id: 'Kies een locatie van deze klant.' })
    const own = merge.from_location_id && requireRecord(context, 'locations', merge.from_location_id)
    if (own && own.client_id !== from.id) throw refuse(409, 'Deze locatie is van een andere klant.')
    // This has to precede the client's move, after which the old location would already belong to
    // the other client.
    if (own) {
      mergeLocations(database, own.id, place.id, contacts)
      moveShiftsAlong(context, place.id)
    }
  }
  moveBelongings(database, { table: 'clients', from: from.id, to: to.id })
  // moveBelongings skipped these tables, so their rows still name the old client and are deleted.
  // The rows of modelChanges stay.
  for (const table of ['clientInvoicePreferences', 'clientRateAgreements'] as const) {
    for (const { id, client_id } of database.all(table)) if (client_id === from.id) database.remove(table, id)
  }
  for (const { id } of shifts) {
    // The shift is read again by its id, so that the method is worked out from its new client and
    // location.
    const invoice_method_id = findInvoiceMethodId(database, requireRecord(context, 'shifts', id))
    database.update('shifts', id, { invoice_method_id })
  }
  for (const { id } of users) database.update('users', id, { signup_state: 'Complete' })
  database.remove('clients', from.id)
  return to
}
