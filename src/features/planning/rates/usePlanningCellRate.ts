import { atom, useAtomValue } from 'jotai'
import { useMemo } from 'react'
import {
  type PlanningCellIds,
  type PlanningCellRates,
  usePlanningCellRatesContext,
} from './planningCellRates'

const calculating = atom<PlanningCellRates>({ state: 'Calculating' })

/** The rates of one cell, calculated when first asked for; without a cell there is nothing to calculate. */
export function usePlanningCellRate(cell?: PlanningCellIds | null): PlanningCellRates {
  const context = usePlanningCellRatesContext()
  const [workerId, shiftId] = [cell?.workerId, cell?.shiftId]
  const rateAtom = useMemo(
    () => (context && workerId && shiftId ? context.cellSelectorFamily({ workerId, shiftId }) : calculating),
    [context, workerId, shiftId],
  )
  return useAtomValue(rateAtom)
}
