import { daysFrom } from '@/core/dates/days'
import type { PlacementDay } from '@/domain/actions/declarations'
import type { Placement } from '@/domain/records/shifts'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { readDayTimes } from '@/domain/shifts/dayTimes'
import { dayOf } from '@/domain/validity'
import { getScheduleDay } from '@/domain/weekSchedule/schedule'
import { isExpenseValidOn, orderDeclarableExpenses } from './expenses'

const daysToDeclare = 60

/** The first and the last day that can still be declared in a placement. */
export function getDeclarablePeriod(
  { valid_from, valid_through }: Pick<Placement, 'valid_from' | 'valid_through'>,
  today: ApiDate,
): [first: ApiDate, last: ApiDate] {
  const earliest = daysFrom(today, -daysToDeclare)
  return [
    valid_from > earliest ? dayOf(valid_from) : earliest,
    valid_through && valid_through < today ? dayOf(valid_through) : today,
  ]
}

/** A day as it usually goes. Each expense of the placement has its place, also on days that it isn't valid on. */
export function buildPlacementDay(
  date: ApiDate,
  { settings: { week_schedule, declaration_settings } }: Pick<Placement, 'settings'>,
  locationId?: RecordId,
): PlacementDay {
  const { start_time, end_time, minutes_breaktime = 0 } = getScheduleDay(week_schedule, date) ?? {}
  const { starts_at, ends_at } = readDayTimes(
    date,
    // a night of which only the start is known would last until the next afternoon
    start_time && end_time ? { start_time, end_time } : { start_time: '08:00', end_time: '17:00' },
  )
  return {
    date,
    starts_at,
    ends_at,
    hours_breaktime: minutes_breaktime / 60,
    ...(locationId !== undefined && { location_id: locationId }),
    expenses: orderDeclarableExpenses(declaration_settings).map((expense) => {
      const { cost_component_id, settings } = expense
      const value = settings.fixed_value ?? settings.default_value ?? null
      return { cost_component_id, value: isExpenseValidOn(expense, date) ? value : null }
    }),
  }
}
