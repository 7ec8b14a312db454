// @vitest-environment jsdom
import { act, fireEvent, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { atom, useSetAtom } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import type { User } from '@/core/auth/user'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { windowSizeAtom } from '@/core/layout/layoutState'
import type { PageDefinition } from '@/core/routes/definition'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { SyncContext, type SyncContextValue } from '@/core/store/context'
import { createTestStore } from '@/domain/store/testStore'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { AppFrameSettingsProvider } from '../frame/settings'
import { Page } from '../page/Page'
import { RoutePages } from '../routes/RoutePages'
import { AppLayout } from './AppLayout'
import { BottomBar } from './BottomBar'
import { isPathActive } from './isPathActive'
import { MobileAvatarMenu } from './MobileAvatarMenu'
import { SavedViewsSubMenu } from './SavedViewsSubMenu'

// Some tests stop the clock. Restored here rather than at their end, it also runs again after a
// failed expectation; otherwise later tests would wait on timers that never fire.
afterEach(() => vi.useRealTimers())

/**
 * What is passed in more wins over the defaults, so home gets the path / instead of /home.
 */
const page = (key: string, more: Partial<PageDefinition> = {}): PageDefinition => ({
  key,
  path: `/${key}`,
  title: key,
  component: () => null,
  ...more,
})

/**
 * Of the three pages below shifts only planning belongs in a menu: shift has a function for its
 * title parameters and hidden is marked as such. The page start has nothing below it, which the
 * drawer and keyboard tests rely on.
 */
const pages = [
  page('home', { path: '/', hideFromMenu: true }),
  page('start'),
  page('shifts', {
    sub: [
      {
        pages: [
          page('planning'),
          page('shift', { titleParams: () => ({}) }),
          page('hidden', { hideFromMenu: true }),
        ],
      },
    ],
  }),
  page('people', { sub: [{ pages: [page('signups')] }] }),
  page('settings', { onlyLeadsOn: true, sub: [{ pages: [page('roles')] }] }),
]

const phone = { width: 390, canHover: false }

/**
 * The bottom bar holds the button that opens the drawer, so it is drawn just when a device is
 * given.
 */
function renderNavigation(routes = pages, type: User['type'] = 'Staff', device?: typeof phone) {
  const { wrapper: Store } = createTestStore(
    {},
    { id: 1, type, first_name: 'Anna', email: 'anna@example.nl' },
  )
  return renderInTheme(
    <Store>
      <RoutesProvider routes={routes}>
        <AppLayout>The page</AppLayout>
        {device && <BottomBar />}
      </RoutesProvider>
    </Store>,
    device,
  )
}

/**
 * Names may end in a bracket, as in [page-titles.shifts], hence the optional one in the pattern.
 * The key has to stand at the end: shift does not match [page-titles.shifts], so a check that
 * shift is absent is not upset by its parent.
 */
const link = (key: string) => screen.getByRole('link', { name: new RegExp(`${key}\\]?$`) })
const hasLink = (key: string) => screen.queryByRole('link', { name: new RegExp(`${key}\\]?$`) }) !== null

// A view is compared as a whole, so 12 is not 1. An entry with an empty view= asks for no view in
// particular and is active whichever view shows, just like one without a query.
test.each([
  ['/', '/', '', true],
  ['/', '/diensten', '', false],
  ['/diensten', '/diensten/tabel', '', true],
  ['/diensten', '/dienstenlijst', '', false],
  ['/diensten?view=12', '/diensten', '?view=12', true],
  ['/diensten?view=12', '/diensten', '?view=1', false],
  ['/diensten?view=12', '/diensten', '', false],
  ['/diensten', '/diensten', '?view=12', true],
  ['/diensten?view=', '/diensten', '?view=12', true],
])('the entry of %s at %s%s is active: %s', (path, pathname, search, isActive) => {
  expect(isPathActive(path, { pathname, search })).toBe(isActive)
})

test('a passing mouse opens nothing; once a menu is open the next follows at once', () => {
  vi.useFakeTimers()
  renderNavigation()
  const wait = (time: number) => act(() => vi.advanceTimersByTime(time))
  fireEvent.pointerEnter(link('shifts'))
  wait(200)
  // Moving on after 200 ms cancels the wait for shifts and starts a new one of 250 ms for people.
  // So nothing is open at 400 ms, and people opens at 450 ms.
  fireEvent.pointerEnter(link('people'))
  wait(200)
  expect([hasLink('planning'), hasLink('signups')]).toEqual([false, false])
  wait(50)
  expect([hasLink('planning'), hasLink('signups')]).toEqual([false, true])

  // No time passes between this and the check: with a menu already open, the switch may not wait
  // for a timer.
  fireEvent.pointerEnter(link('shifts'))
  expect([hasLink('planning'), hasLink('signups')]).toEqual([true, false])
  expect([hasLink('shift'), hasLink('hidden')], 'not for menus').toEqual([false, false])

  fireEvent.pointerLeave(screen.getByRole('navigation'))
  expect(hasLink('planning')).toBe(false)
})

// The click comes before the hover delay is over, so closing must also cancel the waiting timer.
// The 1000 ms are far more than that delay; a timer left behind would have opened the menu by
// then.
test('following an entry closes its menu, also when the mouse was only about to open it', () => {
  vi.useFakeTimers()
  const { history } = renderNavigation()
  fireEvent.pointerEnter(link('shifts'))
  fireEvent.click(link('shifts'))
  act(() => vi.advanceTimersByTime(1000))
  expect(history.location.pathname).toBe('/shifts')
  expect(link('shifts').getAttribute('aria-current')).toBe('page')
  expect(hasLink('planning')).toBe(false)
})

test('the menu of a page that only leads on stays open until one of its pages is chosen', () => {
  renderNavigation()
  fireEvent.click(link('settings'))
  expect(hasLink('roles')).toBe(true)
  fireEvent.click(link('roles'))
  expect(hasLink('roles')).toBe(false)

  fireEvent.click(link('settings'))
  // Sent to the body and not to the menu, so the key has to work wherever the focus is.
  fireEvent.keyDown(document.body, { key: 'Escape' })
  expect(hasLink('roles'), 'the focus is in the page').toBe(false)
})

test('the keyboard opens a menu, goes through it and comes back', async () => {
  renderNavigation()
  // The first button is the one of shifts, since home is not in the menu and start has no sub-menu
  // to open.
  const [opener] = screen.getAllByRole('button')
  opener?.focus()
  await userEvent.keyboard('{Enter}')
  // Opening by key moves the focus into the menu. Escape has to bring it back to the button, as
  // the link that had it is gone by then.
  expect(document.activeElement).toBe(link('planning'))
  await userEvent.keyboard('{Escape}')
  expect(hasLink('planning')).toBe(false)
  expect(document.activeElement).toBe(opener)
})

const getDrawer = () => screen.queryByRole('dialog')
const openDrawer = () => userEvent.click(screen.getByRole('button', { name: '[more]' }))

// What a press does depends on the page: shifts has planning below it, so the drawer stays open,
// while start has nothing more to offer and closes it.
test('in the drawer a page shows its menu, and an entry of that closes the drawer', async () => {
  const { history } = renderNavigation(pages, 'Staff', phone)
  expect(getDrawer()).toBeNull()
  await openDrawer()
  await userEvent.click(link('shifts'))
  expect(getDrawer(), 'there is more to choose').not.toBeNull()
  await userEvent.click(link('planning'))
  expect(history.location.pathname).toBe('/planning')
  expect(getDrawer()).toBeNull()

  await openDrawer()
  await userEvent.click(link('start'))
  expect(getDrawer(), 'there is nothing more to choose').toBeNull()

  await openDrawer()
  await userEvent.keyboard('{Escape}')
  expect(getDrawer()).toBeNull()
})

// The sync itself resolves in both cases; only the atom that tells whether records are outdated
// differs, and that decides which message is shown.
test.each([
  [false, ['success [refreshed]']],
  [true, ['error [outdated-records]']],
])('refreshing everything on a phone tells how it went; did it fail: %s', async (hasFailed, told) => {
  const toasts: string[] = []
  // Notes the kind of toast along with its text, so the comparison also catches a second toast or
  // one of the wrong kind.
  const tell = (type: string) => (text: string) => toasts.push(`${type} ${text}`)
  // The casts allow fakes with just the members needed here; anything else the menu came to use
  // would be undefined.
  const feedback = { toast: { success: tell('success'), error: tell('error') } } as unknown as Feedback
  const sync = { sync: async () => {}, isOutdatedAtom: atom(hasFailed) } as unknown as SyncContextValue
  const { wrapper: Store } = createTestStore({}, { id: 1, type: 'Worker' })
  renderInTheme(
    <Store>
      <SyncContext value={sync}>
        <FeedbackContext value={feedback}>
          <MobileAvatarMenu />
        </FeedbackContext>
      </SyncContext>
    </Store>,
    phone,
  )
  await userEvent.click(screen.getByRole('button', { name: '[sync.hard]' }))
  expect(toasts).toEqual(told)
})

// For staff, pressing start closes the drawer at once. A worker gets an explanation of the page
// with a link in it, and it is following that link that closes the drawer.
test('workers read what a page is for, and go on from there', async () => {
  const { history } = renderNavigation(pages, 'Worker', phone)
  await openDrawer()
  await userEvent.click(link('start'))
  await userEvent.click(screen.getByRole('link', { name: '[button]' }))
  expect(history.location.pathname).toBe('/start')
  expect(getDrawer()).toBeNull()
})

// Without b five pages ask for a place: a, c, d, e and f. The bar takes the first four in their
// order, so f drops out and the button for the drawer comes last.
test('the bottom bar has four favourites and the drawer', () => {
  const keys = ['a', 'b', 'c', 'd', 'e', 'f']
  renderNavigation(
    keys.map((key) => page(key, { showInBottomBar: key !== 'b' })),
    'Client',
    phone,
  )
  const bar = screen.getByRole('navigation', { name: '[favourites]' })
  const names = within(bar)
    .getAllByRole('listitem')
    .map(({ textContent }) => textContent)
  expect(names).toEqual(['a', 'c', 'd', 'e'].map((key) => `[page-titles.${key}]`).concat('[more]'))
})

test('saved views stand below their page: those of everyone, then the own ones, by title', () => {
  const view = (id: number, title: string, is_private = false, type = 'Shift') => ({
    id,
    type,
    is_private,
    title: { nl: title },
  })
  // The ids run against the order of the titles, so sorting by id would fail: Avond is 3 and Zorg
  // is 1. Kaart is a view of another type and may not appear.
  const views = [view(1, 'Zorg'), view(2, 'Mijn', true), view(3, 'Avond'), view(4, 'Kaart', false, 'Job')]
  const { wrapper: Store } = createTestStore({ views }, { type: 'Staff' })
  renderInTheme(
    <Store>
      <SavedViewsSubMenu type="Shift" route={page('shifts', { title: 'Diensten' })} />
    </Store>,
  )
  expect(screen.getAllByRole('link').map((entry) => [entry.textContent, entry.getAttribute('href')])).toEqual(
    [
      ['Diensten', '/shifts?view='],
      ['Avond', '/shifts?view=3'],
      ['Zorg', '/shifts?view=1'],
      ['Mijn', '/shifts?view=2'],
    ],
  )
  // Only the list of own views has a heading; the public ones follow their page without one.
  expect(screen.getAllByRole('heading')).toHaveLength(1)
})

/**
 * Window replaces this with a function that sets the size, because a test cannot call the hook
 * itself. Until Window has rendered, calling it does nothing.
 */
let resize = (_width: number) => {}
function Window({ children }: { children: ReactNode }) {
  const setSize = useSetAtom(windowSizeAtom)
  resize = (width) => setSize({ width, height: 900, availableHeight: 900 })
  return (
    <AppFrameSettingsProvider enablePageTransitions={useIsTouchOrSmallScreen()}>
      <AppLayout>{children}</AppLayout>
    </AppFrameSettingsProvider>
  )
}

test('a window that is made smaller keeps what was typed', async () => {
  // Made once for the whole test: a new function on each render would be another component to
  // React, which would then build the input anew.
  const component = () => (
    <Page title="Notitie">
      <input />
    </Page>
  )
  const { wrapper: Store } = createTestStore({}, { id: 1, type: 'Client' })
  renderInTheme(
    <Store>
      <RoutesProvider routes={[page('start', { component })]}>
        <Window>
          <RoutePages />
        </Window>
      </RoutesProvider>
    </Store>,
  )
  const field = screen.getByRole('textbox')
  await userEvent.type(field, 'Bel terug')
  // The same element must survive both changes of width. The input keeps its text in the DOM
  // alone, so a rebuilt one would be empty.
  for (const width of [900, 1440]) {
    act(() => resize(width))
    expect(screen.getByRole('textbox')).toBe(field)
  }
})
