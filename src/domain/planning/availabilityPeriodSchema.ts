import { z } from 'zod/v3'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

/** The days for which availability is asked, or filled in. */
export const availabilityPeriodSchema = z
  .object({ from_date: z.string().min(1), through_date: z.string().min(1) })
  .refine(({ from_date, through_date }) => from_date <= through_date, {
    path: ['through_date'],
    message: '@ends_before_start' satisfies ValidationMessageKey,
  })
