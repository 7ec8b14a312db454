/*
 * Turns open shifts into cards, one for each combination of location, role and job. The first
 * shift of a group stands for all of it: its id, title, location, link and way of booking are used
 * for the card. Only the dates, the number of shifts and the number of interested workers are
 * taken from the whole group.
 */
import { groupBy } from 'es-toolkit'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { getShiftPlanningUri } from '@/domain/cells/shiftPlanningUri'
import { type ClientOpenShift, countInterestedWorkers } from '@/domain/clients/currentClient'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useRoleTitle } from '@/domain/labels/roleTitle'
import { type Card, CardList } from '@/shell/dataviews/list/CardList'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Flex } from '@/ui/primitives/layout/Flex'

interface ClientRequestListProps {
  /** By time, all of them booked by the client or none. */
  shifts: readonly ClientOpenShift[]
}

/** Open shifts as requests, each with the way to its page. */
export function ClientRequestList({ shifts }: ClientRequestListProps) {
  const { word } = useI18n()
  const { locale } = useLocale()
  const roleTitle = useRoleTitle()
  const nameOfLocation = useNameOfLocation()
  // With one location its name would be the same on all cards, so it is left out.
  const hasSeveralLocations = useSyncResource('locations').length > 1
  // A shift at location 3 with role 7 and no job gets the key "3-7-0", whether the job is null or
  // undefined. Such keys keep the order in which they were added, so a request stands where its
  // first shift stood in the list.
  const requests = Object.values(
    groupBy(shifts, ({ location_id, role_id, job_id }) => `${location_id}-${role_id}-${job_id ?? 0}`),
  )
  // A group has at least one shift; the check on the first satisfies the types, and an empty list
  // takes its card away.
  const items = requests.flatMap((group): Card[] => {
    const [first] = group
    if (!first) return []
    const title = roleTitle({ role_id: first.role_id, fallback: '-' })
    const workerCount = countInterestedWorkers(group)
    // on one line
    const shiftCount = word('x-shifts', { count: group.length }).replace(' ', '\u00a0')
    // The line on reactions looks at the first shift's flow only, which holds for the group
    // because the caller passes one kind of shift at a time. It stays in place with 0 workers, but
    // muted.
    return [
      {
        key: first.id,
        icon: modelIcons.request.icon,
        title: hasSeveralLocations ? (
          <Flex wrap gap={[0, 2]}>
            {title} <IconGlyph icon="arrow-right" color="muted" /> {nameOfLocation(first.location)}
          </Flex>
        ) : (
          title
        ),
        linkTo: getShiftPlanningUri(first, 'Client'),
        meta: [
          {
            key: 'dates',
            icon: 'calendar',
            label: `${formatShiftsDateRange(group, { locale })} (${shiftCount})`,
          },
          first.flow_preset === 'ClientCanBook' && {
            key: 'optations',
            icon: modelIcons.optation.icon,
            color: workerCount ? 'attention' : 'muted',
            label: word('x-optations', { count: workerCount }),
          },
        ],
      },
    ]
  })
  return <CardList items={items} margin={0} />
}
