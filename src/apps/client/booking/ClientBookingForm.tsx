/*
 * Takes the selection from the address through to a booking on the server. ClientBookingForm looks
 * it up in the store, drops who was left out, and splits the rest into what can be booked and what
 * is lost; BookingFields then holds the form, and NothingToBook explains an empty result. Two
 * things live outside the form: the workers left out, in the query, and the client's choice for
 * the request, in an atom by the request's path. Leaving a worker out updates both, while a
 * successful booking changes only the choice.
 */
import { differenceWith, isEqual, sortBy, uniqBy } from 'es-toolkit'
import { useAtomValue, useSetAtom } from 'jotai'
import { useMemo } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useKeptRecord } from '@/core/actions/vanishingRecords'
import { useI18n } from '@/core/i18n/useI18n'
import { formatQuery } from '@/core/query/queryText'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useHistory } from '@/core/router/context'
import type { BookingSelectionEntry } from '@/core/routes/bookingSelection'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useIsStoreOutdated, useSync } from '@/core/store/context'
import { useSyncResource } from '@/core/store/readers'
import { useRemoved } from '@/core/util/useRemoved'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { useClientOpenShifts, useLocationContacts } from '@/domain/clients/currentClient'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import { useClientsHearOfBookings } from '@/domain/messages/useMessageConfigurations'
import { useServerShiftRates } from '@/domain/rates/shift/serverShiftRates'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useCurrentClientContact } from '@/domain/shifts/permissions'
import { isOpenShift } from '@/domain/shifts/rules'
import { BookingCardGrid } from '@/features/planning/booking/BookingCardFrame'
import type { Action } from '@/ui/actions/action'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import { placeRowErrors } from '@/ui/forms/recordRows'
import { Box } from '@/ui/primitives/layout/Box'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { Callout } from '@/ui/primitives/notices/Callout'
import { NotFoundContent } from '@/ui/primitives/notices/NotFoundContent'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { LostWorkersNotice } from '../requests/choice/LostWorkersNotice'
import {
  type ChosenWorker,
  findBookedShift,
  useChoiceAtom,
  withoutChosen,
} from '../requests/model/workerChoice'
import { RequestEditorsOnly } from '../requests/RequestEditorsOnly'
import { BookedShiftsView } from './BookedShiftsView'
import { BookingWorkerCard } from './BookingWorkerCard'
import {
  type ClientBookingData,
  findPossibleBookings,
  findSelectedBookings,
  listChosen,
  type SelectedBooking,
  toBookShiftsRequest,
} from './bookingRequest'
import { DoubleBookingsNotice } from './DoubleBookingsNotice'
import { ServerShiftRatesProvider } from './ServerShiftRatesProvider'

const namespace = 'client.create-bookings'

/** Books the workers that a client chose for a request. */
export function ClientBookingForm({ selection }: { selection: readonly BookingSelectionEntry[] }) {
  const workers = useSyncResource('workers')
  const shifts = useSyncResource('shifts')
  const openShifts = useClientOpenShifts()
  const isOutdated = useIsStoreOutdated()
  const [leftOutIds, leaveOut] = useLeftOutWorkers()
  // Everyone in the selection, also those left out since: the prices are asked for this list, and
  // it still yields a shift when nobody can be booked.
  const chosen = useMemo(() => findSelectedBookings(selection, workers, shifts), [selection, workers, shifts])
  const wanted = useMemo(
    () => chosen.filter(({ worker }) => !leftOutIds.includes(worker.id)),
    [chosen, leftOutIds],
  )
  // Any shift will do to find the choice, as those of one selection are taken to belong to one
  // request.
  const [anyShift] = chosen.flatMap((booking) => booking.shifts)
  const choice = useAtomValue(useChoiceAtom(anyShift ? getShiftPlanningUri(anyShift, 'Client') : ''))
  // Compares what was wanted with what can still be booked, by content, so the two lists needn't
  // share objects. If worker 12 was wanted on shifts 7 and 3 and only 7 is possible, 12 on 3 ends
  // up in lost. Without a single booking the result is undefined rather than an empty list, which
  // is what leads to NothingToBook.
  const left = useMemo(() => {
    const bookings = findPossibleBookings(wanted, openShifts, choice)
    const lost = differenceWith(listChosen(wanted), listChosen(bookings), isEqual)
    return bookings.length ? { bookings, lost } : undefined
  }, [wanted, openShifts, choice])
  // while they are being booked, the bookings stay in sight
  const shown = useKeptRecord(left, selection.map(({ workerId }) => workerId).join())
  // Falls back on the chosen shifts, so that the way back to the request is known even if nothing
  // can be booked.
  const [first] = (shown?.bookings ?? chosen).flatMap((booking) => booking.shifts)
  // what is missing may come with the next sync
  if (!first) return isOutdated ? <LoadingScreen /> : <NotFoundContent />
  const requestPath = getShiftPlanningUri(first, 'Client')
  return (
    <RequestEditorsOnly locationId={first.location_id} requestPath={requestPath}>
      {shown ? (
        <ServerShiftRatesProvider
          // those of all who were chosen: the prices needn't be asked again for fewer
          workers={chosen.map(({ worker }) => worker)}
          shifts={uniqBy(
            chosen.flatMap((booking) => booking.shifts),
            ({ id }) => id,
          )}
          retriesFailed
        >
          <BookingFields {...shown} firstShift={first} requestPath={requestPath} onLeaveOut={leaveOut} />
        </ServerShiftRatesProvider>
      ) : (
        <NothingToBook chosen={wanted} requestPath={requestPath} />
      )}
    </RequestEditorsOnly>
  )
}

