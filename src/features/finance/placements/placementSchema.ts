/*
 * Checks the data of a placement form, for a new placement as well as for an edited one. Both
 * schemas share the same terms and the same check on the period. Only a new one must also name its
 * type, client, worker and role.
 */
import { z } from 'zod/v3'
import { agreedRateSchema } from '@/blocks/rates/rateAgreementSchema'
import { endsAfterStart } from '@/domain/validity'
import { weekScheduleSchema } from '@/domain/weekSchedule/weekScheduleSchema'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

const id = z.number().min(1)
const ownRate = agreedRateSchema.nullish()

const terms = z.object({
  location_ids: z.array(id).nullish(),
  valid_from: z.string().min(1),
  valid_through: z.string().nullish(),
  settings: z.object({
    week_schedule: weekScheduleSchema.nullish(),
    rate_agreement_for_worker: ownRate,
    rate_agreement_for_client: ownRate,
  }),
})

const endsInTime = {
  path: ['valid_through'],
  message: '@ends_before_start' satisfies ValidationMessageKey,
}

export const editedPlacementSchema = terms.refine(endsAfterStart, endsInTime)

/**
 * Extended before it is refined: a refined zod schema has no extend any more.
 */
export const createdPlacementSchema = terms
  .extend({ placement_type_id: id, client_id: id, worker_id: id, role_id: id })
  .refine(endsAfterStart, endsInTime)
