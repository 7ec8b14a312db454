import { z } from 'zod/v3'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'
import { billingEmailSchema } from '../clients/form/billingEmailSchema'

const id = z.number().min(1)

/** The rules for a location, new or known; one that goes by its client's name may go on so. */
export function useLocationSchema(idField: 'client_id' | 'location_id', isNameOptional = false) {
  const attributes = useAttributeConfiguration('Location')?.model_attributes
  return z.object({
    [idField]: id,
    name: isNameOptional ? z.string().trim().nullish() : z.string().trim().min(1),
    billing_email: billingEmailSchema,
    custom_attributes: useAttributeSchema({ attributes }),
  })
}
