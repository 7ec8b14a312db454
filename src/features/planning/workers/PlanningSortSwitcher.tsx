/*
 * Ties the sort switcher to the planning context, which holds the chosen order and its setter.
 */
import { usePlanning } from '../board/planningContext'
import { PlanningSortWorkersBy } from '../candidates/sortWorkersBy'
import { SortSwitcher } from './SortSwitcher'

export function PlanningSortSwitcher() {
  const { sortWorkersBy, setSortWorkersBy } = usePlanning()
  return (
    <SortSwitcher enumeration={PlanningSortWorkersBy} value={sortWorkersBy} onChange={setSortWorkersBy} />
  )
}
