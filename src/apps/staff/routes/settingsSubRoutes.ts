import type { PageListFetches } from '@/core/routes/definition'
import { type SettingsResourceName, staffRoutes } from '@/core/routes/staffRoutes'
import { idParameter } from '../../routeParameters'
import type { PlannedCategory, PlannedPage } from '../../routePlan'

interface SettingsSubRouteOptions {
  /** There is such a page; the given fields go before the standard ones. */
  create?: Partial<PlannedPage>
  edit?: Partial<PlannedPage>
  /** Lists that both pages need. */
  fetchMany?: PageListFetches
  /** What stands in the edit page's path for the record. */
  idParam?: string
}

/** The pages that make and change the records of a settings resource. */
export function settingsSubRoutes(
  resource: SettingsResourceName,
  { create, edit, fetchMany, idParam = idParameter() }: SettingsSubRouteOptions,
): PlannedCategory {
  const paths = staffRoutes.settings(resource)
  const reads = fetchMany && { fetchMany }
  const createPage: PlannedPage = { key: 'create', path: paths.create, icon: 'plus-square' }
  const editPage: PlannedPage = {
    key: 'edit',
    path: paths.edit(idParam),
    icon: 'edit',
    hideFromMenu: true,
    // its tabs have addresses of their own; the form stays while another one is open
    rendersSubPages: true,
  }
  return {
    pages: [
      ...(create ? [{ ...createPage, ...reads, ...create }] : []),
      ...(edit ? [{ ...editPage, ...reads, ...edit }] : []),
    ],
  }
}
