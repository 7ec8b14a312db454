import { z } from 'zod/v3'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'
import { buildTranslationSchema } from '@/domain/store/translationValue'

const optionalId = z.number().nullish()

const jobSchema = z.object({
  // another language may be left out or be shorter
  title: buildTranslationSchema().extend({ nl: z.string().trim().min(4) }),
  can_have_shifts: z.boolean(),
  role_id: optionalId,
  client_id: optionalId,
  location_id: optionalId,
})

/** The rules for the fields of a job. */
export function useJobSchema() {
  const attributes = useAttributeConfiguration('Job')?.model_attributes
  return jobSchema.extend({ custom_attributes: useAttributeSchema({ attributes }) })
}
