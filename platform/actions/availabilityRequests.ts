import { z } from 'zod'
import { toApiDate } from '@/core/dates/parse'
import { invalidFields } from '../server/http/refusal'
import { type ActionTable, defineAction, requireRecord } from './action'

const date = z.iso.date({ message: 'Kies een datum.' })

export const availabilityRequestActions: ActionTable = {
  create_availability_request: defineAction(
    ['Staff'],
    z.object({
      pool_id: z.number().nullish(),
      worker_ids: z
        .array(z.number())
        .nullish()
        .transform((ids) => ids ?? []),
      shift_type_set_id: z.number().nullish(),
      from_date: date,
      through_date: date,
    }),
    ({ pool_id, worker_ids, ...request }, context) => {
      const { database, user, now } = context
      const pool = pool_id ? requireRecord(context, 'pools', pool_id) : undefined
      const recipients = pool
        ? database.all('poolMembers').flatMap((one) => (one.pool_id === pool.id ? one.worker_id : []))
        : worker_ids.map((id) => requireRecord(context, 'workers', id).id)
      if (!recipients.length) {
        throw invalidFields({ [pool ? 'pool_id' : 'worker_ids']: 'Er is niemand om te vragen.' })
      }
      if (request.from_date < toApiDate(now)) throw invalidFields({ from_date: 'Deze dag is al voorbij.' })
      if (request.through_date < request.from_date) {
        throw invalidFields({ through_date: 'Dit is eerder dan de eerste dag.' })
      }
      if (request.shift_type_set_id) requireRecord(context, 'shiftTypeSets', request.shift_type_set_id)
      const { id } = database.insert('availabilityRequests', {
        ...request,
        pool_id: pool?.id ?? null,
        created_by_user_id: user.id,
      })
      for (const worker_id of new Set(recipients)) {
        database.insert('availabilityRequestRecipients', {
          availability_request_id: id,
          worker_id,
          responded_at: null,
        })
      }
    },
  ),
}
