/*
 * Validates a role: its nl title needs at least one character after trimming, and its lowest
 * hourly rate may not exceed its highest.
 */
import { z } from 'zod/v3'
import type { Role } from '@/domain/records/settings'
import { buildTranslationSchema } from '@/domain/store/translationValue'

/** No rate would lie between them. */
function refuseCrossedRates(settings: Role['salary_settings'], context: z.RefinementCtx) {
  const { min_hourly_rate: lowest, max_hourly_rate: highest } = settings
  // Equal rates pass, and a missing one skips the comparison. The issue lands on the highest
  // rate's field.
  if (lowest && highest && lowest > highest)
    context.addIssue({
      ...{ code: 'too_small', type: 'number', inclusive: true, minimum: lowest },
      path: ['max_hourly_rate'],
    })
}

export const roleSchema = z.object({
  title: buildTranslationSchema().extend({ nl: z.string().trim().min(1) }),
  salary_settings: z.custom<Role['salary_settings']>().superRefine(refuseCrossedRates),
})
