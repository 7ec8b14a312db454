import { uniq } from 'es-toolkit'
import { formatNumber } from '@/core/numbers/format'
import { compact } from '@/core/util/lists'
import type { Optation } from '@/domain/records/people'
import type { ShiftAlert, ShiftAlertRecipient } from '@/domain/records/shifts'

type Response = Pick<ShiftAlertRecipient, 'read_at' | 'optated_at' | 'read_through_channel'>

/** With the responses of those who found the shifts among other work: these don't name the alert. */
export function withAllResponses<Recipient extends Pick<ShiftAlertRecipient, 'worker_id' | 'optated_at'>>(
  recipients: readonly Recipient[],
  { shift_ids, created_at: calledAt }: Pick<ShiftAlert, 'shift_ids' | 'created_at'>,
  optations: readonly Pick<Optation, 'shift_id' | 'worker_id' | 'created_at'>[],
): Recipient[] {
  const responses = optations.filter(
    ({ shift_id, created_at }) => shift_ids.includes(shift_id) && (created_at ?? '') >= (calledAt ?? ''),
  )
  return recipients.map((recipient) => ({
    ...recipient,
    optated_at:
      recipient.optated_at ??
      responses.find(({ worker_id }) => worker_id === recipient.worker_id)?.created_at,
  }))
}

/** How many recipients have read an alert, on which channels, and how many responded. */
export function countResponse(recipients: readonly Response[]) {
  const channels = compact(recipients.map(({ read_through_channel }) => read_through_channel))
  return {
    total: recipients.length,
    read: recipients.filter(({ read_at }) => read_at).length,
    optated: recipients.filter(({ optated_at }) => optated_at).length,
    channels: uniq(channels).map((channel) => ({
      channel,
      count: channels.filter((each) => each === channel).length,
    })),
  }
}

/** "3 (75.00%)"; of nobody it is nothing. */
export const formatShare = (count: number, total: number): string =>
  `${count} (${formatNumber(total ? (count / total) * 100 : 0, '0.00')}%)`
