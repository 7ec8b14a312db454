/*
 * Lists the pools that a worker belongs to, with a way to leave each one. useWorkerPools gives the
 * pools along with this worker's membership, describe turns each into a list row, and the row's
 * action calls the server to remove the worker. Without pools a notice is shown.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { dateFormats } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { formatPersonName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { PoolType } from '@/domain/enums/people'
import type { Worker } from '@/domain/records/people'
import { getPoolTypeColor, getPoolTypeIcon, useWorkerPools } from '@/domain/workers/useWorkerPools'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { List, type ListRow } from '@/ui/lists/List'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { NoContent } from '@/ui/primitives/notices/NoContent'

/** Where a worker is a favourite, on the blacklist or in a pool of the planning. */
export function WorkerPoolsCard({ worker }: { worker: Worker }) {
  const { t, word } = useI18n('modules.pools.grid.worker')
  const { formatDate } = useLocale()
  const translateEnum = useTranslateEnum()
  const pools = useWorkerPools({ worker })
  // The call is set up without a toast and without a move to another page, so staff stay on this
  // card.
  const removeWorker = useServerAction({
    action: 'remove_workers_from_pool',
    toastMessage: false,
    redirectTo: null,
  })

  const describe = (pool: (typeof pools)[number]): ListRow => {
    const { id, title, pool_type, clients, locations, membership } = pool
    const author = membership.created_by_user
    // Clients and locations end up in one array, and their ids may coincide. The prefix keeps the
    // keys apart: client 7 and location 7 become client-7 and location-7.
    const places = [
      ...clients.map(({ id, name }) => ({ key: `client-${id}`, ...modelIcons.client, label: name })),
      ...locations.map((location) => ({
        key: `location-${location.id}`,
        ...modelIcons.location,
        label: getLocationTitle(location),
      })),
    ]
    // A pool without a title is named by its clients and locations, clients first. The key is
    // taken out of each place before the spread, because React wants it passed directly. The line
    // about joining names who added the worker only if the membership has an author.
    return {
      key: id,
      icon: toIconName(getPoolTypeIcon(pool)),
      color: getPoolTypeColor(pool),
      label: translateEnum(PoolType, pool_type),
      title: title || places.map(({ key, ...place }) => <IconLabel key={key} {...place} color="secondary" />),
      meta: [
        {
          key: 'added',
          icon: 'plus-circle',
          label: compact([
            t('added', { date: formatDate(membership.created_at, dateFormats.shortFriendly) }),
            author && word('by-user', { name: formatPersonName(author) }),
          ]).join(' '),
        },
      ],
      actions: [
        {
          key: 'remove',
          icon: 'trash',
          variant: 'danger',
          title: t('remove'),
          // The action accepts several workers, but this row sends just the one that the card is
          // about.
          onAction: () => removeWorker({ pool_id: id, worker_ids: [worker.id] }),
        },
      ],
    }
  }

  return (
    <DashboardGridItem title={t('title')} icon={modelIcons.pool.icon} unpadded>
      {pools.length ? <List items={pools.map(describe)} /> : <NoContent message={t('no-pools')} margin={3} />}
    </DashboardGridItem>
  )
}
