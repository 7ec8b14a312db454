import { selectAtom } from 'jotai/utils'
import { useMemo } from 'react'
import { isSameValue } from '@/core/util/lists'
import { usePlainAtomValue } from '@/core/util/usePlainAtomValue'
import type { RecordId } from '@/domain/records/values'
import { usePlanning } from '../board/planningContext'

/** The workers who are selected on a shift; the same list for as long as its ids are. */
export function useSelectedWorkerIdsOfShift(shiftId: RecordId): RecordId[] {
  const { selectionAtom } = usePlanning().atoms
  const workerIdsAtom = useMemo(
    () =>
      selectAtom(
        selectionAtom,
        (selection) => (selection[shiftId] ?? []).map(({ workerId }) => workerId),
        isSameValue,
      ),
    [selectionAtom, shiftId],
  )
  return usePlainAtomValue(workerIdsAtom)
}
