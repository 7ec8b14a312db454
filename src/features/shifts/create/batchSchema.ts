import { type ZodTypeAny, z } from 'zod/v3'
import type { LinkToJob } from '@/domain/enums/shifts'
import { shiftFlowPresetKeys } from '@/domain/records/enumKeys'

interface BatchRules {
  linkToJob: LinkToJob
  /** Of a job that is made along with the shifts. */
  jobSchema: ZodTypeAny
  /** Told when no date was picked. */
  noShiftsMessage: string
}

/** The rules for new shifts; those of the job depend on the link that was chosen. */
export const createBatchSchema = ({ linkToJob, jobSchema, noShiftsMessage }: BatchRules) =>
  z.object({
    shift_attributes: z.object({
      location_id: z.number(),
      role_id: z.number(),
      flow_configuration_id: z.number(),
      flow_preset: z.enum(shiftFlowPresetKeys),
      job_id: linkToJob === 'Existing' ? z.number() : z.unknown(),
    }),
    job_attributes: linkToJob === 'New' ? jobSchema : z.unknown(),
    shifts: z.array(z.object({ start_time: z.string(), end_time: z.string() })).min(1, noShiftsMessage),
  })
