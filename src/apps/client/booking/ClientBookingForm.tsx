import { sortBy, uniqBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useKeptRecord } from '@/core/actions/vanishingRecords'
import { useI18n } from '@/core/i18n/useI18n'
import type { BookingSelectionEntry } from '@/core/routes/bookingSelection'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { useIsStoreOutdated } from '@/core/store/context'
import { useSyncResource } from '@/core/store/readers'
import { useLocationContacts } from '@/domain/clients/currentClient'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import { ServerShiftRatesProvider } from '@/domain/rates/ServerShiftRatesProvider'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift } from '@/domain/shifts/rules'
import { BookingCardGrid } from '@/features/planning/booking/BookingCardFrame'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { FormPanel } from '@/ui/forms/FormPanel'
import { FormSection } from '@/ui/forms/FormSection'
import { Box } from '@/ui/primitives/Box'
import { Callout } from '@/ui/primitives/Callout'
import { LoadingScreen } from '@/ui/primitives/LoadingScreen'
import { Markdown } from '@/ui/primitives/Markdown'
import { NotFoundContent } from '@/ui/primitives/NotFoundContent'
import { BookedShiftsView } from './BookedShiftsView'
import { BookingWorkerCard } from './BookingWorkerCard'
import {
  type ClientBookingData,
  findSelectedBookings,
  type SelectedBooking,
  toBookShiftsRequest,
} from './bookingRequest'

const namespace = 'client.create-bookings'

/** Books the workers that a client chose for a request. */
export function ClientBookingForm({ selection }: { selection: readonly BookingSelectionEntry[] }) {
  const workers = useSyncResource('workers')
  const shifts = useSyncResource('shifts')
  const isOutdated = useIsStoreOutdated()
  const bookings = useMemo(
    () => findSelectedBookings(selection, workers, shifts),
    [selection, workers, shifts],
  )
  const selected = uniqBy(
    bookings.flatMap((booking) => booking.shifts),
    ({ id }) => id,
  )
  const [first] = selected
  // whoever goes back after booking must not be told that it is still to be done
  const isOpen = useKeptRecord(selected.find(isOpenShift), selected.map(({ id }) => id).join())
  // what is missing may come with the next sync
  if (!first) return isOutdated ? <LoadingScreen /> : <NotFoundContent />
  if (!isOpen) return <NoLongerOpenNotice />
  const workersOfBookings = bookings.map(({ worker }) => worker)
  return (
    <ServerShiftRatesProvider workers={workersOfBookings} shifts={selected}>
      <BookingFields bookings={bookings} firstShift={first} />
    </ServerShiftRatesProvider>
  )
}

function NoLongerOpenNotice() {
  const { t } = useI18n(`${namespace}.no-longer-open`)
  return (
    <Box padding={2}>
      <Callout
        variant="warning"
        icon="calendar-times"
        message={t('message')}
        actions={[
          { key: 'requests', icon: 'arrow-left', label: t('requests'), uri: clientRoutes.requests.index },
        ]}
      />
    </Box>
  )
}

interface BookingFieldsProps {
  bookings: readonly SelectedBooking[]
  /** Tells where and for which job the booking is. */
  firstShift: Shift
}

const primaryRoles = ['PrimaryContact'] as const

function BookingFields({ bookings, firstShift }: BookingFieldsProps) {
  const { t } = useI18n(namespace)
  const { location_id } = firstShift
  const primaryContacts = useLocationContacts({ location: location_id, roles: primaryRoles })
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
  })
  const form = useForm<ClientBookingData>({ initialData, onSubmit: book })
  const lines = bookings.flatMap(({ worker, shifts }) =>
    shifts.map((shift) => ({ ...shift, worker, worker_id: worker.id })),
  )
  return (
    <FormPanel
      form={form}
      actions={{ submit: { label: t('submit'), icon: 'handshake', variant: 'success' } }}
    >
      <FormSection>
        <Callout
          icon="badge-check"
          title={t('banner.title')}
          message={t('banner.message', { count: bookings.length })}
        />
        <BookingCardGrid>
          {bookings.map(({ worker, shifts }) => (
            <BookingWorkerCard key={worker.id} worker={worker} shifts={shifts} />
          ))}
        </BookingCardGrid>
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
      </FormSection>
      <FormSection title={t('shifts.title')} icon="calendar">
        <BookedShiftsView shifts={sortBy(lines, ['starts_at'])} hideWorker={bookings.length === 1} />
      </FormSection>
    </FormPanel>
  )
}
