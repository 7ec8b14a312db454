/*
 * Draws the card of one booking: links to the worker and the location on top, then the basics and
 * the rates, and below them the fields for communication. The card's info is passed whole to the
 * rates and the communication fields, while the basics get only the shifts. The component keeps no
 * state of its own. Its links open in a new tab, so that the booking under review stays open with
 * what was typed in it.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { PropertyGrid, PropertyGroupBox } from '@/domain/display/properties/PropertyGrid'
import { useNameOfLocation, useNameOfWorker } from '@/domain/labels/namesakes'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { modelIcons } from '@/ui/icons/modelIcons'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { BookingCardFrame, useBookingBasics } from '../BookingCardFrame'
import type { BookingCard } from '../createBookings'
import { BookingCommunicationFields } from './BookingCommunicationFields'
import { useBookingRateProperties } from './useBookingRateProperties'

interface BookingCardViewProps {
  info: BookingCard
}

/** One worker's shifts at a location, with what they cost and who hears of it. */
export function BookingCardView({ info }: BookingCardViewProps) {
  const { word } = useI18n()
  // The lines on the card pair a shift with other data, so the bare shifts are taken out first.
  const basics = useBookingBasics(info.shifts.map(({ shift }) => shift))
  const rates = useBookingRateProperties(info)
  // Names come from these hooks instead of straight from the record, so that the label can take
  // account of namesakes.
  const nameOfWorker = useNameOfWorker()
  const nameOfLocation = useNameOfLocation()
  const { worker, location } = info
  return (
    <BookingCardFrame
      user={worker.user}
      worker={
        <LinkButton
          icon={modelIcons.worker.icon}
          linkTo={staffRoutes.workers.show(worker.id).rates}
          openLinkInNewTab
          label={nameOfWorker(worker)}
        />
      }
      location={
        <LinkButton
          icon={modelIcons.location.icon}
          linkTo={staffRoutes.clients.locations.show(location.id).$}
          openLinkInNewTab
          label={nameOfLocation(location)}
        />
      }
    >
      <PropertyGrid
        properties={[
          { key: 'default', properties: basics },
          { key: 'rates', label: word('rates'), icon: 'coins', properties: rates },
        ]}
      />
      <PropertyGroupBox>
        <PlainHeading element="h4" icon="envelope" color="muted" margin={[0, 0, 2]}>
          {word('communication')}
        </PlainHeading>
        <BookingCommunicationFields info={info} />
      </PropertyGroupBox>
    </BookingCardFrame>
  )
}
