/*
 * Lets staff make, change and merge clients, and accept a user who signed up. Each action pairs a
 * schema with a handler: the schema refuses malformed input first, and the handler then checks the
 * records that the ids point to before it writes. Fixed fields and custom attributes arrive apart
 * but are stored side by side in one record. Addresses are saved as records of their own, and
 * clients and locations hold only their ids.
 */
import { z } from 'zod'
import { isObject } from '@/core/util/isObject'
import { addressSchema } from '@/domain/address/schema'
import type { PostalAddress } from '@/domain/records/people'
import type { CustomAttributes, RecordId } from '@/domain/records/values'
import { invalidFields } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { saveAddress } from './addresses'
import { mergeClients } from './clientMerge'
import { checkedBy } from './workerProfile'

const text = z.string().nullish()
const optionalId = z.number().nullish()

/**
 * These names are spread into the record after the fixed fields, so each must start with
 * `custom_`. Otherwise an attribute called `name` would overwrite the real name.
 */
const customAttributes = z
  .custom<CustomAttributes>(
    (value) => isObject(value) && Object.keys(value).every((name) => name.startsWith('custom_')),
  )
  .nullish()

const billing = { billing_address: text, billing_email: text, custom_attributes: customAttributes }

/**
 * The trim runs before the length check, so one letter with spaces around it is still too short.
 */
const clientFields = z.object({
  ...billing,
  name: z.string().trim().min(2, 'Vul een naam van minstens 2 tekens in.'),
})

export const locationFields = z.object({
  ...billing,
  name: text,
  address: checkedBy<PostalAddress>(addressSchema).nullish(),
  cost_center: text,
})

/** What is saved of a location's fields. */
export function readLocation(
  { address, custom_attributes, ...fields }: z.infer<typeof locationFields>,
  context: ActionContext,
  addressId?: RecordId | null,
  isSharedAddress?: boolean,
) {
  // Without an address the result has `address_id` null, even when an `addressId` was passed in.
  // The custom attributes come before `address_id` and `geo_location`, so they can't replace
  // either.
  return {
    ...fields,
    ...custom_attributes,
    address_id: address ? saveAddress(context, address, addressId, isSharedAddress).id : null,
    geo_location: address?.geo_location,
  }
}

export const clientActions: ActionTable = {
  create_client: defineAction(
    ['Staff'],
    z.object({ client: clientFields, location: locationFields }),
    ({ client: { custom_attributes, ...fields }, location }, context) => {
      const { database, user } = context
      const own = { created_by_user_id: user.id }
      const client = database.insert('clients', { ...fields, ...custom_attributes, ...own })
      // The client goes in first because the location needs its id, which is set after the fields
      // that were sent.
      database.insert('locations', { ...readLocation(location, context), client_id: client.id, ...own })
      return answerRecord(sourceOf(context), 'clients', client)
    },
  ),
  edit_client: defineAction(
    ['Staff'],
    clientFields.extend({
      client_id: z.number(),
      chamber_of_commerce_number: text,
      contract_signer_contact_id: optionalId,
      office_address: checkedBy<PostalAddress>(addressSchema).nullish(),
    }),
    ({ client_id, office_address, custom_attributes, ...fields }, context) => {
      const { database } = context
      const client = requireRecord(context, 'clients', client_id)
      const signer = database.find('clientContacts', fields.contract_signer_contact_id)
      // An id that finds nobody leaves `signer` undefined, which differs from the client's id too,
      // so an unknown contact gets the same message as one of another client. Without an id there
      // is nothing to check.
      if (fields.contract_signer_contact_id && signer?.client_id !== client.id) {
        throw invalidFields({ contract_signer_contact_id: 'Kies een contactpersoon van deze klant.' })
      }
      // a location may be at the same address, and stays there
      const isShared = database.all('locations').some((one) => one.address_id === client.office_address_id)
      // An edit without an office address sets the link to null, so a caller who wants to keep the
      // address has to send it again.
      database.update('clients', client.id, {
        ...fields,
        ...custom_attributes,
        office_address_id: office_address
          ? saveAddress(context, office_address, client.office_address_id, isShared).id
          : null,
      })
    },
  ),
  merge_similar_clients: defineAction(
    ['Staff'],
    z.object({
      from_client_id: z.number(),
      from_location_id: z.number().optional(),
      to_client_id: z.number('Kies een klant.'),
      to_location_id: optionalId,
    }),
    (merge, context) => answerRecord(sourceOf(context), 'clients', mergeClients(merge, context)),
  ),
  validate_user: defineAction(['Staff'], z.object({ user_id: z.number() }), ({ user_id }, context) => {
    // The state that the user was in isn't looked at, so accepting the same user twice ends in the
    // same result.
    const user = requireRecord(context, 'users', user_id)
    context.database.update('users', user.id, { signup_state: 'Complete' })
  }),
}
