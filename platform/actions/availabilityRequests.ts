/*
 * Records a request for availability over a period, with one recipient record per worker who is
 * asked, and then sends the messages about it. The people come from a pool or from a list of
 * workers; the checks on them and on the period run before the first insert. The request has to be
 * stored before its recipients and messages, since both refer to its id.
 */
import { uniq } from 'es-toolkit'
import { z } from 'zod'
import { toApiDate } from '@/core/dates/parse'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { compact } from '@/core/util/lists'
import type { RecordId } from '@/domain/records/values'
import { invalidFields } from '../server/http/refusal'
import { type ActionContext, type ActionTable, defineAction, requireRecord } from './action'
import { tellOfEvent } from './eventMessages'

const date = z.iso.date({ message: 'Kies een datum.' })

/** Asks the workers on the channels that the agency has set up. */
const tellOfRequest = (context: ActionContext, requestId: RecordId, workerIds: readonly RecordId[]): void =>
  tellOfEvent(context, {
    name: 'Planning\\AvailabilityRequestRecipientCreated',
    about: ['availabilityRequests', requestId],
    // Members of a pool are not looked up beforehand, so an id may have no worker; compact drops
    // those before the fields are read. Groups other than workers get no telling.
    findTelling: (group) =>
      group === 'Worker'
        ? {
            recipients: compact(workerIds.map((id) => context.database.find('workers', id))).map(
              ({ id, user_id }) => ({ userId: user_id, record: ['workers', id] }),
            ),
            url: workerAppRoutes.availability.update({ aanvraag: requestId }),
          }
        : undefined,
  })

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
      // A pool takes precedence: with a pool_id given, worker_ids is not looked at. Listed workers
      // must exist, or requireRecord stops the request.
      const asked = pool
        ? database.all('poolMembers').flatMap((one) => (one.pool_id === pool.id ? one.worker_id : []))
        : worker_ids.map((id) => requireRecord(context, 'workers', id).id)
      // Someone who is listed twice is to get one recipient record and one message.
      const recipients = uniq(asked)
      if (!recipients.length) {
        throw invalidFields({ [pool ? 'pool_id' : 'worker_ids']: 'Er is niemand om te vragen.' })
      }
      // Dates in the form 2024-06-11 sort as text in calendar order, so plain comparison works.
      // Today is still accepted as the first day, and a period may be a single day.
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
      for (const worker_id of recipients) {
        database.insert('availabilityRequestRecipients', {
          availability_request_id: id,
          worker_id,
          responded_at: null,
        })
      }
      tellOfRequest(context, id, recipients)
    },
  ),
}
