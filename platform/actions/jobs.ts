/*
 * Lets staff create, edit, archive, restore and delete jobs, and tie shifts to them. Each request
 * is checked against a zod schema first, and creating and editing share readJob to turn the
 * checked fields into a row. The tie is kept on the shift, as job_id, so archiving and deleting
 * have to go through the shifts to undo it.
 */
import { z } from 'zod'
import { areUniform, selectPossibleJobs } from '@/blocks/shifts/selection/jobLinks'
import type { TranslationValue } from '@/core/i18n/translationValue'
import { isObject } from '@/core/util/isObject'
import type { Job } from '@/domain/records/shifts'
import type { TranslatedRichText } from '@/domain/records/templates'
import type { CustomAttributes } from '@/domain/records/values'
import type { Database } from '../database'
import { refuse } from '../server/http/refusal'
import { answerRecord } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'

const id = z.number().nullish()
const text = z.string().nullish()
const shiftIds = z.array(z.number()).min(1)

/**
 * readJob spreads these keys over the job's own fields, so the prefix keeps a key such as title or
 * role_id from replacing one of those. An empty object passes.
 */
const areCustomFields = (value: unknown) =>
  isObject(value) && Object.keys(value).every((name) => name.startsWith('custom_'))

export const jobFields = z.object({
  client_id: id,
  location_id: id,
  role_id: id,
  can_have_shifts: z.boolean(),
  title: z.custom<TranslationValue>(isObject).refine(({ nl }) => nl && nl.trim().length >= 4, {
    path: ['nl'],
    message: 'Vul een titel van minstens 4 tekens in.',
  }),
  internal_title: text,
  short_description: z.custom<TranslationValue>().nullish(),
  description: z.custom<TranslatedRichText>().nullish(),
  cost_center: text,
  custom_attributes: z.custom<CustomAttributes>(areCustomFields).nullish(),
})

/** The job's own fields; a location settles the client. */
export function readJob(
  { custom_attributes, ...fields }: z.infer<typeof jobFields>,
  context: ActionContext,
): Omit<Job, 'id' | 'settings'> {
  // Without a location, the client that was sent stands. With one, the location's client wins:
  // client 2 sent with a location of client 1 gives a job of client 1. That is why client_id comes
  // last in the object below.
  const location = fields.location_id && requireRecord(context, 'locations', fields.location_id)
  return { ...fields, ...custom_attributes, client_id: location ? location.client_id : fields.client_id }
}

const jobId = z.object({ id: z.number() })

function disconnectShifts(database: Database, job: Job) {
  for (const { id, job_id } of database.all('shifts')) {
    if (job_id === job.id) database.update('shifts', id, { job_id: null })
  }
}

export const jobActions: ActionTable = {
  create_job: defineAction(['Staff'], jobFields, (fields, context) => {
    const { database, user } = context
    // An edit writes just what readJob returns, so settings and the creator are set here and left
    // alone there.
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
  archive_job: defineAction(
    ['Staff'],
    z.object({ id: z.number(), disconnect_shifts: z.boolean().default(false) }),
    ({ id, disconnect_shifts }, context) => {
      const job = requireRecord(context, 'jobs', id)
      context.database.update('jobs', job.id, { archived_at: context.now })
      // Shifts keep their job_id by default, so a job that is restored still has them. Once
      // cleared here, restore_job doesn't tie them again.
      if (disconnect_shifts) disconnectShifts(context.database, job)
    },
  ),
  restore_job: defineAction(['Staff'], jobId, ({ id }, context) => {
    context.database.update('jobs', requireRecord(context, 'jobs', id).id, { archived_at: null })
  }),
  delete_job: defineAction(['Staff'], jobId, ({ id }, context) => {
    const job = requireRecord(context, 'jobs', id)
    // Without this, shifts would keep the job_id of a job that is gone.
    disconnectShifts(context.database, job)
    context.database.remove('jobs', job.id)
  }),
  add_shifts_to_job: defineAction(
    ['Staff'],
    z.object({ shift_ids: shiftIds, job_id: z.number().positive() }),
    ({ shift_ids, job_id }, context) => {
      const job = requireRecord(context, 'jobs', job_id)
      // All shifts are looked up and tested together before the first update, so a refusal leaves
      // none of them changed.
      const shifts = shift_ids.map((id) => requireRecord(context, 'shifts', id))
      // With this job as the only candidate, an empty selection means that it doesn't fit the
      // shifts.
      if (!areUniform(shifts) || !selectPossibleJobs([job], shifts).length) {
        throw refuse(422, 'Deze diensten passen niet bij de vacature.')
      }
      for (const { id } of shifts) context.database.update('shifts', id, { job_id: job.id })
    },
  ),
  remove_shifts_from_job: defineAction(
    ['Staff'],
    z.object({ shift_ids: shiftIds }),
    ({ shift_ids }, context) => {
      for (const id of shift_ids) {
        context.database.update('shifts', requireRecord(context, 'shifts', id).id, { job_id: null })
      }
    },
  ),
}