/**
 * One array for all renders: a new one each time would make the memo of wanted run again, and with
 * it those that follow.
 */
const noWorkers: RecordId[] = []

/** They are in the address: whoever comes back to the page, or loads it anew, isn't offered them again. */
function useLeftOutWorkers() {
  const history = useHistory()
  const name = 'zonder'
  const [ids = noWorkers] = useQueryParam({ name, castAs: 'array<number>' })
  // Replaces the history entry, so the back button doesn't pass through each worker left out. The
  // search is made from this parameter alone: 12 left out first and 13 next are joined as 12+13.
  const leaveOut = (workerId: RecordId) =>
    history.replace({ ...history.location, search: formatQuery({ [name]: [...ids, workerId].join('+') }) })
  return [ids, leaveOut] as const
}

/** Tells why, also to whoever goes back after booking. */
function NothingToBook({ chosen, requestPath }: { chosen: readonly SelectedBooking[]; requestPath: string }) {
  const { t } = useI18n('client')
  const allShifts = useSyncResource('shifts')
  const lost = listChosen(chosen)
  // If any of the shifts is still open, the request can still be worked on and the button leads to
  // it, otherwise to the list of requests.
  const hasOpenShifts = chosen.some(({ shifts }) => shifts.some(isOpenShift))
  // Whoever goes back after booking finds the shifts closed, but by these very workers: that calls
  // for the notice about the workers, not the warning that the shifts are gone.
  const isBooked = lost.some((one) => findBookedShift(one, allShifts))
  const back: Action = {
    key: 'back',
    icon: 'arrow-left',
    label: t(hasOpenShifts ? 'requests.optation.view-request' : 'create-bookings.no-longer-open.requests'),
    uri: hasOpenShifts ? requestPath : clientRoutes.requests.index,
  }
  return (
    <Box padding={2}>
      {hasOpenShifts || isBooked ? (
        <LostWorkersNotice lost={lost} actions={[back]} />
      ) : (
        <Callout
          variant="warning"
          icon="calendar-times"
          message={t('create-bookings.no-longer-open.message')}
          actions={[back]}
        />
      )}
    </Box>
  )
}

interface BookingFieldsProps {
  bookings: readonly SelectedBooking[]
  /** Those who were chosen too, but can't be booked any more. */
  lost: readonly ChosenWorker[]
  /** Tells where and for which job the booking is. */
  firstShift: Shift
  requestPath: string
  onLeaveOut: (workerId: RecordId) => void
}

const primaryRoles = ['PrimaryContact'] as const

