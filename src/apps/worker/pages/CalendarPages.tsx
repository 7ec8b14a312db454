// The worker's pages of planned work.
import { useState } from 'react'
import { dateFormats, formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useGoBack } from '@/core/routes/useGoBack'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useCoreScreens } from '@/core/screens/context'
import { useIsStoreOutdated } from '@/core/store/context'
import { useSyncModel } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import type { Shift } from '@/domain/records/shifts'
import { isBookedShift } from '@/domain/shifts/rules'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { Button } from '@/ui/buttons/Button'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Redirect } from '../../Redirect'
import { WorkerCalendar } from '../calendar/WorkerCalendar'
import { BookedShiftDetails } from '../shift-details/BookedShiftDetails'

export const WorkerCalendarPage = () => (
  <Page scroll={false}>
    <WorkerCalendar />
  </Page>
)

/**
 * Settles on one of four outcomes: the details of a booking that stands, a redirect to a booking
 * that replaced it, a notice that it is gone, or the loading or not-found screen. The returns in
 * between come after the last hook, since React needs the same hooks in the same order on every
 * render.
 */
export function WorkerCalendarShiftPage() {
  const { t, word } = useI18n('worker')
  const { formatDate } = useLocale()
  // A missing parameter becomes NaN, which equals nothing, so the comparisons with lastPlanned
  // below then fail.
  const id = Number(usePageRoute()?.match.params.shift)
  const worker = useAuthenticatedWorker()
  const current = useSyncModel('shifts', id)
  // the store also holds what others got that the worker responded to
  const planned = current && isBookedShift(current) && current.worker_id === worker.id ? current : undefined
  // Holds the booking as it was last seen in this worker's calendar, so that the page can still
  // tell about it after the store drops it or gives it to somebody else.
  const [lastPlanned, setLastPlanned] = useState<Shift>()
  // Setting state while rendering makes React render again at once. The comparison ends that: in
  // the second pass both are the same object. Without it the page would render forever.
  if (planned && planned !== lastPlanned) setLastPlanned(planned)
  // Bookings of this worker at other moments are in here too; the overlap with the shift is worked
  // out further down.
  const ownShifts = useSyncFilteredModels('shifts', { worker_id: worker.id }).filter(isBookedShift)
  const goBack = useGoBack()
  const isOutdated = useIsStoreOutdated()
  const { LoadingScreen } = useCoreScreens()
  // it may also be gone altogether
  const shift = current ?? (lastPlanned?.id === id ? lastPlanned : undefined)
  // A cancelled shift passes whoever it belongs to. With any other status the page must have seen
  // it planned earlier, under this same id, so an open shift that is opened directly isn't
  // reported as lost.
  const wasPlanned = shift?.status === 'Cancelled' || lastPlanned?.id === id
  // a booking that a message tells of may come with the next sync that succeeds
  if (!shift || !wasPlanned) return isOutdated ? <LoadingScreen /> : <NotFoundPage />
  // who was booked anew at that time isn't free after all
  const others = planned ? [] : getOverlappingShifts(ownShifts, [shift])
  // The same location at an overlapping time counts as the same work booked again: with shift 11
  // cancelled and shift 12 booked there, the page moves on to 12. Overlapping work at another
  // location becomes a button instead.
  const renewed = others.find(({ location_id }) => location_id === shift.location_id)
  if (renewed) return <Redirect to={workerAppRoutes.calendar.shift(renewed.id)} />
  // Shared by the action in the header and the button at the bottom, which both call goBack.
  const back = { key: 'back', icon: 'arrow-left', label: word('back') } as const
  return (
    <Page
      title={t('page-titles.calendar>shift', { date: formatDate(shift.date) })}
      actions={[{ ...back, onAction: goBack }]}
    >
      {planned ? <BookedShiftDetails shift={planned} /> : <GoneShiftNotice shift={shift} />}
      <Flex vertical alignItems="center" gap={3} padding={3}>
        {others.map((other) => (
          <WorksElsewhereLink key={other.id} shift={other} />
        ))}
        <Button plain icon={back.icon} label={back.label} onClick={goBack} />
      </Flex>
    </Page>
  )
}

/** As when a location closes and its people go to another one. */
function WorksElsewhereLink({ shift }: { shift: Shift }) {
  const { t } = useI18n('components.worker-calendar.gone-shift')
  const place = getLocationTitle(shift.location)
  return (
    <Button
      icon={modelIcons.booking.icon}
      label={t('works-elsewhere', { place, times: formatShiftTimes(shift) })}
      linkTo={workerAppRoutes.calendar.shift(shift.id)}
    />
  )
}

/** For who was to work it: it stood in their calendar. */
function GoneShiftNotice({ shift }: { shift: Shift }) {
  // A status other than Cancelled means that the shift itself may go on, but without this worker.
  const { t } = useI18n('components.worker-calendar.gone-shift')
  const { formatDate } = useLocale()
  return (
    <Callout
      margin={3}
      variant="warning"
      icon="calendar-xmark"
      title={t(shift.status === 'Cancelled' ? 'cancelled' : 'no-longer-yours')}
      message={t('message', {
        place: shift.location?.name || shift.client?.name,
        date: formatDate(shift.date, dateFormats.friendlyWithWeekDay),
        times: formatShiftTimes(shift),
      })}
    />
  )
}
