/*
 * Shows what a set of bookings holds, in a summary, a card for each booking and, for staff, a
 * table of the shifts. BookingDetails reads the shifts by the ids of the bookings and hands them
 * down; the parts below it add translations, lookups in the store and facts about the user. Which
 * view appears depends on that read: a loading screen, a warning that the shifts are gone, a
 * failure with a retry, or the full page. With showConfirmation, a notice of cancelled shifts and
 * a confirmation come before the rest, also when the read failed.
 */
import { uniq, uniqBy } from 'es-toolkit'
import { type ReactNode, useMemo } from 'react'
import { formatShiftsDateRange, formatSpanOfDates } from '@/blocks/shifts/cells/recordHelpers'
import { ShiftDataView } from '@/blocks/shifts/table/ShiftDataView'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { dateFormats } from '@/core/dates/format'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useCoreScreens } from '@/core/screens/context'
import { labelled } from '@/core/text/labelled'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { PropertySections } from '@/domain/display/properties/PropertySections'
import { JobLabel } from '@/domain/labels/JobLabel'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { RoleLabel } from '@/domain/labels/RoleLabel'
import { VatNote } from '@/domain/labels/VatNote'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { useBookingAudience, useWorkersHearOfBookings } from '@/domain/messages/useMessageConfigurations'
import { countPositions } from '@/domain/pools/positions'
import type { Booking, Shift } from '@/domain/records/shifts'
import { isNotCancelledShift, isSameWork } from '@/domain/shifts/rules'
import { useFromToday } from '@/domain/shifts/useShifts'
import { type EnrichedModel, useEnrichedModels } from '@/domain/store/enrichedModels'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { ReadFailure } from '@/shell/dataviews/ReadFailure'
import { modelIcons } from '@/ui/icons/modelIcons'
import { type KeyValueItem, KeyValueList } from '@/ui/lists/KeyValueList'
import { formatCurrency } from '@/ui/money'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { ContentSection } from '@/ui/primitives/layout/ContentSection'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Callout } from '@/ui/primitives/notices/Callout'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { findCommonId, getDaysOpen, listRates } from './bookingFacts'
import { type EnrichedShift, useApiShifts } from './enrichedShifts'
import { usePlanningPlace } from './usePlanningPlace'

interface BookingDetailsProps {
  bookings: readonly Booking[]
  /** Tells that the booking has just been made. */
  showConfirmation?: boolean
  /**
   * Comes first in every view except the loading screen.
   */
  children?: ReactNode
}

/**
 * Maps each field of the joined booking to the collection it is looked up in. The literal types
 * kept by `as const` carry over into JoinedBooking, so a relation added here also appears in that
 * type.
 */
const relations = { worker: 'workers', location: 'locations' } as const

type JoinedBooking = EnrichedModel<Booking, typeof relations, true>

/**
 * One shared array for as long as there are no records. A literal `[]` as the default would be a
 * new array on each render, and so look like a change to whatever compares by reference.
 */
const noShifts: Shift[] = []

const namespace = 'modules.bookings.details'

