import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { PlanningViewPeriod } from '../board/viewPeriod'

const { Week, TwoWeeks, Month } = PlanningViewPeriod.enum
const weekColumns = { default: 135, compact: 80 }

/** What the roster shows at once, with the widths of a date's column in pixels. */
export const RosterViewPeriod = registerEnum('RosterViewPeriod', ['Week', 'TwoWeeks', 'Month'], {
  Week: { ...Week, cellWidth: weekColumns },
  TwoWeeks: { ...TwoWeeks, cellWidth: weekColumns },
  Month: { ...Month, cellWidth: { default: 100, compact: 50 } },
})
export type RosterViewPeriod = KeyOf<typeof RosterViewPeriod>
