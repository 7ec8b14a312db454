/*
 * Splits the lost workers by whether a booked shift is found for them in the store, and shows each
 * group in its own callout. ChosenDays then turns a group into lines, joining the chosen pairs of
 * shift and worker with the store's shifts and workers. A group without members gets no callout.
 */
import { compact, groupBy, partition, uniq } from 'es-toolkit'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useSyncModels, useSyncResource } from '@/core/store/readers'
import { mark } from '@/core/text/labelled'
import type { Action } from '@/ui/actions/action'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useNameOfCandidate } from '../model/useNameOfCandidate'
import { type ChosenWorker, findBookedShift } from '../model/workerChoice'

interface LostWorkersNoticeProps {
  lost: readonly ChosenWorker[]
  actions?: readonly Action[]
}

/**
 * Says which chosen workers can't be booked any more, and for which days. Those who are to work then are told
 * apart: the answer to their booking may not have come, and nobody should be booked in their place.
 */
export function LostWorkersNotice({ lost, actions = [] }: LostWorkersNoticeProps) {
  const { t } = useI18n('client.requests')
  const shifts = useSyncResource('shifts')
  // Keyed by the chosen pair itself, not by worker: one worker may be lost on several shifts and
  // booked on just some of them.
  const bookedShifts = new Map(lost.map((one) => [one, findBookedShift(one, shifts)]))
  const [booked, others] = partition(lost, (one) => bookedShifts.get(one))
  // Several workers can share a booking, so ids 8, 8 and 9 count as two. A booked shift without a
  // booking id still puts its worker in this callout, but adds nothing to the link.
  const bookingIds = uniq(compact(booked.map((one) => bookedShifts.get(one)?.booking_id)))
  const showBooking: Action = {
    key: 'booking',
    icon: 'handshake',
    label: t('booked-workers.show', { count: bookingIds.length }),
    uri: clientRoutes.requests.bookingConfirmation(bookingIds),
  }
  // The caller's actions appear once: under the warning if there is one, otherwise under the
  // booked workers.
  return (
    <Flex vertical gap={2}>
      {booked.length > 0 && (
        <Callout
          variant="success"
          icon="handshake"
          title={t('booked-workers.title')}
          actions={[...(bookingIds.length ? [showBooking] : []), ...(others.length ? [] : actions)]}
        >
          <ChosenDays chosen={booked} />
        </Callout>
      )}
      {others.length > 0 && (
        <Callout
          variant="warning"
          icon="calendar-times"
          title={t('lost-workers.title')}
          message={t('lost-workers.message')}
          actions={actions}
        >
          <ChosenDays chosen={others} />
        </Callout>
      )}
    </Flex>
  )
}

/** A line for each worker, with the days that they were chosen for. */
function ChosenDays({ chosen }: { chosen: readonly ChosenWorker[] }) {
  const { formatDate } = useLocale()
  const shifts = useSyncModels(
    'shifts',
    chosen.map(({ shiftId }) => shiftId),
  )
  // A shift that the store doesn't return has no entry here, and its day is left out of the line
  // below.
  const datesByShift = new Map(shifts.map(({ id, date }) => [id, formatDate(date)]))
  const nameOf = useNameOfCandidate(shifts[0]?.location)
  const chosenByWorker = groupBy(chosen, ({ workerId }) => workerId)
  // Object keys are strings, so the worker ids have to become numbers again before the store is
  // asked for them.
  const workers = useSyncModels('workers', Object.keys(chosenByWorker).map(Number))
  return workers.map((worker) => (
    <div key={worker.id}>
      <strong>{nameOf(worker)}</strong>
      {mark(':')}{' '}
      {chosenByWorker[worker.id]?.flatMap(({ shiftId }) => datesByShift.get(shiftId) ?? []).join(', ')}
    </div>
  ))
}