/** What was booked: in all, and for each worker. */
export function BookingDetails({ bookings, showConfirmation, children }: BookingDetailsProps) {
  const { t, word } = useI18n(namespace)
  const { LoadingScreen } = useCoreScreens()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const joined = useEnrichedModels(bookings, relations)
  // One request covers all bookings, by an IN filter on their ids. The plain records serve for
  // counts, dates and rates; the enriched ones are for the parts that show names, such as the
  // notice of cancelled shifts and the table for staff.
  const {
    records: shifts = noShifts,
    shifts: enrichedShifts,
    isLoading,
    error,
    refetch,
  } = useApiShifts({
    filter: {
      logic: 'And',
      q: [{ key: 'booking_id', type: 'Array', operator: 'IN', values: bookings.map(({ id }) => id) }],
    },
  })
  // This hook and the next must stay above the early returns, since React needs the same hooks in
  // the same order on each render. They therefore also run while the shifts are still loading.
  const calledOff = useCalledOffShifts(enrichedShifts)
  const summary = useSummary(bookings, shifts)
  if (isLoading) return <LoadingScreen />
  // Only an answer that is empty without an error means that the shifts no longer exist. After a
  // failed read an empty list says nothing, so that case goes on to the view with the retry below.
  if (!error && !shifts.length) {
    return (
      <>
        {children}
        <Callout variant="warning" icon="calendar-times" title={t('gone')} />
      </>
    )
  }
  // Shared by the failure view and the full view, so that someone who has just booked sees the
  // confirmation even if the shifts can't be read. Without shifts takesPlace is true, as nothing
  // then says that they were cancelled. With three shifts of which two are called off it is true
  // (2 < 3); with all three called off it is false.
  const opening = (
    <>
      {children}
      {showConfirmation && (
        <>
          <CancelledNotice shifts={calledOff} />
          <Confirmation
            bookings={bookings}
            shifts={shifts}
            takesPlace={!shifts.length || calledOff.length < shifts.length}
          />
        </>
      )}
    </>
  )
  // An error beside records that are already there doesn't end here: the full view goes on showing
  // those records.
  if (error && !shifts.length) {
    return (
      <Flex vertical gap={3}>
        {opening}
        <ReadFailure error={error} onRetry={refetch} />
      </Flex>
    )
  }
  // The cards split the one list of shifts by booking_id, so each gets just the shifts of its own
  // booking. The summary takes all of them together.
  return (
    <Flex vertical gap={3}>
      {opening}
      <Grid columns={1} lg={2} gap={3} inline>
        <PropertySections groups={[{ key: 'summary', title: t('summary'), icon: 'table', items: summary }]} />
        <Flex vertical gap={3}>
          {joined.map((booking) => (
            <BookingCard
              key={booking.id}
              booking={booking}
              shifts={shifts.filter(({ booking_id }) => booking_id === booking.id)}
            />
          ))}
        </Flex>
      </Grid>
      {isStaff && (
        <ContentSection title={word('shifts')} icon="calendar">
          <ShiftsOfBookings shifts={enrichedShifts} />
        </ContentSection>
      )}
    </Flex>
  )
}

/**
 * The common part of the props of Confirmation, BookedAt and BookingCard, which each add their own
 * bookings to it. Plain shifts are enough there; what needs a worker's name takes EnrichedShift
 * instead.
 */
interface ShiftsProps {
  shifts: readonly Shift[]
}

/**
 * Counts people rather than bookings: three bookings with worker ids 7, 7 and 9 give 2.
 */
const countWorkers = (bookings: readonly Booking[]) => uniqBy(bookings, ({ worker_id }) => worker_id).length

/** The cancelled ones, without those that the same worker was booked on anew: after a mistake they take place after all. */
function useCalledOffShifts(shifts: readonly EnrichedShift[]): EnrichedShift[] {
  // Read from the store and not from the shifts of the page, because the new booking may be a
  // different one from those shown. If worker 7 has a cancelled shift and also a booked one for
  // the same work, the cancelled one is left out; the same work booked on worker 9 doesn't change
  // that.
  const booked = useSyncFilteredModels('shifts', { status: ['Booked', 'Declared'] })
  return shifts.filter(
    (shift) =>
      !isNotCancelledShift(shift) &&
      !booked.some((other) => other.worker_id === shift.worker_id && isSameWork(other, shift)),
  )
}

/** Whoever opens the page later, from a message, reads what doesn't take place any more. */
function CancelledNotice({ shifts }: { shifts: readonly EnrichedShift[] }) {
  const { t } = useI18n(namespace)
  const { formatDate } = useLocale()
  if (!shifts.length) return null
  return (
    <Callout variant="warning" icon="calendar-times" title={t('cancelled', { count: shifts.length })}>
      {shifts.map(({ id, date, worker }) => (
        <div key={id}>
          {worker && <strong>{labelled(getWorkerName(worker), '')}</strong>}
          {formatDate(date, dateFormats.friendlyWithShortWeekDay)}
        </div>
      ))}
    </Callout>
  )
}

