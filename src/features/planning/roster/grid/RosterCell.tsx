import type { ReactNode } from 'react'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import type { ApiDate } from '@/domain/records/values'
import { useRoster } from '../rosterContext'

interface RosterCellProps {
  date: ApiDate
  children: ReactNode
}

/** A place in the column of its date; every second date has another shade. */
export function RosterCell({ date, children }: RosterCellProps) {
  const { viewDates, sections } = useRoster()
  const { formatDate } = useLocale()
  const { columnWidth } = sections.dates
  const column = viewDates.indexOf(date)
  return (
    // biome-ignore lint/a11y/useSemanticElements: a date is no set of fields
    <div
      role="group"
      aria-label={formatDate(date, dateFormats.friendlyWithWeekDay)}
      className={column % 2 ? 'cell odd' : 'cell'}
      style={{ left: column * columnWidth, width: columnWidth }}
    >
      {children}
    </div>
  )
}
