/*
 * Renders the head and body cells for the hours of one shift, to be placed inside table rows.
 * Whether the on-call and break columns exist is decided from the shift, not from the hours of a
 * row, so a heading and the cells below it agree in number for booked, declared and summed rows
 * alike. A cancelled row keeps its cells but leaves them empty after the first.
 */
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { formatHours, formatShiftTimes, getShiftDurationSeconds } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { DeclaredShiftAttributes, Shift } from '@/domain/records/shifts'
import { IconLabel } from '@/ui/primitives/IconLabel'

/**
 * A break in a single declaration opens the column for the whole table; rows without one then show
 * zero. A break of 0 or null opens nothing.
 */
const hasBreaktime = ({ hours_breaktime, declarations }: InspectedShift): boolean =>
  !!hours_breaktime || declarations.some(({ shift_attributes }) => !!shift_attributes.hours_breaktime)

/** Above the `HoursCells` of the same shift. */
export function HoursHeaders({ shift }: { shift: InspectedShift }) {
  const { attr } = useI18n()
  const nameOnCallType = useEnumLabel(OnCallShiftType)
  return (
    <>
      <th>{attr('times')}</th>
      {shift.on_call_shift_type && <th>{nameOnCallType(shift.on_call_shift_type)}</th>}
      {hasBreaktime(shift) && <th>{attr('hours_breaktime')}</th>}
      <th className="centered">{attr('number_of_hours')}</th>
    </>
  )
}

interface HoursCellsProps {
  shift: InspectedShift
  /** As booked or declared. */
  hours: Shift | DeclaredShiftAttributes
}

export function HoursCells({ shift, hours }: HoursCellsProps) {
  const { word } = useI18n()
  // The `in` check narrows the union: hours without this field count as not cancelled.
  const isCancelled = 'is_cancelled' in hours && hours.is_cancelled
  return (
    <>
      <td>{isCancelled ? word('cancelled') : formatShiftTimes(hours)}</td>
      {shift.on_call_shift_type && <td>{!isCancelled && <OnCallTimes hours={hours} />}</td>}
      {hasBreaktime(shift) && <td>{!isCancelled && formatHours(hours.hours_breaktime ?? 0)}</td>}
      <td className="centered">{!isCancelled && formatHours(getShiftDurationSeconds(hours) / 3600)}</td>
    </>
  )
}

/** When the worker was on call, and when they were called. */
const OnCallTimes = ({ hours }: Pick<HoursCellsProps, 'hours'>) => (
  <>
    {hours.on_call_starts_at && formatShiftTimes(hours, true)}
    {hours.on_call_active_periods?.map((period) => (
      <div key={period.starts_at}>
        <IconLabel icon="alarm-clock" color="tertiary" label={formatShiftTimes(period)} />
      </div>
    ))}
  </>
)
