/*
 * Turns the agency's display options into checks for the client step of signup, and removes from
 * typed data the fields that those options hide. The schema checks a billing_email that has a
 * value even when its option is off, so data needs to go through withoutDroppedFields first, or a
 * mistake in a hidden field would hold up the step.
 */
import { omitBy } from 'es-toolkit'
import { z } from 'zod/v3'
import type { SignupFlowDisplayOptions } from '@/domain/records/settings'
import { phoneSchema } from '@/ui/validators/contactSchemas'
import { optionalIf } from '@/ui/validators/optionalIf'

/** The option that shows each field. */
const optionOfField = {
  chamber_of_commerce_number: 'display_client_chamber_of_commerce_number',
  billing_address: 'display_client_billing_address',
  billing_email: 'display_client_billing_email',
} as const

/** What was typed before the agency dropped its field isn't seen any more, and may hold a mistake. */
export function withoutDroppedFields<Data extends object>(
  data: Data,
  displayOptions: SignupFlowDisplayOptions,
) {
  // A shown field gives an empty list, which flatMap leaves out, so just the hidden names remain.
  // With only the billing email on, that is chamber_of_commerce_number and billing_address.
  const dropped = Object.entries(optionOfField).flatMap(([field, option]) =>
    displayOptions[option] ? [] : field,
  )
  return omitBy(data, (_, name) => dropped.includes(String(name)))
}

interface ClientBasicsOptions {
  displayOptions: SignupFlowDisplayOptions
  address: z.ZodTypeAny
  contactAttributes: z.ZodTypeAny
  clientAttributes: z.ZodTypeAny
  phoneMessage: string
}

/** The rules for the basics of a client contact and the company. */
export function clientBasicsSchema(options: ClientBasicsOptions): z.ZodTypeAny {
  const { displayOptions, address, contactAttributes, clientAttributes, phoneMessage } = options
  const {
    client_contact_phone_number_required,
    display_client_chamber_of_commerce_number,
    require_client_chamber_of_commerce_number,
  } = displayOptions
  // Requiring the number counts only while its field is shown: with display off and require on it
  // stays optional, as nobody could fill it in.
  const needsNumber = display_client_chamber_of_commerce_number && require_client_chamber_of_commerce_number
  return z.object({
    client_contact_phone_number: optionalIf(phoneSchema(phoneMessage), !client_contact_phone_number_required),
    client_contact_model_attributes: contactAttributes,
    name: z.string().trim().min(1),
    office_address: address,
    chamber_of_commerce_number: optionalIf(z.string(), !needsNumber, (number) => number.min(7)),
    billing_email: optionalIf(z.string().email(), true),
    client_model_attributes: clientAttributes,
  })
}
