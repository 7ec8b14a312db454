import { z } from 'zod/v3'
import { emailSchema, phoneSchema } from '@/ui/validators/contactSchemas'
import { optionalIf } from '@/ui/validators/optionalIf'

/** The rules for `PersonalDetailsFields`. */
export const personalDetailsSchema = ({ requirePassword = false } = {}) =>
  z.object({
    first_name: z.string().trim().min(2),
    last_name_prefix: z.string().trim().nullish(),
    last_name: z.string().trim().min(2),
    email: emailSchema,
    password: optionalIf(z.string().min(8), !requirePassword),
    phone_number: optionalIf(phoneSchema(), true),
  })
