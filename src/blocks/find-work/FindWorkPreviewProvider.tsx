import { type ReactNode, useMemo } from 'react'
import { FindWorkContext, type FindWorkContextValue } from '@/domain/find-work/context'
import type { Worker } from '@/domain/records/people'

interface FindWorkPreviewProviderProps {
  worker: Worker
  children?: ReactNode
}

const nothing = () => {}

const emptyFindWork: Omit<FindWorkContextValue, 'worker' | 'searchProfile'> = {
  shifts: [],
  groups: [],
  noShiftsPendingValidation: false,
  viewedShiftIds: [],
  registerViewedShifts: nothing,
  maxDistance: 0,
  setMaxDistance: nothing,
  disableSelection: true,
}

/**
 * Lets staff see a piece of the find-work screens as a worker would. It looks up no work, and leaves no trace
 * with the worker.
 */
export function FindWorkPreviewProvider({ worker, children }: FindWorkPreviewProviderProps) {
  const context = useMemo(
    (): FindWorkContextValue => ({
      ...emptyFindWork,
      worker,
      searchProfile: { address: worker.address, role_ids: worker.role_ids },
    }),
    [worker],
  )
  return <FindWorkContext value={context}>{children}</FindWorkContext>
}
