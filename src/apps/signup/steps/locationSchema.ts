import { z } from 'zod/v3'

interface LocationSchemaOptions {
  attributes: z.ZodTypeAny
  address: z.ZodTypeAny
  /** An address that was typed before that no longer counts. */
  usesOfficeAddress: boolean
}

/** The rules for the first location of a new client. */
export const locationSchema = ({ attributes, address, usesOfficeAddress }: LocationSchemaOptions) =>
  z.object({
    name: z.string().trim().min(3),
    use_client_office_address: z.boolean(),
    location_model_attributes: attributes,
    ...(!usesOfficeAddress && { address }),
  })
