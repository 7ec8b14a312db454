import { type ZodTypeAny, z } from 'zod/v3'
import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import { shiftAudienceKeys, shiftFlowPresetKeys } from '@/domain/records/enumKeys'
import type { ApiDate } from '@/domain/records/values'
import { lacksPool } from './settleBasics'

interface BatchRules {
  /** What has been chosen so far. */
  basics: ShiftBatchRequest['shift_attributes']
  /** Of a job that is made along with the shifts. */
  jobSchema: ZodTypeAny
  /** Staff choose to whom the shifts are offered; for others it follows, like the flow. */
  isStaff: boolean
  /** Told when the agency has no flow for the role at the place. */
  noFlowMessage: string
  /** Told when no date was picked. */
  noShiftsMessage: string
  /** The calendar offers no earlier one, but what was picked stays while the form is left open. */
  firstDay: ApiDate
  tooEarlyMessage: string
}

/** The rules for new shifts; those of the job and the pool depend on what was chosen. */
export const createBatchSchema = ({
  basics,
  jobSchema,
  isStaff,
  noFlowMessage,
  noShiftsMessage,
  firstDay,
  tooEarlyMessage,
}: BatchRules) =>
  z.object({
    shift_attributes: z
      .object({
        location_id: z.number(),
        role_id: z.number(),
        flow_configuration_id: z.number().nullish(),
        flow_preset: z.enum(shiftFlowPresetKeys).nullish(),
        audience: z.enum(shiftAudienceKeys).nullish(),
        audience_pool_id: isStaff && lacksPool(basics) ? z.number() : z.number().nullish(),
        job_id: basics.link_to_job === 'Existing' ? z.number() : z.unknown(),
      })
      // these follow from the place and the role, and mostly have no fields
      .refine(
        ({ flow_configuration_id, flow_preset }) =>
          flow_configuration_id && flow_preset && (isStaff || !lacksPool(basics)),
        { message: noFlowMessage, path: ['role_id'] },
      ),
    job_attributes: basics.link_to_job === 'New' ? jobSchema : z.unknown(),
    shifts: z
      .array(
        z.object({
          date: z.string().refine((date) => date >= firstDay, tooEarlyMessage),
          start_time: z.string(),
          end_time: z.string(),
        }),
      )
      .min(1, noShiftsMessage),
  })
