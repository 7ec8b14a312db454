import type { Atom } from 'jotai'
import { createContext, useContext } from 'react'
import type { ShiftAmounts } from '@/domain/rates/amounts'
import type { ShiftRates } from '@/domain/rates/shift/shiftRates'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

/** What a worker would earn for a shift, and the client pay. */
export type PlanningCellRates =
  | { state: 'Calculating' }
  /** The code of the error, or the error itself when it has none. */
  | { state: 'Error'; error: unknown }
  | ({ state: 'Ready' } & ShiftRates & ShiftAmounts)

export interface PlanningCellIds {
  workerId: RecordId
  shiftId: RecordId
}

export interface PlanningCellRatesContextValue {
  /** The rates of a cell; the first reader of a worker's cells has all of them calculated. */
  cellSelectorFamily: (cell: PlanningCellIds) => Atom<PlanningCellRates>
  shifts: readonly Shift[]
}

export const PlanningCellRatesContext = createContext<PlanningCellRatesContextValue | null>(null)

/** Null outside the provider. */
export const usePlanningCellRatesContext = () => useContext(PlanningCellRatesContext)
