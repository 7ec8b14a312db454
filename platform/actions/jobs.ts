import { z } from 'zod'
import type { TranslationValue } from '@/core/i18n/translationValue'
import type { Job } from '@/domain/records/shifts'
import type { TranslatedRichText } from '@/domain/records/templates'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

const id = z.number().nullish()
const text = z.string().nullish()

const jobFields = z.object({
  client_id: id,
  location_id: id,
  role_id: id,
  can_have_shifts: z.boolean(),
  title: z.looseObject({ nl: z.string().trim().min(4, 'Vul een titel van minstens 4 tekens in.') }),
  internal_title: text,
  short_description: z.custom<TranslationValue>().nullish(),
  description: z.custom<TranslatedRichText>().nullish(),
  cost_center: text,
  custom_attributes: z.record(z.string().startsWith('custom_'), z.unknown()).nullish(),
})

/** The job's own fields; a location settles the client. */
function readJob(
  { custom_attributes, ...fields }: z.infer<typeof jobFields>,
  context: ActionContext,
): Omit<Job, 'id' | 'settings'> {
  const location = fields.location_id && requireRecord(context, 'locations', fields.location_id)
  return { ...fields, ...custom_attributes, client_id: location ? location.client_id : fields.client_id }
}

export const jobActions: ActionTable = {
  create_job: defineAction(['Staff'], jobFields, (fields, context) => {
    const { database, user } = context
    const job = { ...readJob(fields, context), settings: {}, created_by_user_id: user.id }
    return answerRecord(sourceOf(context), 'jobs', database.insert('jobs', job))
  }),
  edit_job: defineAction(
    ['Staff'],
    jobFields.extend({ job_id: z.number() }),
    ({ job_id, ...fields }, context) => {
      const job = requireRecord(context, 'jobs', job_id)
      context.database.update('jobs', job.id, readJob(fields, context))
    },
  ),
}
