import type { ReactNode } from 'react'
import type { ApiDate } from '@/domain/records/values'
import { useRoster } from '../rosterContext'

interface RosterCellProps {
  date: ApiDate
  children: ReactNode
}

/** A place in the column of its date; every second date has another shade. */
export function RosterCell({ date, children }: RosterCellProps) {
  const { viewDates, sections } = useRoster()
  const { columnWidth } = sections.dates
  const column = viewDates.indexOf(date)
  return (
    <div
      className={column % 2 ? 'cell odd' : 'cell'}
      style={{ left: column * columnWidth, width: columnWidth }}
    >
      {children}
    </div>
  )
}
