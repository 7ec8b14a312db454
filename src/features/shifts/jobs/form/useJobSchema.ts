import { z } from 'zod/v3'
import { useAttributeSchema } from '@/domain/attributes/useAttributeSchema'
import { useAttributeConfiguration } from '@/domain/attributes/useAttributes'
import type { Job } from '@/domain/records/shifts'
import type { CustomAttributes } from '@/domain/records/values'
import { buildTranslationSchema } from '@/domain/store/translationValue'

/** What the form of a job holds. */
export interface JobFormData
  extends Pick<
    Job,
    | 'title'
    | 'internal_title'
    | 'can_have_shifts'
    | 'client_id'
    | 'role_id'
    | 'location_id'
    | 'short_description'
    | 'description'
    | 'cost_center'
  > {
  custom_attributes: CustomAttributes
}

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
