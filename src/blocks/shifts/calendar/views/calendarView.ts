/*
 * Registers the five ways to draw a calendar's days, each with an icon, and derives the type of
 * their keys.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'

/** How a calendar page draws its days. */
export const CalendarView = registerEnum(
  'CalendarView',
  ['TwoDays', 'Week', 'TenDays', 'Month', 'List'] as const,
  {
    TwoDays: { icon: 'calendar-day' },
    Week: { icon: 'calendar-week' },
    TenDays: { icon: 'calendar-star' },
    Month: { icon: 'calendar' },
    List: { icon: 'list-ul' },
  },
)
export type CalendarView = KeyOf<typeof CalendarView>
