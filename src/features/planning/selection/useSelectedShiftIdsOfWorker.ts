import { selectAtom } from 'jotai/utils'
import { useMemo } from 'react'
import { isSameValue } from '@/core/util/lists'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import type { RecordId } from '@/domain/records/values'
import { usePlanning } from '../board/planningContext'
import { listSelectedCells } from './selectionRules'

/** The shifts on which a worker is selected; the same list for as long as its ids are. */
export function useSelectedShiftIdsOfWorker(workerId: RecordId): RecordId[] {
  const { selectionAtom } = usePlanning().atoms
  const shiftIdsAtom = useMemo(
    () =>
      selectAtom(
        selectionAtom,
        (selection) =>
          listSelectedCells(selection).flatMap((cell) => (cell.workerId === workerId ? cell.shiftId : [])),
        isSameValue,
      ),
    [selectionAtom, workerId],
  )
  return usePlainAtomValue(shiftIdsAtom)
}
