import { useSetAtom } from 'jotai'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import { useRoster } from '../rosterContext'
import type { RosterRow } from '../rows/rosterRow'

/** Whether the menu of a worker's row is open; one at a time is. */
export function useRosterMenuState(row: RosterRow) {
  const { showContextMenuForWorkerAtom } = useRoster().atoms
  const openRow = usePlainAtomValue(showContextMenuForWorkerAtom)
  const setOpenRow = useSetAtom(showContextMenuForWorkerAtom)
  const isOpen = openRow?.id === row.id
  return {
    isOpen,
    toggle: () => setOpenRow(isOpen ? null : row),
    close: () => setOpenRow(null),
  }
}
