/*
 * Decides which pages a contact of a client has, in what order the menu shows them and where the
 * home page leads. The hook gathers the contact's roles, the placements and the day as plain
 * facts; from these a function without hooks makes a plan, which `buildRoutes` joins to the
 * screens. Most pages are constants, while those of placements are built from records. A page that
 * the facts don't allow is left out of the plan, not merely hidden.
 */
import { useMemo } from 'react'
import { toApiDate } from '@/core/dates/parse'
import { clientRoutes } from '@/core/routes/clientRoutes'
import type { PageDefinition } from '@/core/routes/definition'
import { useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import type { Placement } from '@/domain/records/shifts'
import {
  useClientContactLocations,
  useCurrentClientContact,
  useHasLocationRole,
} from '@/domain/shifts/permissions'
import { shiftViewerRoles } from '@/domain/shifts/rules'
import { isValidOnDay } from '@/domain/validity'
import { modelIcons } from '@/ui/icons/modelIcons'
import { messagesRoute, signupWelcomeRedirect, useMyProfileRoutes } from '../account/routes'
import { fetchListedBookings, fetchRecord, idListParameter, idParameter } from '../routeParameters'
import { buildRoutes, type PlannedCategory, type PlannedPage } from '../routePlan'
import { clientScreens } from './screens'

const { calendar, requests, placements, declarations, administration, workers } = clientRoutes

const dashboardRoute: PlannedPage = {
  key: 'dashboard',
  path: clientRoutes.dashboard,
  icon: 'house-user',
  showInBottomBar: true,
}

const calendarRoute: PlannedPage = {
  key: 'calendar',
  path: calendar.index,
  icon: 'calendar-week',
  redirectTo: calendar.timetable,
  sub: [
    {
      pages: [
        { key: 'timetable', path: calendar.timetable, icon: 'calendar-week', hideFromMenu: true },
        { key: 'shifts', path: calendar.shifts, icon: 'table-cells', hideFromMenu: true },
      ],
    },
  ],
}

/**
 * Stands apart because it is used twice: below the requests for who may view a location, and at
 * the top level for who may not.
 */
const bookingConfirmationRoute: PlannedPage = {
  key: 'booking-confirmation',
  path: requests.bookingConfirmation(idListParameter),
  icon: modelIcons.booking.icon,
  hideFromMenu: true,
  fetchMany: { bookings: fetchListedBookings },
}

/**
 * Shared by the pages that show, edit and cancel a request and by that of a reaction, so that
 * their addresses have the same parts. `useClientRequest` reads these very names from the match: a
 * name changed here has to change there too.
 */
const requestParameters = [
  idParameter('location'),
  idParameter('role'),
  idParameter('job'),
  ':clientCanBook(1|0)',
] as const

/**
 * Of the pages below it only `create` is in the menu; the others need an address with a request,
 * selection or booking in it, and are reached from elsewhere. A selection is any text of at least
 * one character.
 */
const requestsRoute: PlannedPage = {
  key: 'requests',
  path: requests.index,
  icon: modelIcons.request.icon,
  showInBottomBar: true,
  sub: [
    {
      pages: [
        {
          key: 'show',
          path: requests.show(...requestParameters),
          icon: modelIcons.request.icon,
          hideFromMenu: true,
        },
        {
          key: 'optation',
          path: requests.showOptation(...requestParameters, idParameter('worker')),
          icon: modelIcons.optation.icon,
          hideFromMenu: true,
        },
        { key: 'book', path: requests.book(':selection(.+)'), icon: 'handshake', hideFromMenu: true },
        bookingConfirmationRoute,
        {
          key: 'edit',
          path: requests.edit(...requestParameters),
          icon: 'calendar-pen',
          hideFromMenu: true,
        },
        {
          key: 'cancel',
          path: requests.cancel(...requestParameters),
          icon: 'calendar-times',
          hideFromMenu: true,
        },
      ],
    },
    {
      category: 'actions',
      pages: [{ key: 'create', path: requests.create(), icon: 'calendar-plus' }],
    },
  ],
}

/** How many placements the menu lists. */
const listedPlacements = 8

/**
 * Makes a menu item for each of the first placements by name. The keys differ by id, as in
 * `show-12`, so the screen has to be named outright: all share the one of `placements.show`. The
 * id is known here, so the address to fetch from is written out.
 */
function buildActivePlacements(active: Placement[]): PlannedCategory {
  // Without a worker the number stands in for the name: placement 12 becomes #12.
  const titled = active.map(({ id, worker }) => ({ id, title: worker ? getWorkerName(worker) : `#${id}` }))
  // Sorts before the list is cut, so of ten placements the eight that come first by name are kept,
  // not the first eight received. `sort` changes its array in place, which is the new one from
  // `map` and not that of the caller.
  const sorted = titled.sort((one, other) => one.title.localeCompare(other.title, 'nl'))
  return {
    category: 'active-placements',
    pages: sorted.slice(0, listedPlacements).map(({ id, title }) => ({
      key: `show-${id}`,
      path: placements.show(id),
      icon: modelIcons.placement.icon,
      title,
      screen: 'placements.show',
      fetch: { placement: [`/resources/placements/${id}`, { include: ['shifts'] }] },
    })),
  }
}

/**
 * The list and the page of a single placement are there even when none is active; only the
 * category with names is left out then, so that the menu has no empty heading.
 */
const buildPlacementsRoute = (active: Placement[]): PlannedPage => ({
  key: 'placements',
  path: placements.index,
  icon: modelIcons.placement.icon,
  showInBottomBar: true,
  sub: [
    {
      pages: [
        {
          key: 'show',
          path: placements.show(idParameter()),
          icon: modelIcons.placement.icon,
          hideFromMenu: true,
          fetch: { placement: fetchRecord('placements', ['shifts']) },
        },
      ],
    },
    ...(active.length ? [buildActivePlacements(active)] : []),
  ],
})

const declarationsRoute: PlannedPage = {
  key: 'declarations',
  path: declarations.index,
  icon: 'clock',
  redirectTo: declarations.audit,
  showInBottomBar: true,
  hideFromBreadcrumb: true,
  sub: [{ pages: [{ key: 'audit', path: declarations.audit, icon: 'marker' }] }],
}

const workersRoute: PlannedPage = {
  key: 'workers',
  path: workers.index,
  icon: modelIcons.worker.icon,
  showInBottomBar: true,
  sub: [
    {
      pages: [
        { key: 'all', path: workers.all, icon: modelIcons.worker.icon },
        {
          key: 'show',
          path: workers.show(idParameter()),
          icon: modelIcons.worker.icon,
          hideFromMenu: true,
          syncModel: { resource: 'workers', as: 'worker' },
        },
      ],
    },
  ],
}

const invoicesRoute: PlannedPage = {
  key: 'invoices',
  path: administration.invoices.index,
  icon: modelIcons.invoice.icon,
}

const contractsRoute: PlannedPage = {
  key: 'contracts',
  path: administration.contracts.index,
  icon: modelIcons.contract.icon,
}

/**
 * Both the page and the choice of the home path use it, and the plan compares the two to see
 * whether someone has to wait.
 */
const noRolePath = '/geen-rol'

/**
 * What the plan depends on, as plain values: whoever builds one needs no store and no hooks.
 */
interface ClientAppFacts {
  /** The contact may look at a location. */
  isViewer: boolean
  isFinancialContact: boolean
  isApprover: boolean
  canSeeContracts: boolean
  /** Those made by hand, whenever they are valid. */
  placements: Placement[]
  /** The date by which placements count as active. */
  today: string
  /**
   * Passed in because it comes from a hook, which the plan can't call.
   */
  myProfileRoute: PlannedPage
}

/**
 * The order decides for who has several roles: a viewer gets the dashboard whatever else they may
 * do, and a financial contact who also approves declarations gets the invoices. Placements and
 * contracts don't count here.
 */
function findHomePath({ isViewer, isFinancialContact, isApprover }: ClientAppFacts): string {
  if (isViewer) return clientRoutes.dashboard
  if (isFinancialContact) return administration.invoices.index
  return isApprover ? declarations.index : noRolePath
}

/** Every page that the client portal has for a contact, in the order of its menu. */
export function clientPortalRoutes(facts: ClientAppFacts): PlannedPage[] {
  const { isViewer, isFinancialContact, isApprover, canSeeContracts } = facts
  const homePath = findHomePath(facts)
  // Gives an empty list for what isn't wanted, so that spreading it adds nothing and the order of
  // the array stays the order of the menu.
  const when = (isWanted: boolean, ...pages: PlannedPage[]) => (isWanted ? pages : [])
  // The placements page asks for any placement made by hand, but gets only those valid today: a
  // contact whose placements have all ended keeps the page without names in the menu. The page for
  // who has no role is always there. It leads to `/` only when home is another page, since
  // otherwise the two would redirect to each other without end.
  return [
    { key: 'home', path: '/', redirectTo: homePath, hideFromMenu: true },
    ...when(isViewer, dashboardRoute, calendarRoute, requestsRoute),
    // messages of bookings lead there, and any colleague may be told of one
    ...when(!isViewer, { ...bookingConfirmationRoute, screen: 'requests.booking-confirmation' }),
    ...when(
      facts.placements.length > 0,
      buildPlacementsRoute(facts.placements.filter((placement) => isValidOnDay(placement, facts.today))),
    ),
    ...when(isApprover, declarationsRoute),
    ...when(isViewer, workersRoute),
    ...when(isFinancialContact, invoicesRoute),
    ...when(canSeeContracts, contractsRoute),
    facts.myProfileRoute,
    messagesRoute,
    signupWelcomeRedirect,
    {
      key: 'no-role',
      path: noRolePath,
      icon: 'user-lock',
      hideFromMenu: true,
      // whoever waits here goes on as soon as the agency gives them a role
      ...(homePath !== noRolePath && { redirectTo: '/' }),
    },
  ]
}

// as a list it means this very role; the role alone would count primary contacts too
const editingRoles = ['Edit'] as const

/** The client portal's route tree for the signed-in contact. */
export function useClientRoutes(): PageDefinition[] {
  const contact = useCurrentClientContact()
  // Of this list and the next two only the length counts: a role at one location is enough.
  const isViewer = useClientContactLocations(shiftViewerRoles).length > 0
  const isEditor = useClientContactLocations(editingRoles).length > 0
  const isApprover = useClientContactLocations('DeclarationApproval').length > 0
  const isFinancialContact = useHasLocationRole('FinancialContact')
  // Needs an editing role somewhere and no flag against it; a contact without flags counts as one
  // who may see contracts.
  const canSeeContracts = isEditor && !contact.flags?.hide_contracts
  const allPlacements = useSyncResource('placements')
  const myProfileRoute = useMyProfileRoutes()
  // A text that stays equal all day, so the plan below is kept between renders and made anew at
  // the first render of a next day.
  const today = toApiDate('Today')
  return useMemo(() => {
    // Whatever isn't `Automatic` counts as made by hand, also a placement without a mode.
    const manual = allPlacements.filter(({ mode }) => mode !== 'Automatic')
    const plan = clientPortalRoutes({
      isViewer,
      isFinancialContact,
      isApprover,
      canSeeContracts,
      placements: manual,
      today,
      myProfileRoute,
    })
    return buildRoutes(plan, clientScreens)
  }, [isViewer, isFinancialContact, isApprover, canSeeContracts, allPlacements, today, myProfileRoute])
}
