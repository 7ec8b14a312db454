/*
 * Lists the pools of the types Planning and Workers as cards, with an action to add one. Where a
 * card leads is left to `usePoolLink`, which goes by the view used last. When the filter leaves no
 * pools, even if there are pools of other types, a message with links to create a pool or see all
 * of them takes the place of the grid.
 */
import type { ComponentProps } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { Page } from '@/shell/page/Page'
import { IconLink } from '@/ui/lists/IconLink'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { PoolCardsGrid } from './PoolCardsGrid'
import { usePoolLink } from './usePoolLink'

const { pools: routes } = staffRoutes
const newPool = routes.create({ type: 'Planning' })

/** The pools that shifts are planned with. */
export function PoolsIndexPage() {
  const t = useBundleTranslator('staff.pools')
  const getLink = usePoolLink()
  const pools = useSyncResource('pools').filter(
    ({ pool_type }) => pool_type === 'Planning' || pool_type === 'Workers',
  )
  return (
    <Page actions={[{ key: 'add', icon: 'plus-circle', label: t('add'), uri: newPool }]}>
      {pools.length > 0 ? (
        <PoolCardsGrid pools={pools} getLink={getLink} padding={[2, 3]} />
      ) : (
        <NoContent
          margin={3}
          message={<p>{t('no-pools-yet', undefined, { tags: [NewPoolLink, AllPoolsLink] })}</p>}
        />
      )}
    </Page>
  )
}

/**
 * Both links stand at module level, so they stay the same component types between renders.
 */
type LinkText = Pick<ComponentProps<typeof IconLink>, 'children'>

const NewPoolLink = ({ children }: LinkText) => <IconLink to={newPool}>{children}</IconLink>
const AllPoolsLink = ({ children }: LinkText) => <IconLink to={routes.indexAll}>{children}</IconLink>
