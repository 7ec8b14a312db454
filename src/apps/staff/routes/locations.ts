/*
 * Describes the pages of one location, from its overview and planning to its invoices and
 * deletion. It is a single page with sub pages and not a menu section of its own: the client
 * section places it among its pages. The location is named for syncing at the top, and the sub
 * pages declare no loading themselves.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { PoolType } from '@/domain/enums/people'
import { modelIcons } from '@/ui/icons/modelIcons'
import { idParameter } from '../../routeParameters'
import type { PlannedPage } from '../../routePlan'

/**
 * The path comes from the `clients.locations` branch of staffRoutes, so a location's address is
 * managed together with those of clients. The id in it is the location's own; no client id is
 * passed.
 */
const location = staffRoutes.clients.locations.show(idParameter())

/**
 * The key has a dot in it because the page is listed directly among the client section's pages,
 * where a plain 'show' is already taken by the client. Sub pages can reuse short keys such as
 * 'overview' and 'edit', as they are nested one level deeper. `syncModel` offers the record as
 * `location`, and renaming that affects whatever reads it by this name.
 */
export const locationRoute: PlannedPage = {
  key: 'locations.show',
  path: location.$,
  hideFromMenu: true,
  rendersSubPages: true,
  syncModel: { resource: 'locations', as: 'location' },
  sub: [
    {
      pages: [
        { key: 'overview', path: location.overview, icon: 'clipboard' },
        { key: 'contacts', path: location.contacts, icon: modelIcons.clientContact.icon },
        { key: 'documents', path: location.documents, icon: 'folder' },
        { key: 'reputation', path: location.reputation, icon: modelIcons.reputation.icon },
      ],
    },
    {
      category: 'shifts',
      pages: [
        { key: 'planning', path: location.planning, icon: modelIcons.planning.icon },
        { key: 'timetable', path: location.timetable, icon: modelIcons.timetable.icon },
        { key: 'shifts', path: location.shifts, icon: modelIcons.shiftsTable.icon },
      ],
    },
    {
      category: 'jobs',
      pages: [{ key: 'jobs', path: location.jobs, icon: modelIcons.job.icon }],
    },
    {
      category: 'workers',
      pages: [
        { key: 'favorite-workers', path: location.favoriteWorkers, icon: PoolType.enum.Favorites.icon },
        {
          key: 'blacklisted-workers',
          path: location.blacklistedWorkers,
          icon: PoolType.enum.Blacklist.icon,
        },
        {
          key: 'relationships',
          path: location.relations,
          icon: modelIcons.relationship.icon,
          scroll: true,
        },
      ],
    },
    {
      category: 'administration',
      pages: [
        { key: 'placements', path: location.placements, icon: modelIcons.placement.icon },
        { key: 'contracts', path: location.contracts, icon: modelIcons.contract.icon },
        { key: 'missing-contracts', path: location.missingContracts, icon: 'signature-slash' },
      ],
    },
    {
      category: 'declarations',
      pages: [
        {
          key: 'declared-shifts',
          path: location.declaredShifts,
          icon: modelIcons.declaration.icon,
          scroll: true,
        },
        { key: 'declarable-shifts', path: location.declarableShifts, icon: 'box-ballot' },
        {
          key: 'audit-declarations',
          path: location.auditDeclarations,
          icon: 'check-to-slot',
          scroll: true,
        },
      ],
    },
    {
      category: 'financial',
      pages: [{ key: 'invoices', path: location.invoices, icon: 'file-invoice' }],
    },
    {
      category: 'edit',
      pages: [
        { key: 'edit', path: location.edit, icon: 'edit', scroll: true },
        { key: 'delete', path: location.delete, icon: 'trash' },
      ],
    },
  ],
}
