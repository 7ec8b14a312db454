/*
 * Shows a day off as a thumbs-down without times, and any other availability as its start and end.
 */
import { useLocale } from '@/core/i18n/locale'
import type { DayAvailability } from '@/domain/availability/calendar'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { useRoster } from '../rosterContext'

/** When a worker can work on a date. */
export function RosterAvailabilityChip({ availability }: { availability: DayAvailability }) {
  const { formatDate } = useLocale()
  const { viewIsCompact } = useRoster()
  if (availability.type === 'Unavailable') {
    return (
      <div className="availability danger">
        <IconGlyph icon="thumbs-down" />
      </div>
    )
  }
  // Compact columns have no room for minutes, so they are left out: 08:30 to 17:00 reads as 08 -
  // 17.
  const times = [availability.start, availability.end].map((time) =>
    formatDate(time, viewIsCompact ? 'HH' : 'HH:mm'),
  )
  return (
    <div className="availability success">
      <IconGlyph icon="thumbs-up" /> {times.join(' - ')}
    </div>
  )
}
