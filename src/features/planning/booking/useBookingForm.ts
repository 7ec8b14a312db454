import { useStore } from 'jotai'
import { postActionForRecords } from '@/core/actions/postAction'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { useWrite } from '@/core/actions/useWrite'
import { dateFormats } from '@/core/dates/format'
import { useFeedback } from '@/core/feedback/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSync } from '@/core/store/context'
import { getWorkerName } from '@/core/titles/personName'
import type { BookShiftsRequest } from '@/domain/actions/bookings'
import { withBoardDay } from '@/domain/cells/shiftPlanningUri'
import type { Booking } from '@/domain/records/shifts'
import type { FormApi } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'
import { tellRefusedRow } from '@/ui/forms/recordRows'
import { useBookingCards, useCreateBookings } from './createBookings'
import type { LostLine } from './notices/lostLines'
import { useBookShiftsPayload } from './useBookShiftsPayload'

const bookShifts = (request: BookShiftsRequest) => postActionForRecords('book_shifts', request)

/** What would be booked as it was before a colleague changed it, or once more after an answer that got lost. */
const outdated: LostLine['reason'][] = [
  'IsBooked',
  'ShiftIsTaken',
  'WorkerIsGone',
  'PlacementHasEnded',
  'RateHasChanged',
]

/**
 * Books all that the screen shows, at once; not while an input shows another amount than it gives, nor a shift that
 * has other times by now.
 */
export function useBookingForm(lostLines: readonly LostLine[]): FormApi {
  const { t } = useI18n('modules.bookings.create-bookings')
  const { onSubmit, setIsSubmitted } = useCreateBookings()
  const [poolId] = useQueryParam({ name: 'pool', castAs: 'number' })
  const [boardDay] = useQueryParam({ name: 'datum' })
  const payloadAtom = useBookShiftsPayload()
  const lines = useBookingCards().flatMap(({ shifts }) => shifts)
  const { formatDate } = useLocale()
  const store = useStore()
  const feedback = useFeedback()
  const sync = useSync()
  const book = useWrite<BookShiftsRequest, Booking[]>(onSubmit ?? bookShifts, {
    // who books in another way makes the shifts along with it
    makesRecords: onSubmit !== undefined,
    toastMessage: false,
    redirectTo: null,
    onSuccess: (bookings) => {
      feedback?.toast.success(t('booked', { count: bookings.length }))
      return withBoardDay(staffRoutes.shifts.bookingConfirmation(bookings, poolId), boardDay)
    },
  })
  const isAllLost = lostLines.length === lines.length
  const isAllBooked = isAllLost && lostLines.every(({ reason }) => reason === 'IsBooked')
  // nothing would be left, or who books in another way needs all shifts
  const mustStay = isAllLost || onSubmit !== undefined
  function nameLine(place: number) {
    const line = lines[place]
    return (
      line &&
      `${formatDate(line.shift.date, dateFormats.friendlyWithShortWeekDay)}, ${getWorkerName(line.worker)}`
    )
  }
  return useForm({
    onSubmit: async () => {
      if (lostLines.some(({ reason }) => outdated.includes(reason))) {
        const problem = isAllBooked ? 'all-booked' : mustStay ? 'hold-all' : 'hold'
        return void feedback?.showError(t(`lost.${problem}`))
      }
      setIsSubmitted(true)
      try {
        await book(store.get(payloadAtom))
      } catch (error) {
        // the records then show what was taken
        void sync()
        setIsSubmitted(false)
        // the form asks before it all goes again
        if (error instanceof UnansweredWrite && error.question) throw error
        void feedback?.showError(tellRefusedRow(error, 'shifts', nameLine))
      }
    },
  })
}
