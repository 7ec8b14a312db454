/*
 * Stores on which days a worker can work, in one calendar per worker that is made at the first
 * answer and merged into afterwards. The dates of the request are checked and converted first,
 * then written together with a log entry. If the answer belongs to a request for availability, the
 * recipient record of that worker gets its time of response last.
 */
import { z } from 'zod'
import type { StoredAvailability } from '@/domain/records/planning'
import { isValidTime } from '@/ui/validators/time'
import { forbidden, invalidFields, refuse } from '../server/http/refusal'
import { type ActionTable, defineAction, requireRecord } from './action'

const time = z.string().nullish()

const dateFields = z.object({
  date: z.iso.date(),
  available: z.boolean(),
  start_time: time,
  end_time: time,
  end_time_is_next_day: z.boolean().nullish(),
})

function toStored(
  { available, start_time, end_time, end_time_is_next_day }: z.output<typeof dateFields>,
  index: number,
): StoredAvailability {
  // Times don't matter for a day off, so empty or null ones pass here without a check.
  if (!available) return false
  for (const [name, value] of Object.entries({ start_time, end_time })) {
    if (!isValidTime(value ?? '')) throw invalidFields({ [`dates.${index}.${name}`]: 'Vul een tijd in.' })
  }
  const times = [start_time ?? '', end_time ?? ''] as const
  // A night from 22:00 to 06:00 becomes ['22:00', '06:00', '+1']; a shift within one day keeps two
  // elements.
  return end_time_is_next_day ? [...times, '+1'] : [...times]
}

export const availabilityActions: ActionTable = {
  update_worker_availability: defineAction(
    ['Worker', 'Staff'],
    z.object({
      worker_id: z.number(),
      availability_request_id: z.number().nullish(),
      dates: z.array(dateFields).min(1),
    }),
    ({ worker_id, availability_request_id, dates }, context) => {
      const { database, now, user } = context
      const worker = requireRecord(context, 'workers', worker_id)
      if (user.type === 'Worker' && worker.user_id !== user.id) throw forbidden()

      // Conversion comes before the first write, so a wrong time in one date stops the request
      // with the calendar untouched. Where a date is there twice, the last one counts and the log
      // names it once.
      const answers = Object.fromEntries(dates.map((each, index) => [each.date, toStored(each, index)]))
      const logged = { at: now, dates: Object.keys(answers) }
      const calendar = database.all('availabilityCalendars').find((one) => one.worker_id === worker_id)
      if (calendar) {
        // New answers are spread last: they replace the days that they name and keep the others.
        database.update('availabilityCalendars', calendar.id, {
          availability: { ...calendar.availability, ...answers },
          update_log: [...calendar.update_log, logged],
        })
      } else {
        database.insert('availabilityCalendars', { worker_id, availability: answers, update_log: [logged] })
      }

      if (!availability_request_id) return
      const recipient = database
        .all('availabilityRequestRecipients')
        .find((one) => one.worker_id === worker_id && one.availability_request_id === availability_request_id)
      if (!recipient) throw refuse(422, 'Deze aanvraag is niet aan deze kandidaat gericht.')
      database.update('availabilityRequestRecipients', recipient.id, { responded_at: now })
    },
  ),
}
