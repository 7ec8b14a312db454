/*
 * Lets staff create and edit the contacts of a client and set their roles for each location. A
 * contact is spread over three places: a user with the personal details, a contact record with the
 * client and the roles, and an account that holds the password. Creating and editing share the
 * same reading of the contact's fields, which refuses locations of another client. Setting the
 * roles of a single location makes that check itself and leaves the other locations as they were.
 */
import { z } from 'zod'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import { pickCustomFields } from '@/blocks/shifts/cells/recordHelpers'
import type { User } from '@/core/auth/user'
import { clientContactLocationRoleKeys } from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'
import { invalidFields } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, fromAnyBody, requireRecord } from './action'
import { checkedBy, readPerson } from './workerProfile'

/**
 * A set drops duplicates, so a list with the same role twice has size 1 against length 2 and is
 * refused. An empty list passes.
 */
const roleList = z
  .array(z.enum(clientContactLocationRoleKeys))
  .refine((roles) => new Set(roles).size === roles.length, 'Elke rol kan maar één keer.')

/**
 * The object is loose so that custom fields survive parsing until readContact picks them out.
 * Because of the defaults, leaving out location_roles or flags means the same as sending them
 * empty.
 */
const contactFields = z.looseObject({
  location_roles: z.record(z.string(), roleList).default({}),
  flags: z.object({ hide_rates: z.boolean().optional(), hide_contracts: z.boolean().optional() }).default({}),
})

/** What is saved of a contact's fields; one of a location that is gone may have stayed behind. */
function readContact(
  { location_roles, flags, ...others }: z.infer<typeof contactFields>,
  clientId: RecordId,
  { database }: ActionContext,
) {
  // For a contact of client 1, a location of client 2 gives 2 !== 1 and counts as elsewhere. A
  // location that isn't found falls back to the contact's own client and so passes.
  const isElsewhere = (id: string) =>
    (database.find('locations', Number(id))?.client_id ?? clientId) !== clientId
  // One location of another client is enough to refuse the whole request.
  if (Object.keys(location_roles).some(isElsewhere)) {
    throw invalidFields({ 'contact.location_roles': 'Kies locaties van deze klant.' })
  }
  return { ...pickCustomFields(others), location_roles, flags }
}

/**
 * A new contact has to come with a password; for an edit it may stay empty.
 */
const person = (requirePassword: boolean) =>
  checkedBy<User & { password?: string | null }>(personalDetailsSchema({ requirePassword }))

// the forms may lack fields that these ask for
const newContact = fromAnyBody(
  z.object({ user: person(true), contact: contactFields.extend({ client_id: z.number() }) }),
)
const editedContact = fromAnyBody(
  z.object({ user: person(false), contact: contactFields.extend({ id: z.number() }) }),
)

export const clientContactActions: ActionTable = {
  create_client_contact: defineAction(
    ['Staff'],
    newContact,
    ({ user: sent, contact: { client_id, ...fields } }, context) => {
      const { agency, database } = context
      const client = requireRecord(context, 'clients', client_id)
      // The client and the locations are checked before the first insert, so a refusal here leaves
      // no user without a contact.
      const contact = readContact(fields, client.id, context)
      const user = database.insert('users', {
        ...readPerson(context, sent),
        type: 'Client',
        signup_state: 'Complete',
      })
      // The user has to be inserted first, since the contact refers to its id.
      database.insert('clientContacts', { ...contact, client_id: client.id, user_id: user.id })
      agency.accounts.set(user.id, { password: sent.password ?? '' })
    },
  ),
  edit_client_contact: defineAction(
    ['Staff'],
    editedContact,
    ({ user: sent, contact: { id, ...fields } }, context) => {
      const { agency, database } = context
      // The client to check the locations against comes from the stored contact, not from the
      // request.
      const { client_id, user_id } = requireRecord(context, 'clientContacts', id)
      // Roles and flags are replaced as a whole, so an edit without them empties them.
      database.update('clientContacts', id, readContact(fields, client_id, context))
      database.update('users', user_id, readPerson(context, sent, user_id))
      const { password } = sent
      // An empty password is falsy and leaves the account alone. Otherwise the spread keeps
      // whatever else the account holds.
      if (password) agency.accounts.set(user_id, { ...agency.accounts.get(user_id), password })
    },
  ),
  set_client_contact_location_roles: defineAction(
    ['Staff'],
    z.object({ client_contact_id: z.number(), location_id: z.number(), roles: roleList }),
    ({ client_contact_id, location_id, roles }, context) => {
      const contact = requireRecord(context, 'clientContacts', client_contact_id)
      const location = requireRecord(context, 'locations', location_id)
      if (location.client_id !== contact.client_id) {
        throw invalidFields({ location_id: 'Kies een locatie van deze klant.' })
      }
      // The new key comes last, so it replaces earlier roles for this location only: { 5: ['Edit']
      // } with ['View'] for location 1 becomes both entries.
      const location_roles = { ...contact.location_roles, [location.id]: roles }
      const saved = context.database.update('clientContacts', contact.id, { location_roles })
      return answerRecord(sourceOf(context), 'clientContacts', saved)
    },
  ),
}
