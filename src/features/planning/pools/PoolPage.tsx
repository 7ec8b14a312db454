/*
 * Frames the sub-pages of a pool with a title, a view switch and two actions, or redirects when
 * the pool belongs to a client or a location. `getOwnerPath` decides between the two, and the
 * frame is a component of its own so that its hooks, such as the one for the page title, don't run
 * for a pool that is redirected. `getAddShiftsPath` gives the first action its link; the second
 * action opens a modal by local state.
 */
import { useLayoutEffect, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useHistory } from '@/core/router/context'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { usePoolTitle } from '@/domain/labels/PoolLabel'
import type { Pool } from '@/domain/records/planning'
import type { RecordId } from '@/domain/records/values'
import { usePageTitle } from '@/shell/routes/usePageTitle'
import { SubNavigationLayout } from '@/shell/subnav/SubNavigationLayout'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { AvailabilityRequestModal } from '../availability-requests/AvailabilityRequestModal'
import { PoolViewSwitch } from './PoolViewSwitch'

/** The page of a pool, around its sub-pages; the pools of clients and locations are kept on the pages of those. */
export function PoolPage({ pool }: { pool: Pool }) {
  const ownerPath = getOwnerPath(pool)
  const history = useHistory()
  // Replaces the history entry instead of pushing one, or going back would land here and redirect
  // again.
  useLayoutEffect(() => {
    if (ownerPath) history.replace(ownerPath)
  }, [ownerPath, history])
  return ownerPath ? null : <PoolWithSubPages pool={pool} />
}

function PoolWithSubPages({ pool }: { pool: Pool }) {
  const { t } = useI18n('staff.pools.show')
  const title = usePageTitle('pools.show', { pool: usePoolTitle(pool).full })
  const [isRequesting, setIsRequesting] = useState(false)
  const close = useOwnClose(isRequesting, () => setIsRequesting(false))
  return (
    <>
      <SubNavigationLayout
        title={title ?? undefined}
        icon={modelIcons.pool.icon}
        pageHeader={<PoolViewSwitch pool={pool} currentView="edit" />}
        actions={[
          {
            key: 'add-shifts',
            icon: 'calendar-plus',
            label: t('create-shifts'),
            uri: getAddShiftsPath(pool),
          },
          {
            key: 'request-availability',
            icon: modelIcons.availabilityRequest.icon,
            label: t('request-availability'),
            variant: 'attention',
            onAction: () => setIsRequesting(true),
          },
        ]}
      />
      {isRequesting && <AvailabilityRequestModal pool={pool} onClose={close} />}
    </>
  )
}

/** Where the favourites and the blacklist of a location or a client are kept. */
export function getOwnerPath({ pool_type, location_ids, client_ids }: Pool): string | undefined {
  if (pool_type !== 'Favorites' && pool_type !== 'Blacklist') return
  const page = pool_type === 'Favorites' ? 'favoriteWorkers' : 'blacklistedWorkers'
  const { clients } = staffRoutes
  // A location goes before a client, and just the first id counts: Favorites with location_ids
  // [31] and client_ids [3] belongs to location 31. With neither, the result is undefined and the
  // pool is shown on its own page.
  if (location_ids?.[0]) return clients.locations.show(location_ids[0])[page]
  if (client_ids?.[0]) return clients.show(client_ids[0])[page]
}

/**
 * Several ids leave no single value to fill in for a new shift: [2] gives 2, while [31, 32], []
 * and null give undefined.
 */
const getOnly = (ids: RecordId[] | null | undefined) => (ids?.length === 1 ? ids[0] : undefined)

/** Where shifts are created for a pool, with what all its shifts have in common. */
export const getAddShiftsPath = ({ location_ids, role_ids, client_ids }: Pool): string =>
  staffRoutes.shifts.create({
    locatie: getOnly(location_ids),
    rol: getOnly(role_ids),
    klant: getOnly(client_ids),
  })
