import { z } from 'zod/v3'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { readsAsIban } from './iban'

/** The rule for a bank account number. */
export const ibanSchema = (
  allowEmpty = false,
  message: string = '@invalid_iban' satisfies ValidationMessageKey,
): z.ZodType<string> => z.string().refine((iban) => (allowEmpty && !iban) || readsAsIban(iban), message)