/** Says that all went well, unless all was cancelled since, and what is still open at the same place. */
function Confirmation({
  bookings,
  shifts,
  takesPlace,
}: ShiftsProps & { bookings: readonly Booking[]; takesPlace: boolean }) {
  const { t } = useI18n(namespace)
  const tellWho = useBundleTranslator('modules.bookings.told')
  const isWorkerTold = useWorkersHearOfBookings()
  // One booking with at least one contact is enough. A list that is empty or absent doesn't count,
  // because its length is 0 or undefined.
  const audience = useBookingAudience({
    hasContacts: bookings.some(({ client_contact_user_ids }) => client_contact_user_ids?.length),
  })
  const userType = useAuthContext()?.user?.type
  // Decides the texts, the icon and which open shifts count. Whoever isn't of the type Client,
  // also when there is no user, gets the staff variant.
  const isClient = userType === 'Client'
  const variant = isClient ? 'client' : 'staff'
  // May be undefined. The filter below then keeps no shift, so openCount is 0 and the link to the
  // planning, which needs the uri of this place, isn't shown.
  const place = usePlanningPlace(shifts)
  const upcoming = useFromToday()
  // those of the page that it leads to: a client's request has no days that are over
  const openShifts = useSyncFilteredModels('shifts', {
    status: 'Open',
    date: isClient ? upcoming : undefined,
  })
  // each worker who is still missing counts, as each who was booked does
  const openCount = countPositions(openShifts.filter((shift) => place?.hasShift(shift)))
  // One shift today or later is enough to keep the message. The check on the length is needed
  // since `every` is true for an empty list: without it, a client whose shifts couldn't be read
  // would miss the message about who is told.
  const today = useToday()
  // a client may come back by a message of long ago
  const isOver = isClient && shifts.length > 0 && shifts.every(({ date }) => date < today)
  // If all was cancelled and nothing is open there is nothing to tell. If all was cancelled but
  // two positions are still open, the callout does appear, as information without a title and with
  // only the text about those positions.
  if (!takesPlace && !openCount) return null
  // The texts count workers, so two bookings of one worker are told in the singular. For a client
  // the key gets the suffix `-untold` when workers don't hear of bookings; for others the audience
  // selects the text.
  const count = countWorkers(bookings)
  const told = isClient
    ? t(`confirmed.client.message${isWorkerTold ? '' : '-untold'}`, { count })
    : tellWho(audience, { count })
  // The message has at most two paragraphs. `compact` drops those that don't apply before the
  // join, so that one paragraph alone gets no blank line around it.
  return (
    <Callout
      variant={takesPlace ? 'success' : 'info'}
      icon={takesPlace ? 'check-circle' : 'info-circle'}
      title={takesPlace && t(isClient ? 'confirmed.client.title' : 'confirmed.title')}
      message={compact([
        takesPlace && !isOver && told,
        openCount > 0 && t(`open-shifts.${variant}`, { count: openCount }),
      ]).join('\n\n')}
      actions={
        openCount
          ? [
              {
                key: 'planning',
                icon: isClient ? modelIcons.request.icon : modelIcons.planning.icon,
                label: t(`open-planning.${variant}`),
                uri: place?.uri,
              },
            ]
          : undefined
      }
    />
  )
}

