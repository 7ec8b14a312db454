import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { matchPath } from '@/core/router/patterns'
import type { PageDefinition } from '@/core/routes/definition'
import { flattenRoutes, joinKeys } from '@/core/routes/registry'
import type { WorkerInvoice } from '@/domain/records/finance'
import type { Placement } from '@/domain/records/shifts'
import { buildMyProfileRoute } from './account/routes'
import { clientPortalRoutes } from './client/routes'
import { clientScreens } from './client/screens'
import { type AppScreens, buildRoutes, type PlannedPage } from './routePlan'
import { staffAppRoutes } from './staff/routes'
import { staffScreens } from './staff/screens'
import { hasInvoicesPage, workerPortalRoutes } from './worker/routes'
import { workerScreens } from './worker/screens'

const Screen = () => null
/**
 * The proxy answers any key with a screen, so `buildRoutes` can't throw here and a forgotten
 * screen fails only the test that is about screens.
 */
const everyScreen: AppScreens = { pages: new Proxy({}, { get: () => Screen }), subMenus: {} }
const build = (plan: PlannedPage[]) => joinKeys(buildRoutes(plan, everyScreen))

const buildProfile = (userType: UserType) =>
  buildMyProfileRoute({ userType, isWorker: true, biometricsMethod: 'Face' })
const myProfileRoute = buildProfile('Staff')

/**
 * The first name follows from the id, 1 giving "a" and 2 giving "b", so sorting by worker name
 * equals sorting by id as long as ids stay within 1 to 26.
 */
const placement = (id: number, fields?: Partial<Placement>) =>
  ({
    id,
    valid_from: '2024-01-01',
    worker: { user: { first_name: String.fromCharCode(96 + id), last_name: 'Bos' } },
    ...fields,
  }) as Placement

const contact = {
  isViewer: true,
  isFinancialContact: true,
  isApprover: true,
  canSeeContracts: true,
  placements: [placement(1)],
  today: '2024-05-01',
  myProfileRoute: buildProfile('Client'),
}
/**
 * Has no role, but keeps the placement, the date and the profile page of `contact`.
 */
const nobody = {
  ...contact,
  isViewer: false,
  isFinancialContact: false,
  isApprover: false,
  canSeeContracts: false,
}

/**
 * The facts are set so that optional pages are in the plans; a page left out here would make its
 * screen look unused in the test that pairs them.
 */
const staffPlan = staffAppRoutes({ offersSelfBilling: true, workersReceiveInvoices: true, myProfileRoute })
const workerFacts = { hasInvoices: true, hasContracts: true, myProfileRoute: buildProfile('Worker') }
const workerPlan = workerPortalRoutes(workerFacts)
const apps = {
  staff: { plan: staffPlan, screens: staffScreens },
  client: { plan: clientPortalRoutes(contact), screens: clientScreens },
  worker: { plan: workerPlan, screens: workerScreens },
}
/**
 * `as const` keeps the names literal, so that `apps[name]` type-checks in the tests that run once
 * per app.
 */
const appNames = ['staff', 'client', 'worker'] as const

/**
 * Lists the keys that the locale file must hold: `calendar.timetable` is looked up as
 * `calendar>timetable`, and a category `x` below `calendar` as `calendar@x`. A page that brings
 * its own title needs no key, but the pages below it are still listed.
 */
const listTitleKeys = (pages: PageDefinition[]): string[] =>
  pages.flatMap(({ key, title, sub = [] }) => {
    const titleKey = key.replaceAll('.', '>')
    const below = sub.flatMap(({ category, pages: subPages }) => [
      ...(category ? [`${titleKey}@${category}`] : []),
      ...listTitleKeys(subPages),
    ])
    return title ? below : [titleKey, ...below]
  })

test.each(appNames)('every page and heading of the %s app has a title', (name) => {
  const bundle = new URL(`../../locales/nl/${name}.json`, import.meta.url)
  const titles = JSON.parse(readFileSync(bundle, 'utf8'))['page-titles']
  expect(listTitleKeys(build(apps[name].plan)).filter((key) => !titles[key])).toEqual([])
})

