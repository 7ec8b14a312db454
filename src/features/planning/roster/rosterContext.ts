import { createContext, useContext } from 'react'
import type { FilterQuery } from '@/core/filter/query'
import type { Location } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { Role } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import type { RosterViewPeriod } from './rosterViewPeriod'
import type { RosterRow, ShiftsByDate } from './rows/rosterRow'
import type { RosterSortWorkersBy } from './rows/sortWorkersBy'
import type { RosterAtoms } from './useRosterAtoms'

export interface RosterProviderProps {
  locations: Location[]
  /** Without them, every role shows. */
  roles?: Role[]
  planningPool?: Pool
  /** Which of the shifts show. */
  shiftFilter?: FilterQuery
}

/** In pixels. */
interface RosterSections {
  dates: { height: number; columnWidth: number }
  workers: { width: number }
  openShifts: { rowHeight: number }
}

export interface RosterContextValue extends Omit<RosterProviderProps, 'shiftFilter'> {
  /** By time. */
  shifts: Shift[]
  workers: RosterRow[]
  openShiftsPerDate: ShiftsByDate
  viewDate: Date
  setViewDate: (date: Date) => void
  viewPeriod: RosterViewPeriod
  setViewPeriod: (period: RosterViewPeriod) => void
  viewDateRange: [first: Date, last: Date]
  /** Each has a column. */
  viewDates: ApiDate[]
  sections: RosterSections
  viewIsCompact: boolean
  setViewIsCompact: (isCompact: boolean) => void
  sortWorkersBy: RosterSortWorkersBy
  setSortWorkersBy: (sortKey: RosterSortWorkersBy) => void
  showConceptBookings: boolean
  setShowConceptBookings: (isShown: boolean) => void
  atoms: RosterAtoms
}

export const RosterContext = createContext<RosterContextValue | null>(null)

export function useRoster(): RosterContextValue {
  const roster = useContext(RosterContext)
  if (!roster) throw new Error('Missing RosterProvider')
  return roster
}
