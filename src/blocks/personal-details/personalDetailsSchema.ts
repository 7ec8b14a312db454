import { z } from 'zod/v3'
import { optionalIf } from '@/blocks/worker-edit/optionalIf'
import { emailSchema } from '@/domain/signOn/signupAccountSchema'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { isValidPhone } from '@/ui/validators/phone'

export const phoneNumberSchema = z
  .string()
  .refine(isValidPhone, '@invalid_phone_number' satisfies ValidationMessageKey)

/** The rules for `PersonalDetailsFields`. */
export const personalDetailsSchema = ({ requirePassword = false } = {}) =>
  z.object({
    first_name: z.string().trim().min(2),
    last_name_prefix: z.string().trim().nullish(),
    last_name: z.string().trim().min(2),
    email: emailSchema,
    password: optionalIf(z.string().min(8), !requirePassword),
    phone_number: optionalIf(phoneNumberSchema, true),
  })
