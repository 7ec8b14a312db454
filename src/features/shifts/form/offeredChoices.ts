import { pick } from 'es-toolkit'
import type { WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'
import { listOfferedTypes, type OfferedChoices } from '@/domain/weekSchedule/shiftTypes'

type Choices = Partial<
  Pick<WeekScheduleDay, 'shift_type_id' | 'on_call_shift_type' | 'on_call_start_time' | 'on_call_end_time'>
>

export const offersShiftType = (offered: OfferedChoices, id: WeekScheduleDay['shift_type_id']): boolean =>
  listOfferedTypes(offered).some((shiftType) => shiftType.id === id)

export const noOnCallDuty = { on_call_shift_type: null, on_call_start_time: null, on_call_end_time: null }

/** The changes that leave a row without what it can't choose. */
const listUnofferedChoices = (row: Choices, offered: OfferedChoices): Choices => ({
  ...(row.shift_type_id && !offersShiftType(offered, row.shift_type_id) && { shift_type_id: null }),
  ...(row.on_call_shift_type &&
    !offered.allowedOnCallShiftTypes?.includes(row.on_call_shift_type) &&
    noOnCallDuty),
})

/**
 * Brings a row in line with what it can choose from. What it loses is `lost`: that comes back as soon as it is offered
 * again, unless something else was chosen meanwhile.
 */
export function followOffered(row: Choices, lost: Choices, offered: OfferedChoices) {
  const isFree = Object.keys(lost).every((field) => !row[field as keyof Choices])
  const wanted = isFree ? { ...row, ...lost } : row
  const unoffered = listUnofferedChoices(wanted, offered)
  return {
    changes: { ...(isFree && lost), ...unoffered },
    lost: pick(wanted, Object.keys(unoffered) as (keyof Choices)[]),
  }
}

export const keepOfferedChoices = (schedule: WeekSchedule, offered: OfferedChoices): WeekSchedule => ({
  ...schedule,
  days: schedule.days.map((day) => ({ ...day, ...listUnofferedChoices(day, offered) })),
})
