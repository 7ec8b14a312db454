/*
 * Stores the cancellation of one shift, choosing who called it off, when and why. Those choices
 * depend on each other: the party decides the notice, the user and the possible reasons.
 */
import type { CancellationReason } from '@/domain/records/enumKeys'
import type { Cancellation } from '@/domain/records/people'
import type { ApiDateTime } from '@/domain/records/values'
import { addHours, earliest } from '../calendar'
import type { Demo } from '../demo'
import type { DemoLocation } from '../people/clients'
import type { DemoWorker } from '../people/workers'

const reasons: Record<'Worker' | 'Client' | 'Auto', CancellationReason[]> = {
  Worker: ['Sick', 'DidNotShow', 'Other'],
  Client: ['Cancelled', 'Mistake', 'WentToCompetitor'],
  Auto: ['DateExpired'],
}

/** A shift that nobody was booked for is called off by itself once its date is past. */
export function addCancellation(
  { database, random, now }: Demo,
  { client, id: locationId }: DemoLocation,
  startsAt: ApiDateTime,
  worker: DemoWorker | undefined,
): Cancellation {
  const isPast = startsAt < now
  // Without a worker, a past shift expires by itself and a future one is cancelled by the client.
  // With a worker, the worker cancels in about six out of ten cases and the client in the rest.
  const by = !worker && isPast ? 'Auto' : worker && random.chance(0.6) ? 'Worker' : 'Client'
  const hoursBefore = by === 'Auto' ? 0 : random.integer(2, 60)
  // A shift 20 hours away with 5 hours' notice would be cancelled 15 hours from now, so now is
  // used instead.
  const cancelledAt = earliest(addHours(startsAt, -hoursBefore), now)
  const byUserId = { Worker: worker?.user.id, Client: client.contactUser.id, Auto: undefined }[by]
  const reason = random.pick(reasons[by])
  return database.insert('cancellations', {
    created_at: cancelledAt,
    updated_at: cancelledAt,
    by_user_type: by,
    by_user_id: byUserId ?? null,
    reason,
    comments: reason === 'Other' ? 'Kan die dag toch niet.' : null,
    client_id: client.id,
    location_id: locationId,
    worker_id: worker?.id ?? null,
    number_of_shifts: 1,
    hours_before_first_shift: hoursBefore,
    shifts_were_booked: Boolean(worker),
  })
}
