/*
 * Builds the form validation for a client from fixed rules and the configured custom attributes.
 * The name is trimmed before its length is checked, so a single letter between spaces fails.
 */
import { z } from 'zod/v3'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'
import { billingEmailSchema } from './billingEmailSchema'

/** The rules for the fields of a client. */
export function useClientSchema() {
  const attributes = useAttributeConfiguration('Client')?.model_attributes
  return z.object({
    name: z.string().trim().min(2),
    billing_email: billingEmailSchema,
    custom_attributes: useAttributeSchema({ attributes }).optional(),
  })
}