/** What all bookings have in common, and between what the rest lies. */
function useSummary(bookings: readonly Booking[], shifts: readonly Shift[]): KeyValueItem[] {
  const { t, word } = useI18n(namespace)
  const { locale } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  // A location, job or role gets a row only if this lookup finds one for the shifts. The rows test
  // against undefined and not for truthiness, so another falsy id would still get its row.
  const locationId = findCommonId(shifts, 'location_id')
  const jobId = findCommonId(shifts, 'job_id')
  const roleId = findCommonId(shifts, 'role_id')
  // Shifts without a creation time are left out of the span. If the text is empty, its row is
  // dropped further down.
  const createdAt = formatSpanOfDates(compact(shifts.map(({ created_at }) => created_at)), { locale })
  // `compact` removes the rows that were switched off by a condition, so the order here is the
  // order on the page. Rates, creation and booking times are added for staff only. Beside the
  // client rate comes one VAT note for each distinct value: shifts with true, true and false give
  // two notes, and that value can serve as the key because `uniq` leaves it only once.
  return compact<KeyValueItem>([
    { key: 'shifts', title: word('x-shifts', { count: shifts.length }) },
    {
      key: 'workers',
      title: word('x-workers', { count: countWorkers(bookings) }),
    },
    locationId !== undefined && { key: 'location', title: <LocationLabel id={locationId} link /> },
    jobId !== undefined && { key: 'job', title: <JobLabel id={jobId} link /> },
    roleId !== undefined && { key: 'role', title: <RoleLabel role={roleId} /> },
    {
      key: 'dates',
      label: t('shift-dates'),
      title: (
        <IconLabel icon="calendar-week" color="muted" label={formatShiftsDateRange(shifts, { locale })} />
      ),
    },
    ...(isStaff
      ? [
          ...(['worker_rate', 'client_rate'] as const).map((key) => ({
            key,
            title: (
              <>
                <IconLabel icon="coin" color="muted" label={formatCurrency(listRates(shifts, key))} />{' '}
                {key === 'client_rate' &&
                  uniq(shifts.map((shift) => shift.client_rate_includes_vat)).map((isIncluded) => (
                    <VatNote key={String(isIncluded)} isIncluded={isIncluded} />
                  ))}
              </>
            ),
          })),
          createdAt && {
            key: 'created_at',
            title: <IconLabel icon="calendar-plus" color="primary" label={createdAt} />,
          },
          { key: 'booked_at', title: <BookedAt bookings={bookings} shifts={shifts} /> },
        ]
      : []),
  ])
}

/** With the names that a list from the API would have. */
const addNames = (shift: EnrichedShift) => ({
  ...shift,
  location_name: shift.location?.name,
  worker_name: shift.worker && getWorkerName(shift.worker),
  shift_type_code: shift.shift_type?.code,
})

function ShiftsOfBookings({ shifts }: { shifts: readonly EnrichedShift[] }) {
  // Keeps the same rows for as long as the list of shifts is the same array, so that a render for
  // another reason doesn't hand new records to the provider.
  const rows = useMemo(() => shifts.map(addNames), [shifts])
  return (
    <FilterProvider type="Shift">
      <DataProvider records={rows}>
        <ShiftDataView inline hideSidebar />
      </DataProvider>
    </FilterProvider>
  )
}

/** When, and how long that took. */
function BookedAt({ bookings, shifts }: ShiftsProps & { bookings: readonly Booking[] }) {
  const { t } = useI18n(namespace)
  const { formatDateTime } = useLocale()
  // The last number also selects singular or plural: [2, 5] is shown as "2-5" with a count of 5,
  // and [3] as "3". Without any days the line is left out. The moment above it is that of the
  // first booking, which stands for all of them.
  const days = getDaysOpen(shifts, bookings)
  return (
    <div>
      <IconLabel icon="handshake" color="success" label={formatDateTime(bookings[0]?.created_at)} />
      {days.length > 0 && (
        <div>
          <SmallText muted>{t('after-days', { count: days.at(-1), days: days.join('-') })}</SmallText>
        </div>
      )}
    </div>
  )
}

/**
 * Expects only the shifts of this booking, as the count, the dates and the rate are taken over the
 * whole list. The rate is for staff; for others its item is false.
 */
function BookingCard({ booking, shifts }: ShiftsProps & { booking: JoinedBooking }) {
  const { t, word } = useI18n(namespace)
  const { locale } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  return (
    <ContentSection title={getWorkerName(booking.worker)} icon={modelIcons.worker.icon} padding={0}>
      <KeyValueList
        items={[
          { key: 'worker', title: <WorkerLabel worker={booking.worker} link /> },
          { key: 'shifts', title: word('x-shifts', { count: shifts.length }) },
          { key: 'dates', label: t('shift-dates'), title: formatShiftsDateRange(shifts, { locale }) },
          isStaff && { key: 'worker_rate', title: formatCurrency(listRates(shifts, 'worker_rate')) },
        ]}
      />
    </ContentSection>
  )
}
