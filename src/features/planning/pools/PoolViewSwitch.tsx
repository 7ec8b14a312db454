/*
 * Offers the views that a pool of this type can have, and navigates when one is chosen. The date
 * in the address is carried over to the planning and roster paths, but not to the edit path.
 * Merely showing the switch stores the current view in a user flag, which `usePoolLink` reads to
 * decide where a pool opens.
 */
import styled from '@emotion/styled'
import { useEffect, useEffectEvent } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useHistory } from '@/core/router/context'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { compact } from '@/core/util/lists'
import { PoolType } from '@/domain/enums/people'
import type { PoolView } from '@/domain/pools/poolViews'
import type { Pool } from '@/domain/records/planning'
import { useUiFlag } from '@/shell/uiFlags'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconOptionGroup } from '@/ui/inputs/choices/IconOptionGroup'
import { useIsHidden } from '@/ui/overlays/Hideable'

interface PoolViewSwitchProps {
  pool: Pool
  currentView: PoolView
}

/** Goes to another view of the same pool, on the same date, and remembers it for the next pool. */
export function PoolViewSwitch({ pool, currentView }: PoolViewSwitchProps) {
  const t = useBundleTranslator('modules.pools.pool-planning-navigation')
  const history = useHistory()
  // where board and roster both keep the day that they show
  const [date] = useQueryParam({ name: 'datum', castAs: 'Date' })
  const query = date ? `?datum=${toApiDate(date)}` : ''
  const { pools } = staffRoutes
  const paths: Record<PoolView, string> = {
    planning: pools.planning(pool.id) + query,
    roster: pools.roster(pool.id) + query,
    edit: pools.show(pool.id).$,
  }

  const [, setLastView] = useUiFlag('last_used_pool_view')
  // As an effect event the setter needs no place among the dependencies, so a new setter doesn't
  // store the view again.
  const remember = useEffectEvent(setLastView)
  const isHidden = useIsHidden()
  useEffect(() => {
    // A hidden switch doesn't count as used; its view is stored once it becomes visible, as
    // `isHidden` is a dependency.
    if (!isHidden) remember(currentView)
  }, [currentView, isHidden])

  // Each type check leaves `false` for a view that the pool lacks, which `compact` drops: Planning
  // has three views, Workers has roster and edit, Favorites has just edit.
  const options = compact([
    pool.pool_type === 'Planning' && {
      value: 'planning' as const,
      icon: modelIcons.planning.icon,
      label: t('to-planning.title'),
      tooltip: t('to-planning.label'),
    },
    PoolType.enum[pool.pool_type].hasShifts && {
      value: 'roster' as const,
      icon: modelIcons.roster.icon,
      label: t('to-roster.title'),
      tooltip: t('to-roster.label'),
    },
    { value: 'edit' as const, icon: 'ellipsis-h' as const, label: t('edit-pool') },
  ])
  return (
    <Bar>
      <IconOptionGroup<PoolView>
        options={options}
        value={currentView}
        onChange={(view) => history.push(paths[view])}
      />
    </Bar>
  )
}

const Bar = styled.div`
  display: flex;
  align-items: center;
  height: 48px;
`
