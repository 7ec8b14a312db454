import { useAtom } from 'jotai'
import { useRoster } from '../rosterContext'
import type { RosterRow } from '../rows/rosterRow'

/** Whether the menu of a worker's row is open; one at a time is. */
export function useRosterMenuState(row: RosterRow) {
  const [openRow, setOpenRow] = useAtom(useRoster().atoms.showContextMenuForWorkerAtom)
  const isOpen = openRow?.id === row.id
  return {
    isOpen,
    toggle: () => setOpenRow(isOpen ? null : row),
    close: () => setOpenRow(null),
  }
}
