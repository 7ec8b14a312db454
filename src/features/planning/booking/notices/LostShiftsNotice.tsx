import { isEqual, uniq } from 'es-toolkit'
import { useStore } from 'jotai'
import { useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSync } from '@/core/store/context'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import type { Action } from '@/ui/actions/action'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useCreateBookings } from '../createBookings'
import { useBookShiftsPayload } from '../useBookShiftsPayload'
import type { LostLine } from './lostLines'
import { ShiftLinesNotice } from './ShiftLinesNotice'

/** What may be booked as it is now. */
const changes: readonly LostLine['reason'][] = ['ShiftIsTaken', 'RateHasChanged', 'PlacementHasEnded']

/** Says which shifts went to someone else meanwhile. */
export function LostShiftsNotice({ lostLines }: { lostLines: readonly LostLine[] }) {
  const { t, word } = useI18n('modules.bookings.create-bookings.lost')
  const { onSubmit, onRefresh } = useCreateBookings()
  const hasChanges = useHasChanges()
  const sync = useSync()
  const feedback = useFeedback()
  const canBePreparedAnew = lostLines.some(({ reason }) => changes.includes(reason))
  const bookingIds = uniq(compact(lostLines.map(({ bookingId }) => bookingId)))
  const showBooking: Action = {
    key: 'show-booking',
    icon: modelIcons.booking.icon,
    label: t('show-booking', { count: bookingIds.length }),
    uri: staffRoutes.shifts.bookingConfirmation(bookingIds),
  }

  async function handleRefresh() {
    // first: what is typed while it takes long would go unasked
    await sync()
    if (hasChanges() && !(await feedback?.showConfirmDialog({ message: t('drop-changes') }))) return
    onRefresh()
  }

  return (
    <ShiftLinesNotice
      title={t('title', { count: lostLines.length })}
      lines={lostLines.map(({ line, reason }) => ({
        line,
        reason: t(reason, { worker: getWorkerName(line.worker) }),
      }))}
      actions={compact<Action>([
        // a reload of the window would empty the forms of other tabs, and lose shifts that are made here
        (onSubmit || canBePreparedAnew) && {
          key: 'refresh',
          icon: 'refresh',
          label: word('refresh'),
          onAction: handleRefresh,
        },
        bookingIds.length > 0 && showBooking,
      ])}
    />
  )
}

/** Tells whether notes, rates or contacts are others than those that were prepared. */
function useHasChanges(): () => boolean {
  const store = useStore()
  const payloadAtom = useBookShiftsPayload()
  const [prepared] = useState(() => store.get(payloadAtom))
  return () => !isEqual(store.get(payloadAtom), prepared)
}