test('staff are offered no page whose title only its screen or record can fill in', () => {
  const bundle = new URL('../../locales/nl/staff.json', import.meta.url)
  const titles = JSON.parse(readFileSync(bundle, 'utf8'))['page-titles']
  // A page counts as nameless when its path has no parameter, it has no `titleParams`, and its
  // text still contains a `{{` placeholder that nothing would fill.
  const isNameless = ({ key, path, titleParams }: PageDefinition) =>
    !/[:{}]/.test(path) && !titleParams && titles[key.replaceAll('.', '>')].includes('{{')
  expect(flattenRoutes(build(staffPlan)).filter(isNameless)).toEqual([])
})

/**
 * Works on the plan before it is built and joins keys as `buildRoutes` does. A shared `screen`
 * replaces the page's own key in the list, yet the pages below it still take the page's own key as
 * prefix: `edit` under `shifts` gives `shifts.edit`.
 */
const listPlannedKeys = (plan: PlannedPage[], parent = ''): string[] =>
  plan.flatMap(({ key, screen, sub = [] }) => [
    screen ?? parent + key,
    ...sub.flatMap(({ pages }) => listPlannedKeys(pages, `${parent + key}.`)),
  ])

test.each(appNames)('every page of the %s app has a screen, and every screen a page', (name) => {
  const { plan, screens } = apps[name]
  const keys = listPlannedKeys(plan)
  // Sub-menus are held to the same rule as screens: one whose key no page has would never be
  // drawn.
  const used = [...Object.keys(screens.pages), ...Object.keys(screens.subMenus)]
  expect(used.filter((key) => !keys.includes(key))).toEqual([])
  // a page without a screen stops this
  buildRoutes(plan, screens)
})

/**
 * Gives the first match in flattened order, so where two paths fit an address the order of the
 * plan decides. Gives undefined when no path fits.
 */
const findKey = (plan: PlannedPage[], address: string) =>
  flattenRoutes(build(plan)).find(({ path, rendersSubPages }) => matchPath(path, address, !rendersSubPages))
    ?.key

// The rows pin down near misses: a fixed word such as `inschrijven` next to client ids, a list
// like `12-14+20` against plain letters, and tabs such as `/klanten/5/contactpersonen` that belong
// to the page above them.
test.each([
  ['/diensten/wijzigen/12-14+20', 'shifts.edit'],
  ['/diensten/wijzigen/abc', undefined],
  ['/diensten/inspecteren/7+8', undefined],
  ['/diensten/boeken/a/b+c', 'shifts.book'],
  ['/klanten/inschrijven', 'clients.new'],
  ['/klanten/nieuwe-locatie', 'clients.new-location-without-client'],
  ['/klanten/5/nieuwe-locatie', 'clients.new-location'],
  ['/klanten/5/contactpersonen', 'clients.show'],
  ['/klanten/5/contactpersonen/7/rollen', 'clients.contacts.edit'],
  ['/klanten/locaties/5/contacten', 'clients.locations.show'],
  ['/kandidaten/abc', undefined],
  ['/agenda/dienst/7', 'portal-address'],
  ['/aanvragen/boeking/4-6', 'portal-address'],
  ['/instellingen/bericht-configuraties/nieuw', 'settings.message_configurations.create'],
  ['/instellingen/bericht-configuraties/12/verwijderen', 'settings.message_configurations.edit'],
  ['/instellingen/velden/nieuw', undefined],
  ['/instellingen/applicatie-instellingen/Theme', 'settings.tenant-settings.edit'],
  ['/administratie/kandidaatfacturen/3', 'administration.worker-invoices.show'],
])('staff find at %s the page %s', (address, key) => {
  expect(findKey(staffPlan, address)).toBe(key)
})

test('the invoice of a worker who was deleted is still somebody’s', () => {
  const page = flattenRoutes(build(staffPlan)).find(
    ({ key }) => key === 'administration.worker-invoices.show',
  )
  const workerInvoice = { worker_id: 9, invoice_number: 'W9-1' } as WorkerInvoice
  const { titleParams } = page ?? {}
  // `titleParams` may also be an object or absent, and then the left side is false and the
  // comparison fails. `String` as second argument hands back text unchanged. The record has no
  // `worker`, so the title has to fall back on `worker_id`: 9 becomes `#9`.
  expect(titleParams instanceof Function && titleParams({ workerInvoice }, String)).toEqual({
    invoice: 'W9-1',
    worker: '#9',
  })
})

