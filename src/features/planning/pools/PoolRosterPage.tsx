/*
 * Shows the roster board for a pool, inside a provider that gets the pool's locations and roles.
 * The `hasShifts` flag of the pool's type decides whether there is a roster; types without it get
 * the not-found page.
 */
import { PoolType } from '@/domain/enums/people'
import { usePoolTitle } from '@/domain/labels/PoolLabel'
import type { Pool } from '@/domain/records/planning'
import { MobileUnfriendlyGate } from '@/shell/dataviews/timetable/MobileUnfriendlyGate'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'
import { usePageTitle } from '@/shell/routes/usePageTitle'
import { RosterBoard } from '../roster/RosterBoard'
import { RosterProvider } from '../roster/RosterProvider'
import { usePoolLocations } from './usePoolLocations'

export function PoolRosterPage({ pool }: { pool: Pool }) {
  const title = usePageTitle('pools.roster', { pool: usePoolTitle(pool).full })
  const locations = usePoolLocations(pool)
  if (!PoolType.enum[pool.pool_type].hasShifts) return <NotFoundPage />
  // A Workers pool with neither client_ids nor location_ids set passes an empty list of locations,
  // whereas empty roles become undefined.
  return (
    <Page type="Bare" title={title ?? undefined}>
      <RosterProvider
        locations={locations}
        roles={pool.roles?.length ? pool.roles : undefined}
        planningPool={pool}
      >
        <MobileUnfriendlyGate>
          <RosterBoard />
        </MobileUnfriendlyGate>
      </RosterProvider>
    </Page>
  )
}
