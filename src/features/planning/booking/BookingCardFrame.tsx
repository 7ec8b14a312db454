/*
 * Lays out the card of one booking from parts that the caller supplies, and derives the basic
 * properties of its shifts. The two are independent: the frame knows nothing of shifts, and the
 * hook returns descriptors that the caller can put in the frame's body. A grid for a list of such
 * cards is exported as well.
 */
import styled from '@emotion/styled'
import { uniqBy } from 'es-toolkit'
import { type ReactNode, useId } from 'react'
import type { User } from '@/core/auth/user'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import type { PropertyDescriptor } from '@/domain/display/properties/PropertyGrid'
import { useTitleOfJob } from '@/domain/labels/jobTitle'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import type { Shift } from '@/domain/records/shifts'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { desktopMedia, largeLettersOnPhoneMedia, mobileMedia } from '@/ui/layout/breakpoints'
import { Avatar } from '@/ui/primitives/Avatar'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { fontSize, radius, space, surfaceBackground } from '@/ui/theme/styles'

interface BookingCardFrameProps {
  user: User | null | undefined
  worker: ReactNode
  location: ReactNode
  children: ReactNode
}

/** The card of a worker who is going to be booked: who works where, and below it the rest. */
export function BookingCardFrame({ user, worker, location, children }: BookingCardFrameProps) {
  // The heading gets an id of its own per card and the article refers to it, so each card is named
  // after its own worker and location.
  const partiesId = useId()
  return (
    <Card aria-labelledby={partiesId}>
      <Photo user={user} size="large" />
      <Parties id={partiesId}>
        {worker}
        <IconGlyph icon="handshake" color="muted" />
        {location}
      </Parties>
      <Body>{children}</Body>
    </Card>
  )
}

/** What the shifts of a booking are. */
export function useBookingBasics(shifts: readonly Shift[]): (PropertyDescriptor | false)[] {
  const { word } = useI18n()
  const titleOf = useTitleOfRole()
  const titleOfJob = useTitleOfJob()
  // Shifts without a role must go first, because uniqBy reads the id of what remains. Two shifts
  // for the same cook role and one without give a single title.
  const roles = uniqBy(compact(shifts.map(({ role }) => role)), ({ id }) => id)
  const jobs = uniqBy(compact(shifts.map(({ job }) => job)), ({ id }) => id)
  // The role is listed even when its value is empty, whereas the job becomes false without jobs;
  // callers have to accept that false in the list.
  return [
    {
      key: 'role_id',
      icon: modelIcons.role.icon,
      value: roles.map((role) => titleOf(role)).join(', '),
    },
    jobs.length > 0 && {
      key: 'job_id',
      icon: modelIcons.job.icon,
      value: jobs.map((job) => titleOfJob(job)).join(', '),
    },
    {
      key: 'x-shifts',
      icon: 'calendar',
      label: word('shifts'),
      value: word('x-shifts', { count: shifts.length }),
    },
  ]
}

/**
 * Columns are at least 520px wide where that fits. The inner min caps this at the full width, so a
 * narrower container gets one column that doesn't overflow.
 */
export const BookingCardGrid = styled.div`
  display: grid;
  grid-template-columns: minmax(0, 1fr);
  gap: ${space(2)};

  ${desktopMedia()} {
    grid-template-columns: repeat(auto-fill, minmax(min(520px, 100%), 1fr));
  }
`

/**
 * The photo sets the width of the first column. The zero minimum lets the second shrink below its
 * content, so long names can't widen the card.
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
 * On a phone the photo leaves the second row, so the body can take both columns.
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
 * Taking both columns puts the names on a row below the photo, and even a long word may break
 * there.
 */
const Parties = styled(LevelledHeading)`
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(1, 2)};
  margin: 0;
  font-size: ${fontSize(2)};

  /* beside the photo there is no room for a word */
  ${largeLettersOnPhoneMedia} {
    grid-column: 1 / -1;
    overflow-wrap: anywhere;
  }
`
