/*
 * Shows a worker as a user label, from the record passed in if that carries its user and otherwise
 * from the store.
 */
import { useSyncModel } from '@/core/store/readers'
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { useNameOfWorker } from './namesakes'
import { type LabelTarget, useLabelTarget } from './recordPage'
import { UserLabel, type UserLabelProps } from './UserLabel'

interface WorkerLabelProps extends Omit<UserLabelProps, 'user' | 'name'>, LabelTarget {
  /** Without its user the store's record is shown. */
  worker?: Pick<Worker, 'id' | 'user'> | null
  id?: RecordId | null
}

export function WorkerLabel({ worker, id = worker?.id, link, linkTo, ...label }: WorkerLabelProps) {
  // A hook can't be skipped, so null in place of the resource turns the lookup off when the user
  // is already at hand.
  const stored = useSyncModel(worker?.user ? null : 'workers', id)
  const shown = worker?.user ? worker : stored
  const page = useLabelTarget('workers', shown, { link, linkTo })
  const nameOf = useNameOfWorker()
  return <UserLabel {...label} user={shown?.user} name={nameOf(shown)} linkTo={page} />
}
