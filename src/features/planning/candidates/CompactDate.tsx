import { formatTime } from '@/core/dates/format'
import { type DateValue, toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

interface CompactDateProps {
  value?: DateValue | null
  short?: boolean
}

/** The time of a moment today, else its date: with the year when that isn't this one. */
export function CompactDate({ value, short = false }: CompactDateProps) {
  const { formatDate } = useLocale()
  const today = useToday()
  if (!value) return <EmptyValue />
  const day = toApiDate(value)
  if (day === today) return formatTime(value)
  if (day.slice(0, 4) === today.slice(0, 4)) return formatDate(value, short ? 'dd MMM' : 'dd MMMM')
  return formatDate(value, short ? "dd MMM ''yy" : 'dd MMMM yyyy')
}
