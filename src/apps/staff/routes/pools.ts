/*
 * Lays out the pool section: a list of all pools, planning and roster pages for one pool, its
 * detail pages and a page to create one. Three pages need the same record and share one syncModel
 * object, so they agree on its resource and name.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { modelIcons } from '@/ui/icons/modelIcons'
import { idParameter } from '../../routeParameters'
import type { PlannedPage } from '../../routePlan'

const { pools } = staffRoutes
const pool = pools.show(idParameter())
/**
 * `as const` keeps 'pools' and 'pool' as literal types; without it both would widen to `string`.
 */
const syncModel = { resource: 'pools', as: 'pool' } as const

/**
 * Planning and roster stand next to 'show' and not among its sub pages, so each has to carry the
 * syncModel itself. The sub pages of 'show' leave it to their parent.
 */
export const poolsRouteGroup: PlannedPage = {
  key: 'pools',
  path: pools.index,
  icon: modelIcons.pool.icon,
  showInBottomBar: false,
  sub: [
    {
      category: 'list',
      pages: [
        { key: 'all', path: pools.indexAll, icon: 'table' },
        {
          key: 'planning',
          path: pools.planning(idParameter()),
          icon: modelIcons.planning.icon,
          hideFromMenu: true,
          syncModel,
        },
        {
          key: 'roster',
          path: pools.roster(idParameter()),
          icon: modelIcons.roster.icon,
          hideFromMenu: true,
          syncModel,
        },
        {
          key: 'show',
          path: pool.$,
          icon: 'pencil',
          hideFromMenu: true,
          rendersSubPages: true,
          syncModel,
          sub: [
            {
              pages: [
                { key: 'overview', path: pool.overview, icon: 'clipboard', hideSubPageTitle: true },
                { key: 'workers', path: pool.workers, icon: modelIcons.worker.icon, scroll: true },
              ],
            },
            {
              category: 'shifts',
              pages: [{ key: 'shifts', path: pool.shifts, icon: modelIcons.shiftsTable.icon }],
            },
            {
              category: 'edit',
              pages: [
                { key: 'edit', path: pool.edit, icon: 'edit', scroll: true },
                { key: 'delete', path: pool.delete, icon: 'trash' },
              ],
            },
          ],
        },
      ],
    },
    {
      category: 'actions',
      pages: [{ key: 'new', path: pools.create(), icon: 'plus-square' }],
    },
  ],
}
