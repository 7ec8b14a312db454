/*
 * Shows a group of shifts to a worker: a title and the facts about the work on one side, and the
 * shifts with their selection on the other. The group itself carries whether the client and
 * location may be named, and both the title and the facts go by that. Selecting depends on the
 * surrounding selection context and can be switched off by the find-work context.
 */
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { PropertyGroups } from '@/domain/attributes/PropertyGroups'
import {
  type Property,
  type RecordFact,
  useAttributePropertyList,
} from '@/domain/attributes/useAttributePropertyList'
import { TranslatedDocument } from '@/domain/display/TranslatedDocument'
import { type FindWorkShiftGroup, useFindWork } from '@/domain/find-work/context'
import { WorkerShiftSurcharges } from '@/domain/rates/displays/WorkerShiftSurcharges'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Grid } from '@/ui/primitives/layout/Grid'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Heading } from '@/ui/primitives/text/Heading'
import { useSelectionContext } from '@/ui/selection/context'
import { GroupSelectButtons } from './GroupSelectButtons'

interface FindWorkGroupDetailsProps {
  shiftGroup: FindWorkShiftGroup
  /** The shifts to choose from. */
  children?: ReactNode
}

/** What a worker reads about the work before choosing shifts. */
export function FindWorkGroupDetails({ shiftGroup, children }: FindWorkGroupDetailsProps) {
  const { t } = useI18n('worker.shifts')
  const { disableSelection } = useFindWork()
  const surroundingSelection = useSelectionContext()
  // Null both when selecting is switched off and when no selection surrounds this. The select
  // buttons and surcharges then go, and the heading above the shifts stays just when there are
  // children.
  const selection = disableSelection ? null : surroundingSelection
  const { job, shifts, number_of_shifts_changed_since_optation: changedCount } = shiftGroup
  // useGroupTitle and useGroupProperties are hooks called within the markup. That works because
  // they run on every render; moved behind a condition they would break React's order of hooks.
  return (
    <Flex vertical gap={3} padding={3} fontSize={2}>
      <Heading icon="search" color="primary">
        {useGroupTitle(shiftGroup)}
      </Heading>
      <Grid inline columns={1} lg={children ? 2 : 1} gap={3}>
        <Flex vertical gap={3}>
          <TranslatedDocument text={job?.description} />
          <PropertyGroups properties={useGroupProperties(shiftGroup)} />
        </Flex>
        <Flex vertical gap={3}>
          {(selection || children) && (
            <Heading element="h3" icon="calendar-alt" color="secondary">
              {t('title')}
            </Heading>
          )}
          {changedCount > 0 && (
            <Callout
              variant="warning"
              icon="exclamation-triangle"
              title={t('shifts-changed-after-optation.title')}
              message={t('shifts-changed-after-optation.message', { count: changedCount })}
            />
          )}
          {selection && shifts.length > 0 && (
            <Flex wrap gap={2}>
              <GroupSelectButtons shifts={shifts} selection={selection} />
              <WorkerShiftSurcharges shifts={shifts} />
            </Flex>
          )}
          {children}
        </Flex>
      </Grid>
    </Flex>
  )
}

/**
 * Takes the first that applies: the job's title, the role at the location, the role in a city, or
 * the role alone. Where the location may not be named, the city is as precise as it gets, taken
 * from the first shift; a group without shifts has none.
 */
function useGroupTitle({ job, role, location, canSeeClientAndLocationName, shifts }: FindWorkShiftGroup) {
  const { t, tt } = useI18n('worker.shifts')
  if (job) return tt(job.title)
  const title = tt(role?.title)
  if (canSeeClientAndLocationName) {
    return t('role-at-location', { role: title, location: getLocationTitle(location) })
  }
  // a location may have no address yet
  const city = shifts[0]?.location_city
  return city ? t('role-in-city', { role: title, city }) : title
}

/** Where and what the work is, with what the agency tells workers of the client, the place and the job. */
function useGroupProperties(group: FindWorkShiftGroup): Property[] {
  const { tt } = useI18n()
  const { job, role, client, location, canSeeClientAndLocationName } = group
  const place: RecordFact[] = []
  if (canSeeClientAndLocationName) {
    // Without a job the title already names the location, so it is listed just beside a job. It is
    // also left out when it has the client's name, which would give the same text twice.
    if (job && location?.name && location.name !== client?.name) {
      place.push({ key: 'location_id', value: location.name })
    }
    place.push({ key: 'client_id', value: client?.name })
  }
  const userType = 'Worker'
  // Contact details follow the same permission as the names, for client and location alike;
  // otherwise a phone number or address could still tell who the client is.
  const ofPlace = { userType, hideContactDetails: !canSeeClientAndLocationName } as const
  // The order is that of the page: place, role, then what is told of client, location and job. The
  // three list hooks run even when their model is missing, which keeps the number of hooks equal
  // between renders. The job is asked for without the contact setting, and with
  // hideAttributesOnlyWithRelationship turned off.
  return [
    ...place,
    { key: 'role_id', value: tt(role?.title) },
    ...useAttributePropertyList({ model: client, modelType: 'Client', ...ofPlace }),
    ...useAttributePropertyList({ model: location, modelType: 'Location', ...ofPlace }),
    ...useAttributePropertyList({
      model: job,
      modelType: 'Job',
      userType,
      hideAttributesOnlyWithRelationship: false,
    }),
  ]
}
