import { z } from 'zod/v3'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

const email = z.string().trim().email()

/** Where the invoices go: one address, or several with a comma or semicolon between them. */
export const billingEmailSchema = z
  .string()
  .nullish()
  .refine(
    (text) => (text ?? '').split(/[,;]/).every((part) => !part.trim() || email.safeParse(part).success),
    '@invalid_string.email' satisfies ValidationMessageKey,
  )
