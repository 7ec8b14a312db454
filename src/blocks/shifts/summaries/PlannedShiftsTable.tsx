/*
 * Shows the earliest of the given shifts in a table, with the date and times in each row and
 * further columns by choice. The shifts are sorted and cut to the limit before they are enriched,
 * so that related records are looked up just for the rows on screen. The names in `show` drive
 * both the headings and the cells, which keeps the two in the same order.
 */
import { sortBy } from 'es-toolkit'
import type { ComponentProps, ReactNode } from 'react'
import { dateFormats, formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { RoleLabel } from '@/domain/labels/RoleLabel'
import type { Shift } from '@/domain/records/shifts'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { StyledTable } from '@/ui/table/StyledTable'
import { type EnrichedShift, useEnrichedShifts } from './enrichedShifts'

type OptionalColumn = 'location' | 'client' | 'worker' | 'role'

interface PlannedShiftsTableProps extends ComponentProps<typeof StyledTable> {
  shifts: readonly Shift[]
  /** What is told beside the date and the times. */
  show?: readonly OptionalColumn[]
  limit?: number
}

/**
 * A name added to OptionalColumn needs an entry here, or the Record type fails to compile; the
 * same name is also passed to `attr` for the heading. Location, worker and role may be missing on
 * an enriched shift and then give an empty value. The client's link is built from client_id, which
 * is on the shift itself, while its name comes by way of the location.
 */
const cells: Record<OptionalColumn, (shift: EnrichedShift) => ReactNode> = {
  location: ({ location }) => (location ? <LocationLabel location={location} /> : <EmptyValue />),
  client: ({ client_id, location }) => (
    <RouterLink to={staffRoutes.clients.show(client_id).overview}>{location?.client?.name}</RouterLink>
  ),
  worker: ({ worker }) =>
    worker ? (
      <RouterLink to={staffRoutes.workers.show(worker.id).overview}>{getWorkerName(worker)}</RouterLink>
    ) : (
      <EmptyValue />
    ),
  role: ({ role }) => (role ? <RoleLabel role={role} /> : <EmptyValue />),
}

/** The first shifts to come. */
export function PlannedShiftsTable({ shifts, show = [], limit = 10, ...table }: PlannedShiftsTableProps) {
  const { attr } = useI18n()
  const { formatDate } = useLocale()
  // Shifts on the same date are ordered by their start. `sortBy` returns a new array, so the
  // caller's list stays as it was. Nothing here drops shifts that are over: the caller must pass
  // only those to come, or old ones take up the limit.
  const first = sortBy(shifts, ['date', 'starts_at']).slice(0, limit)
  const rows = useEnrichedShifts(first)
  return (
    <StyledTable fluid {...table}>
      <thead>
        <tr>
          {['date', 'times', ...show].map((name) => (
            <th key={name}>{attr(name)}</th>
          ))}
        </tr>
      </thead>
      <tbody>
        {rows.map((shift) => (
          <tr key={shift.id}>
            <td className="nowrap">{formatDate(shift.date, dateFormats.friendlyWithShortWeekDay)}</td>
            <td className="nowrap">{formatShiftTimes(shift)}</td>
            {show.map((name) => (
              <td key={name}>{cells[name](shift)}</td>
            ))}
          </tr>
        ))}
      </tbody>
    </StyledTable>
  )
}
