/*
 * Lays out the client section: new signups, creation pages, the pages of one client, and the lists
 * of all locations and contacts. The 'show' page names the client to sync and takes clientPages as
 * its sub pages, which therefore declare no loading themselves. The location route is defined
 * elsewhere and placed beside 'show', not under it, so location pages don't inherit the client
 * from there.
 */
import { staffRoutes } from '@/core/routes/staffRoutes'
import { PoolType } from '@/domain/enums/people'
import { modelIcons } from '@/ui/icons/modelIcons'
import { fetchRecord, idParameter } from '../../routeParameters'
import type { PlannedCategory, PlannedPage } from '../../routePlan'
import { locationRoute } from './locations'

const { clients } = staffRoutes
/**
 * Both the 'show' page and its sub pages take their paths from this object, so they agree on the
 * name of the id parameter.
 */
const client = clients.show(idParameter())

/**
 * Keys and paths are set separately: 'relationships' sits at `client.relations`, so renaming one
 * leaves the other as it was. The icons for favorite and blacklisted workers are read from
 * PoolType and follow any change made there.
 */
const clientPages: PlannedCategory[] = [
  {
    pages: [
      { key: 'overview', path: client.overview, icon: 'clipboard', hideSubPageTitle: true },
      { key: 'locations', path: client.locations, icon: modelIcons.location.icon },
      { key: 'contacts', path: client.contacts, icon: 'users' },
      { key: 'documents', path: client.documents, icon: 'folder' },
    ],
  },
  {
    category: 'shifts',
    pages: [
      { key: 'timetable', path: client.timetable, icon: modelIcons.timetable.icon },
      { key: 'shifts', path: client.shifts, icon: modelIcons.shiftsTable.icon },
    ],
  },
  {
    category: 'jobs',
    pages: [{ key: 'jobs', path: client.jobs, icon: modelIcons.job.icon }],
  },
  {
    category: 'workers',
    pages: [
      { key: 'favorite-workers', path: client.favoriteWorkers, icon: PoolType.enum.Favorites.icon },
      { key: 'blacklisted-workers', path: client.blacklistedWorkers, icon: PoolType.enum.Blacklist.icon },
      { key: 'relationships', path: client.relations, icon: modelIcons.relationship.icon, scroll: true },
    ],
  },
  {
    category: 'financial',
    pages: [
      { key: 'rates', path: client.rates, icon: 'coins' },
      { key: 'invoices', path: client.invoices, icon: 'file-invoice' },
      { key: 'fees', path: client.fees, icon: modelIcons.fee.icon },
    ],
  },
  {
    category: 'administration',
    pages: [
      { key: 'placements', path: client.placements, icon: modelIcons.placement.icon },
      { key: 'contracts', path: client.contracts, icon: modelIcons.contract.icon },
      { key: 'missing-contracts', path: client.missingContracts, icon: 'signature-slash' },
    ],
  },
  {
    category: 'declarations',
    pages: [
      { key: 'declarable-shifts', path: client.declarableShifts, icon: 'box-ballot' },
      { key: 'audit-declarations', path: client.auditDeclarations, icon: 'check-to-slot', scroll: true },
    ],
  },
  {
    category: 'edit',
    pages: [
      { key: 'edit', path: client.edit, icon: 'edit', scroll: true },
      { key: 'delete', path: client.delete, icon: 'trash', scroll: true },
    ],
  },
]

/**
 * The page for a location without a client sets `screen` to 'clients.new-location' and fetches
 * nothing, so that screen gets no client from this route. Editing a contact has two ids in its
 * path, so both are named, and each fetchRecord receives the matching name as its third argument;
 * the `undefined` before 'clientId' means that no relations are listed. Renaming a parameter takes
 * a change in both spots. The `/:tab?` at the end lets the address work with or without a tab.
 */
export const clientsRouteGroup: PlannedPage = {
  key: 'clients',
  path: clients.index,
  icon: modelIcons.client.icon,
  showInBottomBar: true,
  sub: [
    {
      category: 'overview',
      pages: [{ key: 'new-signups', path: clients.newSignups, icon: 'chart-user' }],
    },
    {
      category: 'actions',
      pages: [
        { key: 'new', path: clients.create, icon: 'plus-square' },
        {
          key: 'new-location-without-client',
          path: clients.locations.createWithoutClient,
          icon: 'plus-square',
          screen: 'clients.new-location',
        },
        {
          key: 'new-location',
          path: clients.locations.create(idParameter()),
          icon: 'plus-square',
          hideFromMenu: true,
          fetch: { client: fetchRecord('clients') },
        },
        {
          key: 'new-contact',
          path: clients.contacts.create(idParameter()),
          icon: 'user-plus',
          hideFromMenu: true,
          fetch: { client: fetchRecord('clients') },
        },
        {
          key: 'contacts.edit',
          path: `${clients.contacts.show(idParameter('clientId'), idParameter('contactId'))}/:tab?`,
          icon: 'user',
          hideFromMenu: true,
          fetch: {
            client: fetchRecord('clients', undefined, 'clientId'),
            clientContact: fetchRecord('client_contacts', ['user'], 'contactId'),
          },
        },
        {
          key: 'show',
          path: client.$,
          hideFromMenu: true,
          rendersSubPages: true,
          syncModel: { resource: 'clients', as: 'client' },
          sub: clientPages,
        },
        locationRoute,
      ],
    },
    {
      category: 'locations',
      pages: [{ key: 'all-locations', path: clients.locations.all, icon: modelIcons.location.icon }],
    },
    {
      category: 'client-contacts',
      pages: [
        { key: 'all-client-contacts', path: clients.contacts.all, icon: modelIcons.clientContact.icon },
      ],
    },
  ],
}