function BookingFields({ bookings, lost, firstShift, requestPath, onLeaveOut }: BookingFieldsProps) {
  const { t } = useI18n(namespace)
  const setChoice = useSetAtom(useChoiceAtom(requestPath))
  const { location_id } = firstShift
  const isClientTold = useClientsHearOfBookings()
  // Undefined prices don't hold up the submit button, and neither do prices still loading if they
  // are hidden from the contact.
  const prices = useServerShiftRates()
  const hidesRates = useCurrentClientContact(true)?.flags?.hide_rates
  // nobody books at a price that is still to come
  const awaitsPrice = prices?.isLoading && !hidesRates
  const primaryContacts = useLocationContacts({ location: location_id, roles: primaryRoles })
  // Rows are keyed by worker id, not by position, so a row keeps its fields when another one goes.
  // Worker 12 on shifts 7 and 3 becomes the row bookings.12 with those two shift ids. The
  // location's primary contacts are selected from the start.
  const initialData = useMemo(
    (): ClientBookingData => ({
      bookings: Object.fromEntries(
        bookings.map(({ worker, shifts }) => [
          worker.id,
          { worker_id: worker.id, shift_ids: shifts.map(({ id }) => id), notes_for_worker: '' },
        ]),
      ),
      client_contact_user_ids: primaryContacts.map(({ user_id }) => user_id),
    }),
    [bookings, primaryContacts],
  )
  const book = useServerAction({
    action: 'book_shifts',
    deserialize: true,
    prepareData: (data: ClientBookingData) =>
      toBookShiftsRequest(
        data,
        bookings.map(({ worker }) => worker),
        firstShift,
      ),
    redirectTo: ({ records }) => clientRoutes.requests.bookingConfirmation(records),
    // Starts from the choice as it is by then, not as it was at the last render.
    onSuccess: () => setChoice((choice) => withoutChosen(choice, listChosen(bookings))),
    // the page then shows who can't be booked any more
    onOutdated: useSync(),
    isOutdatedWhenRefused: true,
  })
  async function handleSubmit(data: ClientBookingData) {
    try {
      await book(data)
    } catch (error) {
      // The form keys its rows by worker, so placeRowErrors needs the ids, in the order of the
      // bookings. The error is thrown on, or else handleSubmit would end as if the booking had
      // gone through.
      const sentIds = bookings.map(({ worker }) => worker.id)
      throw placeRowErrors(error, 'bookings', sentIds)
    }
  }

  const form = useForm<ClientBookingData>({ initialData, onSubmit: handleSubmit, notice: () => lost })
  // Runs when a worker is left out or gets lost: if 12 goes, the pattern bookings.12.* covers the
  // note on their card.
  useRemoved(
    bookings,
    ({ worker }) => worker.id,
    // what was wrong with them can't be mended
    (removed) => form.unregister(removed.map(({ worker }) => `bookings.${worker.id}.*`)),
  )
  // One line for each pair of worker and shift, so two workers on three shifts give six. The
  // worker's id comes after the spread, to win over the one in the shift.
  const lines = bookings.flatMap(({ worker, shifts }) =>
    shifts.map((shift) => ({ ...shift, worker, worker_id: worker.id })),
  )
  // Both steps are needed: the address keeps the worker out of this page, also after a reload,
  // while the choice would otherwise still contain them.
  const leaveOut = (booking: SelectedBooking) => {
    onLeaveOut(booking.worker.id)
    setChoice((choice) => withoutChosen(choice, listChosen([booking])))
  }
  // A single remaining worker can't be left out, so the form keeps a booking to send. The contacts
  // show unless it is plainly false that clients are told. The lines come grouped by worker, and
  // sortBy puts them in order of time.
  return (
    <FormPanel
      form={form}
      actions={{
        submit: { label: t('submit'), icon: 'handshake', variant: 'success', disabled: awaitsPrice },
      }}
    >
      <FormSection>
        {lost.length > 0 && <LostWorkersNotice lost={lost} />}
        <DoubleBookingsNotice bookings={bookings} requestPath={requestPath} />
        <Callout
          icon="badge-check"
          title={t('banner.title')}
          message={t('banner.message', { count: bookings.length })}
        />
        <BookingCardGrid>
          {bookings.map((booking) => (
            <BookingWorkerCard
              key={booking.worker.id}
              {...booking}
              onLeaveOut={bookings.length > 1 ? () => leaveOut(booking) : undefined}
            />
          ))}
        </BookingCardGrid>
        {isClientTold !== false && (
          <FormSection sub title={t('communication.title')} icon="envelope">
            <Markdown source={t('communication.intro')} />
            <FormField name="client_contact_user_ids">
              <ClientContactSelect
                multiple
                valueAttribute="user_id"
                locationId={location_id}
                placeholder={t('client-contacts.placeholder')}
                noOptionsPlaceholder={t('client-contacts.no-options')}
              />
            </FormField>
          </FormSection>
        )}
      </FormSection>
      <FormSection title={t('shifts.title')} icon="calendar">
        <BookedShiftsView shifts={sortBy(lines, ['starts_at'])} hideWorker={bookings.length === 1} />
      </FormSection>
    </FormPanel>
  )
}
