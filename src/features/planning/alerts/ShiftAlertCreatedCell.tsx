/*
 * Renders one alert as two stacked labels: the moment it was made, worded relative to now as
 * something past, and under that the name of its sender. The second label is left out when the
 * alert carries no user.
 */
import { useRelativeDateTime } from '@/core/dates/useRelativeDateTime'
import { formatPersonName } from '@/core/titles/personName'
import type { ShiftAlert } from '@/domain/records/shifts'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'

/** When an alert was sent, and by whom. */
export function ShiftAlertCreatedCell({ row: { created_at, created_by_user } }: { row: ShiftAlert }) {
  const formatRelative = useRelativeDateTime()
  return (
    <Flex vertical gap={1}>
      <IconLabel icon="plus-circle" color="primary" label={formatRelative(created_at, 'past')} />
      {created_by_user && (
        <IconLabel icon="user" color="muted" labelColor="muted" label={formatPersonName(created_by_user)} />
      )}
    </Flex>
  )
}
