/*
 * Builds one zod object with the keys contact and user, from the attributes set up for the model
 * and the shared rules for personal details.
 */
import { z } from 'zod/v3'
import { personalDetailsSchema } from '@/blocks/personal-details/personalDetailsSchema'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'

/** The rules for the fields of a contact and its user. */
export function useClientContactSchema({ requirePassword }: { requirePassword: boolean }) {
  // Without a configuration this is undefined, and is passed on as such.
  const attributes = useAttributeConfiguration('ClientContact')?.model_attributes
  return z.object({
    contact: useAttributeSchema({ attributes }),
    user: personalDetailsSchema({ requirePassword }),
  })
}
