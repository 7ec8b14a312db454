/*
 * Draws a warning that lists shifts with their worker, date, times and the reason they stand out,
 * or nothing when the list is empty. Callers bring the title, the lines and any further actions.
 * The notice itself adds a button that takes the listed lines out of the bookings through
 * leaveOut, placed before the actions of the caller.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import type { Action } from '@/ui/actions/action'
import { Callout } from '@/ui/primitives/notices/Callout'
import { space } from '@/ui/theme/styles'
import { type PreparedShiftLine, useBookingCards, useCreateBookings } from '../createBookings'

interface ShiftLinesNoticeProps {
  title: string
  lines: readonly { line: PreparedShiftLine; reason: ReactNode }[]
  actions?: readonly Action[]
}

/** Says what is the matter with some of the shifts, and offers to go on with the rest. */
export function ShiftLinesNotice({ title, lines, actions = [] }: ShiftLinesNoticeProps) {
  const { t } = useI18n('modules.bookings.create-bookings.lost')
  const { formatDate } = useLocale()
  const { leaveOut, onSubmit } = useCreateBookings()
  // A card can hold several shifts, so these are added up: cards with 3 and 1 make 4. Leaving out
  // is offered for up to 3 of those, as with all 4 gone nothing would remain to be booked.
  const lineCount = useBookingCards().reduce((count, { shifts }) => count + shifts.length, 0)
  const count = lines.length
  // Stands below the hooks, because React needs them to be called in the same order on every
  // render.
  if (!count) return null
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      title={title}
      actions={compact<Action>([
        // who books in another way may need all shifts
        !onSubmit &&
          count < lineCount && {
            key: 'leave-out',
            icon: 'check',
            label: t('leave-out', { count }),
            onAction: () => leaveOut(lines.map(({ line }) => line)),
          },
        ...actions,
      ])}
    >
      <Lines>
        {lines.map(({ line: { shift, worker }, reason }) => (
          <li key={`${shift.id}-${worker.id}`}>
            <strong>
              {getWorkerName(worker)}, {formatDate(shift.date)}, {formatShiftTimes(shift)}
            </strong>
            <br />
            {reason}
          </li>
        ))}
      </Lines>
    </Callout>
  )
}

const Lines = styled.ul`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  margin: 0;
  padding: 0;
  list-style: none;
`
