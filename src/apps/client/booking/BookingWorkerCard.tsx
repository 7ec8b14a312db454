/*
 * Draws the card of one worker in the client's booking form: who and where, the basics of the
 * shifts, the rate unless it is hidden from this contact, and a note. The note is a field of the
 * surrounding form, tied to it by name, so the card needs a form that keeps its bookings by worker
 * id.
 */
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import { PropertyGrid, PropertyGroupBox } from '@/domain/display/properties/PropertyGrid'
import { getLocationName } from '@/domain/labels/locationName'
import { useWorkersHearOfBookings } from '@/domain/messages/useMessageConfigurations'
import { useCurrentClientContact } from '@/domain/shifts/permissions'
import { BookingCardFrame, useBookingBasics } from '@/features/planning/booking/BookingCardFrame'
import { Button } from '@/ui/buttons/Button'
import { useRowName } from '@/ui/forms/engine/useRowName'
import { FormField } from '@/ui/forms/FormField'
import { modelIcons } from '@/ui/icons/modelIcons'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { useNameOfCandidate } from '../requests/model/useNameOfCandidate'
import type { SelectedBooking } from './bookingRequest'
import { ClientRateLabel } from './ClientRateLabel'

interface BookingWorkerCardProps extends SelectedBooking {
  /**
   * Without it the card has no button; the form omits it when just one worker is left.
   */
  onLeaveOut?: () => void
}

/** A worker whom the client books, with what they cost and room for a note to them. */
export function BookingWorkerCard({ worker, shifts, onLeaveOut }: BookingWorkerCardProps) {
  const { t, word } = useI18n('client.create-bookings')
  const tellNote = useBundleTranslator('modules.bookings.create-bookings.card.communication')
  // Only a plain false brings up the hint that the note isn't sent, so an undefined answer
  // doesn't.
  const isNoteSent = useWorkersHearOfBookings()
  const hidesRates = useCurrentClientContact(true)?.flags?.hide_rates
  const basics = useBookingBasics(shifts)
  // The shifts of a card are taken to share one location, so the first stands for them all.
  // Without shifts it is undefined, and the location's label stays empty.
  const location = shifts[0]?.location
  const nameOf = useNameOfCandidate(location)
  // Has to match the keys of the form's data and the pattern by which the form unregisters a
  // removed worker: for worker 12 the note is bookings.12.notes_for_worker.
  const name = `bookings.${worker.id}`
  useRowName(name, nameOf(worker))
  return (
    <BookingCardFrame
      user={worker.user}
      worker={<IconLabel icon={modelIcons.worker.icon} label={nameOf(worker)} />}
      location={<IconLabel icon={modelIcons.location.icon} label={location && getLocationName(location)} />}
    >
      <PropertyGrid
        properties={compact([
          ...basics,
          !hidesRates && {
            key: 'rate',
            icon: 'coins',
            label: word('rate'),
            value: <ClientRateLabel worker={worker} shift={shifts} />,
          },
        ])}
      />
      <PropertyGroupBox>
        <FormField
          name={`${name}.notes_for_worker`}
          info={isNoteSent === false && tellNote('note-not-sent.notes_for_worker')}
          optional
        >
          <TextArea placeholder={t('notes-for-worker.placeholder')} />
        </FormField>
      </PropertyGroupBox>
      {onLeaveOut && (
        <Button
          plain
          icon="user-minus"
          label={t('leave-out')}
          aria-label={labelled(t('leave-out'), nameOf(worker))}
          onClick={onLeaveOut}
        />
      )}
    </BookingCardFrame>
  )
}
