import { uniq } from 'es-toolkit'
import { formatNumber } from '@/core/numbers/format'
import { compact } from '@/core/util/lists'
import type { ShiftAlertRecipient } from '@/domain/records/shifts'

type Response = Pick<ShiftAlertRecipient, 'read_at' | 'optated_at' | 'read_through_channel'>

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
