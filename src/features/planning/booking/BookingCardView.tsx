/*
 * Draws the card of one prepared booking: who works where, what the shifts are, their rates, and
 * the fields for communication. The same info object feeds the basics, the rates and the
 * communication fields, so they all describe the same lines. The links to worker and location open
 * in a new tab, which leaves the page with the bookings as it is.
 */
import styled from '@emotion/styled'
import { uniqBy } from 'es-toolkit'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { PropertyGrid, PropertyGroupBox } from '@/domain/display/properties/PropertyGrid'
import { getJobTitle } from '@/domain/labels/jobTitle'
import { getLocationName } from '@/domain/labels/locationName'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Avatar } from '@/ui/primitives/Avatar'
import { PlainHeading } from '@/ui/primitives/PlainHeading'
import { fontSize, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { BookingCommunicationFields } from './BookingCommunicationFields'
import type { BookingCard } from './createBookings'
import { useBookingRateProperties } from './useBookingRateProperties'

interface BookingCardViewProps {
  info: BookingCard
}

/** One worker's shifts at a location, with what they cost and who hears of it. */
export function BookingCardView({ info }: BookingCardViewProps) {
  const { word } = useI18n()
  // Both lists come from hooks and are computed before anything is drawn; the grid below shows the
  // basics as its default group and the rates under a heading.
  const basics = useBasics(info)
  const rates = useBookingRateProperties(info)
  const { worker, location } = info
  return (
    <Card>
      <Photo user={worker.user} size="large" />
      <Parties>
        <LinkButton
          icon={modelIcons.worker.icon}
          linkTo={staffRoutes.workers.show(worker.id).rates}
          openLinkInNewTab
          label={getWorkerName(worker)}
        />
        <IconGlyph icon="handshake" color="muted" />
        <LinkButton
          icon={modelIcons.location.icon}
          linkTo={staffRoutes.clients.locations.show(location.id).$}
          openLinkInNewTab
          label={getLocationName(location)}
        />
      </Parties>
      <Body>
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
      </Body>
    </Card>
  )
}

/**
 * The card holds lines that each wrap a shift, hence the new name and the step through line.shift
 * for roles and jobs.
 */
function useBasics({ shifts: lines }: BookingCard) {
  const { word } = useI18n()
  const { locale } = useLocale()
  const titleOf = useTitleOfRole()
  // Compact goes before uniqBy, which would otherwise read the id of a missing role. Lines with
  // roles 4, 4 and none leave just role 4.
  const roles = uniqBy(compact(lines.map(({ shift }) => shift.role)), ({ id }) => id)
  // Jobs are reduced in the same way; when no line has one, the list is empty and the job property
  // is left out below.
  const jobs = uniqBy(compact(lines.map(({ shift }) => shift.job)), ({ id }) => id)
  // The count is of lines, not of distinct roles or jobs: three lines for one role give one title
  // and a count of three. The role keeps its place even when its value is empty.
  return [
    {
      key: 'role_id',
      icon: modelIcons.role.icon,
      value: roles.map((role) => titleOf(role)).join(', '),
    },
    jobs.length > 0 && {
      key: 'job_id',
      icon: modelIcons.job.icon,
      value: jobs.map((job) => getJobTitle(job, locale)).join(', '),
    },
    {
      key: 'x-shifts',
      icon: 'calendar' as const,
      label: word('shifts'),
      value: word('x-shifts', { count: lines.length }),
    },
  ]
}

/**
 * Two columns, the first as wide as the photo and the second free to shrink below its content. The
 * first row fits the names and the second takes the remaining height.
 */
const Card = styled.article`
  display: grid;
  grid-template: auto 1fr / auto minmax(0, 1fr);
  gap: ${space(2, 3)};
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

/** On a phone it stands beside the names alone. */
const Photo = styled(Avatar)`
  grid-row: 1 / 3;

  ${mobileMedia} {
    grid-row: 1;
  }
`

/**
 * Normally the body stands beside the photo, which spans both rows. On a phone the photo keeps to
 * the first row, and the body runs under it from edge to edge.
 */
const Body = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  min-width: 0;
  font-size: ${fontSize(1)};

  ${mobileMedia} {
    grid-column: 1 / -1;
  }
`

/**
 * The names and the icon wrap onto more lines when they don't fit side by side. Its level is fixed
 * at h3, with the h4 of the communication group below it.
 */
const Parties = styled.h3`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1, 2)};
  margin: 0;
  font-size: ${fontSize(2)};
`
