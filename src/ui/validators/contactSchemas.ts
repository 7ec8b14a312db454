import { z } from 'zod/v3'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { isValidPhone } from './phone'

/** An empty field is empty, not a wrong address as well. */
export const emailSchema = z.string().min(1).pipe(z.string().email())

export const phoneSchema = (message: string = '@invalid_phone_number' satisfies ValidationMessageKey) =>
  z.string().refine(isValidPhone, message)