test('without self-billing the staff have no list of worker invoices and no bank transactions', () => {
  const plan = staffAppRoutes({ offersSelfBilling: false, workersReceiveInvoices: false, myProfileRoute })
  expect(findKey(plan, '/administratie/kandidaatfacturen')).toBeUndefined()
  // one that a worker sent is opened from the worker's page
  expect(findKey(plan, '/administratie/kandidaatfacturen/3')).toBe('administration.worker-invoices.show')
  expect(findKey(plan, '/administratie/banktransacties/batches')).toBeUndefined()
  // The screen keys show what addresses can't: the invoices tab of a worker goes, while the
  // payouts stay.
  const keys = listPlannedKeys(plan)
  expect(keys).not.toContain('workers.show.invoices')
  expect(keys).toContain('administration.payouts.index')
})

test.each([
  [{ isViewer: true }, ['dashboard', 'calendar', 'requests', 'placements', 'workers'], '/dashboard'],
  [
    { isFinancialContact: true },
    ['booking-confirmation', 'placements', 'invoices'],
    '/administratie/facturen',
  ],
  [{ isApprover: true }, ['booking-confirmation', 'placements', 'declarations'], '/uren'],
  [{ canSeeContracts: true, placements: [] }, ['booking-confirmation', 'contracts'], '/geen-rol'],
])('a client contact with %j sees its own pages', (roles, keys, home) => {
  // Each row switches on only the roles it names, on top of `nobody`. The last row also empties
  // `placements`, which is why that page is missing from its keys. The comparison covers order
  // too: `home` first and the four fixed pages last.
  const plan = clientPortalRoutes({ ...nobody, ...roles })
  const always = ['my-profile', 'messages', 'signup-welcome-redirect', 'no-role']
  expect(plan.map(({ key }) => key)).toEqual(['home', ...keys, ...always])
  expect(plan[0]?.redirectTo).toBe(home)
})

test('the menu lists the first eight current placements by worker', () => {
  const expired = placement(1, { valid_through: '2024-04-30' })
  // Eleven placements in descending order, so the expected ids 2 to 9 prove both the sorting and
  // the limit of eight. The expired one ended the day before `today` in `contact`; as worker "a"
  // it would lead the menu if it weren't filtered out.
  const current = [12, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2].map((id) => placement(id))
  const findMenu = (placements: Placement[]) =>
    clientPortalRoutes({ ...contact, placements })
      .find(({ key }) => key === 'placements')
      ?.sub?.find(({ category }) => category)
      ?.pages.map(({ path }) => path)
  expect(findMenu([...current, expired])).toEqual([2, 3, 4, 5, 6, 7, 8, 9].map((id) => `/plaatsingen/${id}`))
  expect(findMenu([expired])).toBeUndefined()
})

test('only a worker who waits for self-billing that nobody offers has no invoices', () => {
  const choices = [true, false]
  // Goes through all eight combinations of the three facts, so a change that takes the page from
  // anyone else shows up as an extra entry.
  const without = choices.flatMap((offersSelfBilling) =>
    choices.flatMap((wantsSelfBilling) =>
      choices
        .map((workersReceiveInvoices) => ({ offersSelfBilling, wantsSelfBilling, workersReceiveInvoices }))
        .filter((facts) => !hasInvoicesPage(facts)),
    ),
  )
  expect(without).toEqual([
    { offersSelfBilling: false, wantsSelfBilling: true, workersReceiveInvoices: false },
  ])
})

test('a link to earlier invoices works before it is known whether there are any', () => {
  const findPage = (hasInvoices: boolean | undefined) =>
    workerPortalRoutes({ ...workerFacts, hasInvoices }).find(({ key }) => key === 'invoices')
  // Undefined means not known yet: the page exists so that its address works, but stays out of the
  // menu. Only a definite false removes it.
  expect(findPage(undefined)).toMatchObject({ hideFromMenu: true })
  expect(findPage(true)).toMatchObject({ hideFromMenu: false })
  expect(findPage(false)).toBeUndefined()
})
