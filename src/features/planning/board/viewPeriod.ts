import { add, type Duration, startOfDay, startOfISOWeek, startOfMonth } from '@/core/dates/calendar'
import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'

/** How a board that shows a period of days finds and leaves it. */
export interface ViewPeriodMeta extends EnumMeta {
  /** Without one, the period starts at the date itself. */
  getFirstDate?: (date: Date) => Date
  duration: Duration
  /** How far one step goes, when that isn't the duration. */
  navigateBy?: Duration
}

const getMonday = (date: Date): Date => startOfISOWeek(date)
const getFirstOfMonth = (date: Date): Date => startOfMonth(date)

/** What the planning board shows at once. */
export const PlanningViewPeriod = registerEnum(
  'PlanningViewPeriod',
  ['Week', 'TwoWeeks', 'FourWeeks', 'Month', 'TwoMonths', 'SixtyDays', 'NinetyDays'],
  {
    Week: { getFirstDate: getMonday, duration: { weeks: 1 } },
    TwoWeeks: { getFirstDate: getMonday, duration: { weeks: 2 }, navigateBy: { weeks: 1 } },
    FourWeeks: { getFirstDate: getMonday, duration: { weeks: 4 }, navigateBy: { weeks: 1 } },
    Month: { getFirstDate: getFirstOfMonth, duration: { months: 1 } },
    TwoMonths: { getFirstDate: getFirstOfMonth, duration: { months: 2 }, navigateBy: { months: 1 } },
    SixtyDays: { duration: { days: 60 } },
    NinetyDays: { duration: { days: 90 } },
  },
)
export type PlanningViewPeriod = KeyOf<typeof PlanningViewPeriod>

/** The first and the last day in Amsterdam of the period around a date. */
export function getPeriodRange(
  { getFirstDate, duration }: Pick<ViewPeriodMeta, 'getFirstDate' | 'duration'>,
  date: Date,
): [first: Date, last: Date] {
  const day = startOfDay(date)
  const first = getFirstDate?.(day) ?? day
  return [first, add(first, { ...duration, days: (duration.days ?? 0) - 1 })]
}
