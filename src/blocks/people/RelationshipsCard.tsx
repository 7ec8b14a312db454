/*
 * Lists the working relationships of a worker, a client or a location in a card.
 * `useRelationships` supplies them, `getOrder` gives each a date to sort by and `describe` turns
 * each into a row. The props do double duty: they select the relationships, and they leave the
 * worker, the location or the client's name out of the rows.
 */
import { sortBy } from 'es-toolkit'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { compact } from '@/core/util/lists'
import { RelationshipStatus } from '@/domain/enums/people'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Client, Location, Relationship, Worker } from '@/domain/records/people'
import { type JoinedRelationship, useRelationships } from '@/domain/relationships/useRelationships'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { List, type ListRow } from '@/ui/lists/List'
import { NoContent } from '@/ui/primitives/notices/NoContent'

interface RelationshipsCardProps {
  worker?: Pick<Worker, 'id'>
  client?: Pick<Client, 'id'>
  location?: Pick<Location, 'id'>
}

/** Where nobody has worked yet, the nearer to work the higher. */
const dates: Partial<Record<Relationship['status'], string>> = { Booked: '0009-01-01', Stale: '0001-01-01' }

/**
 * Dates written from year to day sort correctly as text. A date on which somebody worked comes
 * first; without one, `Booked` counts as the year 9, `Stale` as the year 1 and any other status as
 * the year 8. Reversed, that puts booked ones right below those who have worked, and stale ones
 * last.
 */
const getOrder = ({ last_worked_shift_date, status }: Relationship): string =>
  last_worked_shift_date ?? dates[status] ?? '0008-01-01'

/** Who has worked where, the latest first; what the card is about is not named. */
export function RelationshipsCard({ worker, client, location }: RelationshipsCardProps) {
  const { t, word } = useI18n('modules.relationships.grid-item')
  const { formatDate } = useLocale()
  const translateEnum = useTranslateEnum()
  // `sortBy` returns a new array, so reversing it in place leaves the one from `useRelationships`
  // untouched.
  const relationships = sortBy(useRelationships({ worker, client, location }), [getOrder]).reverse()

  // The enum's entry is spread before `title` and `meta`, so it cannot replace them. A count of 0
  // or a missing date leaves a falsy entry in `meta`, which `List` has to pass over, whereas the
  // title is compacted here.
  const describe = (relationship: JoinedRelationship): ListRow => {
    const { id, status, number_of_worked_shifts: count, last_worked_shift_date: date } = relationship
    return {
      key: id,
      ...RelationshipStatus.enum[status],
      title: compact([
        !worker && <WorkerLabel key="worker" worker={relationship.worker} link />,
        !location && (
          <LocationLabel
            key="location"
            location={relationship.location}
            link
            hideIcon
            // many clients have a location of the same name
            showClient={!client}
          />
        ),
      ]),
      meta: [
        { key: 'status', label: translateEnum(RelationshipStatus, status) },
        count > 0 && { key: 'worked', icon: 'briefcase', label: word('x-worked-shifts', { count }) },
        date && {
          key: 'last-worked',
          icon: 'calendar',
          label: t('last-worked-shift', { date: formatDate(date) }),
        },
      ],
    }
  }

  return (
    <DashboardGridItem
      title={t('title')}
      count={relationships.length}
      icon={modelIcons.relationship.icon}
      collapsible
      unpadded
    >
      {relationships.length ? (
        <List items={relationships.map(describe)} maxHeight={400} />
      ) : (
        <NoContent message={t('empty')} margin={3} />
      )}
    </DashboardGridItem>
  )
}
