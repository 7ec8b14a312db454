/*
 * Draws two dashboard items, one for planning pools and one for worker pools, with a card per pool
 * that counts its shifts and shows their dates. Both go through usePoolsWithShifts, which takes a
 * type, a list of shifts and a function that makes a test for each pool. They differ in that test:
 * one asks whether the shift matches the pool, the other whether a member of the pool works it. A
 * shift can count in several pools, so the cards do not add up to a total.
 */
import { useMemo } from 'react'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compareNaturally } from '@/core/text/naturalOrder'
import { listPoolWorkerIds } from '@/domain/pools/poolMembers'
import { shiftMatchesPool } from '@/domain/pools/poolShifts'
import { getPoolPath } from '@/domain/pools/poolViews'
import { countConceptPositions, countOpenPositions } from '@/domain/pools/positions'
import type { Pool } from '@/domain/records/planning'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useExistingConcepts } from '@/domain/shifts/useExistingConcepts'
import { useOpenShifts, useUpcomingBookedShifts } from '@/domain/shifts/useShifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { CardList } from '@/shell/dataviews/list/CardList'
import { useUiFlag } from '@/shell/uiFlags'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'

/**
 * Catches an empty title as well as a missing one: pool 12 then reads 'Pool #12', and is sorted by
 * that name too.
 */
const getPoolName = ({ id, title }: Pool): string => title || `Pool #${id}`

/** The pools of a type by title, each with its shifts. */
function usePoolsWithShifts(
  pool_type: Pool['pool_type'],
  shifts: readonly Shift[],
  createTest: (pool: Pool) => (shift: Shift) => boolean,
) {
  const pools = useSyncFilteredModels('pools', { pool_type })
  // toSorted leaves the synced array as it is, where sort would reorder it in place. createTest
  // runs once per pool, its result once per shift. It has to be a function from outside the
  // component, like the two in use here: one made during a draw would be new each time and undo
  // this memo.
  return useMemo(
    () =>
      pools
        .toSorted((one, other) => compareNaturally(getPoolName(one), getPoolName(other)))
        .map((pool) => ({ pool, shifts: shifts.filter(createTest(pool)) })),
    [pools, shifts, createTest],
  )
}

const lookOfPool = { icon: modelIcons.pool.icon, color: 'secondary' } as const

const isPlannedIn = (pool: Pool) => (shift: Shift) => shiftMatchesPool({ shift, pool })

/** What is still to be planned in each planning pool. */
export function PlanningPoolsGridItem() {
  const { t, word } = useI18n('modules.pools.planning-pools-grid-item')
  const { locale } = useLocale()
  const pools = usePoolsWithShifts('Planning', useExistingConcepts(useOpenShifts()), isPlannedIn)
  // This view goes into the path that each card links to.
  const [lastView] = useUiFlag('last_used_pool_view')
  // Without pools there is no item at all, but a pool without shifts does keep its card.
  if (!pools.length) return null
  return (
    <DashboardGridItem title={word('planning-pools')} icon={modelIcons.pool.icon} unpadded>
      <CardList
        items={pools.map(({ pool, shifts }) => ({
          ...lookOfPool,
          key: pool.id,
          title: getPoolName(pool),
          linkTo: getPoolPath(pool, lastView),
          meta: [
            {
              key: 'open-shifts',
              icon: modelIcons.openShift.icon,
              label: `${word('x-open-shifts', { count: countOpenPositions(shifts) })} (${t(
                'x-concept-shifts',
                {
                  count: countConceptPositions(shifts),
                },
              )})`,
            },
            { key: 'dates', icon: 'calendar', label: formatShiftsDateRange(shifts, { locale }) },
          ],
        }))}
      />
    </DashboardGridItem>
  )
}

function isWorkedByMemberOf(pool: Pool) {
  // Built once per pool, outside the returned test, so that each shift costs one lookup and not a
  // walk through the members. The wider type lets has take a worker_id that is null or undefined.
  const workerIds = new Set<RecordId | null | undefined>(listPoolWorkerIds(pool))
  return ({ worker_id }: Shift) => workerIds.has(worker_id)
}

/** How busy the workers of each pool are. */
export function WorkerPoolsGridItem() {
  const { word } = useI18n()
  const { locale } = useLocale()
  // These count as whole shifts, one each, unlike the positions that the planning pools add up.
  const pools = usePoolsWithShifts('Workers', useUpcomingBookedShifts(), isWorkedByMemberOf)
  if (!pools.length) return null
  return (
    <DashboardGridItem title={word('worker-pools')} icon={modelIcons.pool.icon} unpadded>
      <CardList
        items={pools.map(({ pool, shifts }) => ({
          ...lookOfPool,
          key: pool.id,
          title: getPoolName(pool),
          linkTo: staffRoutes.pools.roster(pool.id),
          meta: [
            {
              key: 'booked-shifts',
              icon: modelIcons.booking.icon,
              label: word('x-booked-shifts', { count: shifts.length }),
            },
            { key: 'dates', icon: 'calendar', label: formatShiftsDateRange(shifts, { locale }) },
          ],
        }))}
      />
    </DashboardGridItem>
  )
}
