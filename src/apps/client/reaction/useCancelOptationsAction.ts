/*
 * Builds the action that turns down answers on the server and then updates what the client sees.
 * On success it takes the worker out of the choice made for those shifts, shows a toast and
 * returns where to go next. It compares the shifts of a render with those in the store by then, to
 * notice a booking made in the meantime.
 */
import { useSetAtom, useStore } from 'jotai'
import { useServerAction } from '@/core/actions/useServerAction'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import { useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import type { Optation } from '@/domain/records/people'
import type { Action } from '@/ui/actions/action'
import { findBookedShift, useChoiceAtom, withoutChosen } from '../requests/model/workerChoice'

interface CancelOptationsOptions extends Action {
  /** Of one worker. */
  optations: readonly Optation[]
  /** False turns them down without asking. */
  confirm?: boolean
  redirectTo?: string | ((optations: readonly Optation[]) => string)
}

/** Gives the action that turns down a worker's answers to some shifts of a request. */
export function useCancelOptationsAction(requestPath: string): (options: CancelOptationsOptions) => Action {
  const { t } = useI18n('client.requests.optation')
  const workers = useSyncResource('workers')
  const earlierShifts = useSyncResource('shifts')
  const setChoice = useSetAtom(useChoiceAtom(requestPath))
  const feedback = useFeedback()
  const store = useStore()
  // Just the atom, so that onSuccess can read its value at that later time. Without it the list is
  // empty and no booking is noticed.
  const shiftsAtom = useSyncContext()?.resources.shifts?.state.all
  const cancelOptations = useServerAction<'cancel_optations', CancelOptationsOptions>({
    action: 'cancel_optations',
    prepareData: ({ optations }) => ({ optation_ids: optations.map(({ id }) => id) }),
    toastMessage: false,
    onSuccess: (_response, { optations, redirectTo }) => {
      const turnedDown = optations.map((each) => ({ shiftId: each.shift_id, workerId: each.worker_id }))
      setChoice((choice) => withoutChosen(choice, turnedDown))
      // All answers are of one worker, so the first gives the name.
      const name = getWorkerName(workers.find(({ id }) => id === optations[0]?.worker_id))
      const shifts = shiftsAtom ? store.get(shiftsAtom) : []
      // a colleague or the agency was first: the worker comes all the same
      const wasFirst = turnedDown.some((one) => {
        // Turning down shift 5 while the worker is now booked on 5 counts. A booking found on
        // shift 8 instead counts only if there was none before.
        const booked = findBookedShift(one, shifts)
        // or already worked then, on another shift just like it
        return booked && (booked.id === one.shiftId || !findBookedShift(one, earlierShifts))
      })
      if (wasFirst) {
        feedback?.toast.warn(t('booked-meanwhile', { name }), { autoClose: false })
      } else {
        feedback?.toast.success(t('cancel-optations-success', { name }))
      }
      return typeof redirectTo === 'function' ? redirectTo(optations) : redirectTo
    },
  })
  return (options) => {
    // Taken out so that it doesn't end up in the action; onSuccess still gets it through options.
    const { optations, confirm = true, redirectTo: _, ...action } = options
    // The caller's own fields come last and so replace these defaults, such as the label.
    return {
      key: `cancel-optations-${optations.map(({ id }) => id).join('/')}`,
      label: t('cancel-optations'),
      variant: 'danger',
      icon: 'thumbs-down',
      confirmMessage: confirm && t('cancel-optations-confirm', { count: optations.length }),
      onAction: () => cancelOptations(options),
      ...action,
    }
  }
}
