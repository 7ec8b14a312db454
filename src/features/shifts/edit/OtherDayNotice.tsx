import { dateFormats } from '@/core/dates/format'
import { parseDate, setTimeOfDay } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { mark } from '@/core/text/labelled'
import type { EditedShift } from '@/domain/actions/shifts'
import type { Shift } from '@/domain/records/shifts'
import { useFormData } from '@/ui/forms/useFormData'
import { Callout } from '@/ui/primitives/notices/Callout'
import { readClockTime } from './editRequest'

/** Of a shift that moves on by some hours, the start is this far from the old one on the same date. */
const nearlyADay = 18 * 3_600_000

const jumps = ({ date, starts_at }: Shift, time: string): boolean =>
  Math.abs(setTimeOfDay(date, time).getTime() - parseDate(starts_at).getTime()) >= nearlyADay

/** A night that moves past midnight keeps its date, and so would begin almost a day too early. */
export function OtherDayNotice({ shifts }: { shifts: readonly Shift[] }) {
  const { t } = useI18n('components.shifts.edit.other-day')
  const { formatDate } = useLocale()
  const rows = useFormData<Partial<EditedShift>[]>('shifts')
  const moves = shifts.flatMap((shift, index) => {
    const time = rows[index]?.start_time
    return time && jumps(shift, time)
      ? `${formatDate(shift.date, dateFormats.friendlyWithShortWeekDay)}, ${readClockTime(shift.starts_at)} → ${time}`
      : []
  })
  if (!moves.length) return null
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      title={t('title', { count: moves.length })}
      message={t('message', { shifts: moves.join(`${mark(';')} `) })}
    />
  )
}
