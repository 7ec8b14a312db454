/*
 * Turns groups of shifts into cards, and offers a choice of grouping above them when there is more
 * than one to choose from. The component holds no state of its own: a choice goes up through
 * onChangeGrouping, a click through onOpen, and the new groups come back as props. All cards are
 * built and sorted in one hook, so the component itself only decides which intro and which empty
 * message fit the user.
 */
import styled from '@emotion/styled'
import { countBy, uniqBy } from 'es-toolkit'
import type { RefObject } from 'react'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { useAuth } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { compareNaturally } from '@/core/text/naturalOrder'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import {
  type AuditShiftGroup,
  GroupShiftsWithApprovableDeclarationsBy,
} from '@/domain/declarations/groupApprovableShifts'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { buildLocationOption } from '@/domain/select/locationOption'
import { type Card, CardList } from '@/shell/dataviews/list/CardList'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { EnumSelect } from '@/ui/select/EnumSelect'

type Group = AuditShiftGroup<ApprovableShift>
type Grouping = GroupShiftsWithApprovableDeclarationsBy

interface AuditGroupListProps {
  groups: readonly Group[]
  grouping: Grouping
  /** Those that the user can choose from. */
  groupings: readonly Grouping[]
  userType: UserType
  showWorker: boolean
  showLocation: boolean
  onChangeGrouping: (grouping: Grouping) => void
  /** Without a group for all shifts. */
  onOpen: (group?: Group) => void
  /** How far the list was scrolled when a group was opened. */
  leftAt: RefObject<number>
}

/** The groups of shifts to approve, each to be opened. */
export function AuditGroupList(props: AuditGroupListProps) {
  const { groups, grouping, groupings, userType, onChangeGrouping, leftAt } = props
  const { t, word } = useI18n('modules.declarations.audit')
  const { isStaff } = useAuth()
  const cards = useGroupCards(props)
  // at a client, hours may still wait for the agency itself
  const emptyText = isStaff && userType === 'Client' ? 'empty-for-client' : 'empty'
  // The intro is left out when there are no groups, so that it doesn't contradict the empty
  // message of the list.
  return (
    <>
      <Flex vertical gap={2} padding={[2, 3]}>
        {groupings.length > 1 && (
          <GroupingChoice>
            <EnumSelect<Grouping, Grouping>
              enumeration={GroupShiftsWithApprovableDeclarationsBy}
              only={groupings}
              beginLabel={word('group-by')}
              aria-label={word('group-by')}
              disableSearch
              value={grouping}
              onChange={onChangeGrouping}
            />
          </GroupingChoice>
        )}
        {groups.length > 0 && (
          <Markdown source={t(userType === 'Worker' ? 'intro.as.Worker' : `intro.${grouping}`)} />
        )}
      </Flex>
      <CardList virtualize leftAt={leftAt} items={cards} noContentMessage={t(emptyText)} margin={[0, 3, 3]} />
    </>
  )
}

/**
 * Builds one card for each group, and puts a card for all shifts in front once there are at least
 * two. The small functions below make the details under a title, and are shared by both kinds of
 * card.
 */
function useGroupCards({ groups, grouping, showWorker, showLocation, onOpen }: AuditGroupListProps): Card[] {
  const { t, word } = useI18n('modules.declarations.audit')
  const { locale } = useLocale()
  const nameOfWorker = useNameOfWorker()

  const countShifts = (shifts: readonly ApprovableShift[]) => ({
    key: 'x-shifts',
    icon: modelIcons.shift.icon,
    label: word('x-shifts', { count: shifts.length }),
  })
  // Names the location if there is just one, and counts them otherwise: shifts at locations 12, 12
  // and 13 are told as two locations. Uniqueness goes by id, as different locations may have the
  // same title.
  const nameLocations = (shifts: readonly ApprovableShift[]) => {
    const locations = uniqBy(shifts, ({ location_id }) => location_id)
    const [first] = locations
    return {
      key: 'location',
      icon: modelIcons.location.icon,
      label:
        locations.length === 1
          ? getLocationTitle(first?.location)
          : word('x-locations', { count: locations.length }),
    }
  }
  // Works as nameLocations does, but by worker_id, and is used only for the card of all shifts.
  const nameWorkers = (shifts: readonly ApprovableShift[]) => {
    const workers = uniqBy(shifts, ({ worker_id }) => worker_id)
    const [first] = workers
    return {
      key: 'worker',
      icon: modelIcons.worker.icon,
      label:
        workers.length === 1 ? nameOfWorker(first?.worker) : word('x-workers', { count: workers.length }),
    }
  }

  // Counts groups and not shifts: two groups whose first shift is at a location titled "East" give
  // 2 for "East", however many shifts they hold. This works because, when grouped by location, the
  // first shift speaks for its whole group.
  const countByTitle = countBy(groups, ({ shifts: [first] }) => getLocationTitle(first?.location))
  /** With where it is if the client has another one of its name. */
  const titleOfLocation = (location: ApprovableShift['location'] | undefined) => {
    // A title held by one group stays short. With a count of 2 or more the detailed label is used,
    // and the plain title is still the fallback if there is no location or that label is empty.
    const title = getLocationTitle(location)
    const isShared = (countByTitle[title] ?? 0) > 1
    return (location && isShared && buildLocationOption(location).labelInDetail) || title
  }

  const cards = groups.map((group) => {
    const { key, shifts } = group
    const dates = {
      key: 'dates',
      color: 'muted' as const,
      label: formatShiftsDateRange(shifts, { locale }),
    }
    const [first] = shifts
    // Each grouping other than by location is titled after the worker of the first shift, which is
    // why those cards also get an avatar and tell the locations.
    const title = grouping === 'Location' ? titleOfLocation(first?.location) : nameOfWorker(first?.worker)
    const card = { key, title, onClick: () => onOpen(group) }
    return grouping === 'Location'
      ? {
          ...card,
          icon: modelIcons.location.icon,
          color: 'secondary' as const,
          meta: [dates, countShifts(shifts)],
        }
      : {
          ...card,
          avatar: first?.worker.user,
          meta: [dates, countShifts(shifts), nameLocations(shifts)],
        }
  })
  // A card for all shifts would only repeat a single group, and without groups the list has to
  // stay empty.
  if (cards.length < 2) return cards

  const all = groups.flatMap(({ shifts }) => shifts)
  const allCard: Card = {
    key: 'all',
    title: t('all-shifts'),
    icon: 'star',
    color: 'primary',
    meta: compact([countShifts(all), showLocation && nameLocations(all), showWorker && nameWorkers(all)]),
    // Passes no group on, which is how onOpen is told that all shifts are meant.
    onClick: () => onOpen(),
  }
  // Only the groups are sorted, so the card for all shifts stays first. toSorted makes a new
  // array, and natural order puts "Team 2" before "Team 10".
  return [allCard, ...cards.toSorted((one, other) => compareNaturally(one.title, other.title))]
}

const GroupingChoice = styled.div`
  max-width: 24rem;
`
