/*
 * Switches between the list of shifts and the details of those chosen from it, within the provider
 * for one worker. Going back and finishing both clear the choice, which brings the list back.
 */
import { useMemo, useState } from 'react'
import { FindWorkDetails } from '@/blocks/find-work/details/FindWorkDetails'
import { FindWorkProvider } from '@/blocks/find-work/FindWorkProvider'
import { FindWorkList } from '@/blocks/find-work/list/FindWorkList'
import { type FindWorkShift, useFindWork } from '@/domain/find-work/context'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'

/** Finds work on a worker's behalf. */
export const WorkerFindWorkTab = ({ worker }: { worker: Worker }) => (
  <FindWorkProvider worker={worker}>
    <ListOrDetails />
  </FindWorkProvider>
)

function ListOrDetails() {
  const { shifts: allShifts } = useFindWork()
  // Only ids are kept, so the details get the current shifts from the context. If none of the
  // chosen ids is there any more, the list shows again without a reset.
  const [chosenIds, setChosenIds] = useState<ReadonlySet<RecordId>>(new Set())
  // what they say of the worker's answers changes with each answer
  const shifts = useMemo(() => allShifts.filter(({ id }) => chosenIds.has(id)), [allShifts, chosenIds])
  const choose = (chosen: readonly FindWorkShift[]) => setChosenIds(new Set(chosen.map(({ id }) => id)))
  const showList = () => choose([])
  if (!shifts.length) return <FindWorkList onSelectShifts={choose} />
  return <FindWorkDetails shifts={shifts} onBack={showList} onSuccess={showList} />
}
