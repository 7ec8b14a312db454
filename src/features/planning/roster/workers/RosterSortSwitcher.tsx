import { SortSwitcher } from '../../workers/SortSwitcher'
import { useRoster } from '../rosterContext'
import { RosterSortWorkersBy } from '../rows/sortWorkersBy'

export function RosterSortSwitcher() {
  const { sortWorkersBy, setSortWorkersBy } = useRoster()
  return <SortSwitcher enumeration={RosterSortWorkersBy} value={sortWorkersBy} onChange={setSortWorkersBy} />
}
