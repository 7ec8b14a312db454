/*
 * Registers the Month and Planning views with an icon each, and derives a type from their keys.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'

/** How a worker sees their calendar. */
export const WorkerCalendarView = registerEnum('WorkerCalendarView', ['Month', 'Planning'] as const, {
  Month: { icon: 'calendar-alt' },
  Planning: { icon: 'list-alt' },
})
export type WorkerCalendarView = KeyOf<typeof WorkerCalendarView>
