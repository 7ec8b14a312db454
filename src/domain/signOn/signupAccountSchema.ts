import { z } from 'zod/v3'
import { emailSchema } from '@/ui/validators/contactSchemas'

/** What the first step of a signup asks before there is an account. */
export const signupAccountSchema = z.object({
  first_name: z.string().trim().min(2),
  last_name_prefix: z.string().trim().nullish(),
  last_name: z.string().trim().min(2),
  email: emailSchema,
  password: z.string().min(6),
  accept_privacy_statement: z.literal(true),
})
