/*
 * Shows bookings that have been prepared but not yet made, so that someone can adjust and confirm
 * them. The context from useCreateBookings decides what is drawn: a loading screen, a list of
 * errors, or the review with its cards. In the review, lost lines are worked out once and then
 * passed to the form, the notices and the table, so that these agree on which shifts can no longer
 * be booked. The cards, the table and the button in the footer share one form through
 * FormProvider.
 */
import styled from '@emotion/styled'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useCoreScreens } from '@/core/screens/context'
import { getWorkerName } from '@/core/titles/personName'
import { useBookingAudience } from '@/domain/messages/useMessageConfigurations'
import { FormProvider } from '@/ui/forms/engine/context'
import { FormFeedback } from '@/ui/forms/FormFeedback'
import { DrawnWhenNear } from '@/ui/layout/DrawnWhenNear'
import { Panel } from '@/ui/primitives/layout/Panel'
import { Callout } from '@/ui/primitives/notices/Callout'
import { space } from '@/ui/theme/styles'
import { BookingCardGrid } from './BookingCardFrame'
import { BookShiftsButton } from './BookShiftsButton'
import { BookingCardView } from './cards/BookingCardView'
import { BookingShiftsTable } from './cards/BookingShiftsTable'
import { type BookingCard, useCreateBookings } from './createBookings'
import { BlockedShiftsNotice } from './notices/BlockedShiftsNotice'
import { BookingErrorList } from './notices/BookingErrorList'
import { LostShiftsNotice } from './notices/LostShiftsNotice'
import { useLostLines } from './notices/useLostLines'
import { useBookingForm } from './useBookingForm'

/** The last look at bookings before they are made. */
export function CreateBookingsView() {
  const { LoadingScreen } = useCoreScreens()
  const context = useCreateBookings()
  // The form hooks are in BookingsReview and not here, so they run only once there are bookings,
  // and their state goes when the context returns to loading.
  switch (context.state) {
    case 'Loading':
      return <LoadingScreen />
    case 'Error':
      return (
        <Panel padding={3}>
          <BookingErrorList errors={context.errors} />
        </Panel>
      )
    case 'Success':
      return <BookingsReview cards={context.bookings} />
  }
}

/** By the plain letters of the names, so that capitals come first. */
function sortByWorker(cards: readonly BookingCard[]): BookingCard[] {
  const named = cards.map((card) => ({ card, name: getWorkerName(card.worker) }))
  // Gives 1, -1 or 0. Equal names give 0 and keep their order, as sort is stable. It sorts the new
  // array from map, so the cards of the context stay as they were.
  return named.sort((a, b) => Number(a.name > b.name) - Number(a.name < b.name)).map(({ card }) => card)
}

function BookingsReview({ cards }: { cards: readonly BookingCard[] }) {
  const { t } = useI18n('modules.bookings.create-bookings')
  const tellWho = useBundleTranslator('modules.bookings.told')
  const audience = useBookingAudience()
  const lostLines = useLostLines()
  const form = useBookingForm(lostLines)
  // Counts cards and not people: a worker with cards for two locations makes 2 here and 1 in
  // workerCount, which is for the sentence about who is told.
  const count = cards.length
  // who works at two places has two cards
  const workerCount = new Set(cards.map(({ worker }) => worker.id)).size
  return (
    <FormProvider {...form}>
      <Panel
        gap={3}
        padding={2}
        footer={
          <Footer>
            <FormFeedback />
            <BookShiftsButton />
          </Footer>
        }
      >
        <LostShiftsNotice lostLines={lostLines} />
        <BlockedShiftsNotice lostLines={lostLines.map(({ line }) => line)} />
        <Callout
          icon="badge-check"
          title={t('banner.title', { count })}
          message={`${t('banner.message', { count })} ${tellWho(audience, { count: workerCount })}`}
        />
        <BookingCardGrid>
          {sortByWorker(cards).map((card) => (
            <DrawnWhenNear key={card.key} height={400}>
              <BookingCardView info={card} />
            </DrawnWhenNear>
          ))}
        </BookingCardGrid>
        <BookingShiftsTable lostLines={lostLines.map(({ line }) => line)} />
      </Panel>
    </FormProvider>
  )
}

/**
 * At most half the window high and scrolling within itself, so that a long list of feedback leaves
 * room for the cards.
 */
const Footer = styled.div`
  display: flex;
  flex-direction: column;
  max-height: 50vh;
  padding: ${space(1)};
  overflow-y: auto;
`
