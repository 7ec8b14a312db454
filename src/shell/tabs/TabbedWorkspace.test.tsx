// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { delay } from 'es-toolkit'
import { atom } from 'jotai'
import { lazy, StrictMode, Suspense, useEffect, useLayoutEffect } from 'react'
import { expect, test, vi } from 'vitest'
import { holdPageFor } from '@/core/actions/waitingForms'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { getAppBrowserHistory } from '@/core/router/appHistory'
import { useHistory, useLocation } from '@/core/router/context'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { RouterLink } from '@/ui/primitives/RouterLink'
import { buildTheme } from '@/ui/theme/theme'
import { DocumentTitle } from '../frame/DocumentTitle'
import { useTabContext } from './context'
import { TabbedWorkspace } from './TabbedWorkspace'
import { TabProvider } from './TabProvider'
import { TabsProvider } from './TabsProvider'
import type { TabMeta, WorkspaceTab } from './workspace'

/**
 * Shared by the pages of all tabs; the path it is called with tells which tab heard the key.
 */
const handleKey = vi.fn()

function Page() {
  const history = useHistory()
  const { pathname } = useLocation()
  const setTitle = useTabContext()?.setTitle
  // The title follows the address, so the titles of the tabs also tell where each of them is.
  useEffect(() => setTitle?.(`Pagina:${pathname}`), [setTitle, pathname])
  // Replaces the entry instead of adding one, so going back doesn't end at "/" and get sent on
  // again.
  useLayoutEffect(() => {
    if (pathname === '/') history.replace('/dashboard')
  }, [history, pathname])
  // Works in inputs as well, so it doesn't matter whether the focus is in the search field.
  useKeyboardShortcut('escape', () => handleKey(pathname), { allowInInputs: true })
  return (
    <>
      <input aria-label="Zoeken" />
      <RouterLink to="/klanten">Klanten</RouterLink>
      <RouterLink to="/klanten" openInNewTab>
        Klanten in een nieuw tabblad
      </RouterLink>
    </>
  )
}

const theme = buildTheme()
const selected = { tenant: { id: 3, name: 'Vlot Uitzendbureau' } } as SelectedTenant

/**
 * The Menu link lies outside the workspace but inside TabsProvider, so it can reach the tabs
 * without being in one. Unmounting and calling this again stands for opening the app anew, with
 * the tabs that were kept.
 */
const renderWorkspace = (page = <Page />) =>
  render(
    <StrictMode>
      <ThemeProvider theme={theme}>
        <TenantContext value={selected}>
          <AuthContext value={{ user: { id: 42, type: 'Staff' } } as Authentication}>
            <TabsProvider>
              <RouterLink to="/menu">Menu</RouterLink>
              <TabbedWorkspace>{page}</TabbedWorkspace>
            </TabsProvider>
          </AuthContext>
        </TenantContext>
      </ThemeProvider>
    </StrictMode>,
  )

/**
 * Marks the selected tab with a star: ['Pagina:/dashboard', '*Pagina:/klanten'] means that the
 * second one shows.
 */
const readTabs = () =>
  screen.getAllByRole('tab').map((tab) => `${tab.ariaSelected === 'true' ? '*' : ''}${tab.title}`)
/**
 * Queries by role skip hidden elements, so this finds the one panel that shows and throws if there
 * are more.
 */
const shownPage = () => within(screen.getByRole('tabpanel'))

test('works in tabs that keep what was typed, and finds them back', async () => {
  const user = userEvent.setup()
  const { unmount } = renderWorkspace()
  await screen.findByRole('tab', { name: /dashboard/ })
  await user.type(shownPage().getByRole('textbox'), 'half')
  await user.click(shownPage().getByText('Klanten in een nieuw tabblad'))
  expect(readTabs()).toEqual(['Pagina:/dashboard', '*Pagina:/klanten'])
  expect(document.title).toBe('Pagina:/klanten - Vlot Uitzendbureau')

  expect(within(screen.getByRole('tablist')).queryAllByRole('button')).toEqual([])
  // Climbs two levels from the tab to the row that scrolls.
  const row = screen.getByRole('tab', { name: /dashboard/ }).parentElement!.parentElement!
  // fireEvent returns false when a handler prevented the default, so the row has taken the wheel:
  // 40 down becomes 40 to the side.
  expect(fireEvent.wheel(row, { deltaY: 40 }), 'the page stays where it is').toBe(false)
  expect(row.scrollLeft).toBe(40)

  // a menu outside the tabs moves the one that shows; only that one hears the keys
  await user.click(screen.getByText('Menu'))
  expect(readTabs()).toEqual(['Pagina:/dashboard', '*Pagina:/menu'])
  await user.keyboard('{Escape}')
  expect(handleKey.mock.calls).toEqual([['/menu']])

  await user.click(screen.getByRole('tab', { name: /dashboard/ }))
  expect(shownPage().getByRole('textbox')).toHaveProperty('value', 'half')

  // Queried by selector to include hidden panels. The tabs change places below, but the panels
  // must keep their order in the document, as an element that is moved there loses its scroll
  // position.
  const pages = [...document.querySelectorAll('[role=tabpanel]')]
  await user.keyboard('{Shift>}{ArrowRight}{/Shift}')
  expect(readTabs()).toEqual(['Pagina:/menu', '*Pagina:/dashboard'])
  expect([...document.querySelectorAll('[role=tabpanel]')], 'they stay scrolled').toEqual(pages)
  unmount()
  renderWorkspace()
  // the page that is looked at comes first
  await screen.findByRole('tab', { name: /menu/ })
  expect(readTabs()).toEqual(['Pagina:/menu', '*Pagina:/dashboard'])

  screen.getByRole('tab', { name: /dashboard/ }).focus()
  // A key that is held down repeats, and must not close one tab after another.
  fireEvent.keyDown(document.activeElement!, { key: 'Delete', repeat: true })
  expect(readTabs()).toHaveLength(2)
  await user.keyboard('{Delete}')
  expect(readTabs()).toEqual(['*Pagina:/menu'])
  // The last tab can't be closed away: one is still there afterwards.
  await user.keyboard('{Delete}')
  expect(readTabs()).toHaveLength(1)
})

test('what comes late in the page that is looked at is there before other tabs are drawn', async () => {
  const { unmount } = renderWorkspace()
  // The first render serves only to leave more than one tab behind for the second.
  fireEvent.click(shownPage().getByText('Klanten in een nieuw tabblad'))
  unmount()
  // Arrives after 20 milliseconds, so the page first shows its fallback.
  const LatePart = lazy(async () => {
    await delay(20)
    return { default: () => <p>Financiën</p> }
  })
  renderWorkspace(
    <Suspense fallback="Laden…">
      <LatePart />
    </Suspense>,
  )
  await screen.findByText('Financiën')
  // A lower bound, because tabs that earlier tests left may be found back as well.
  expect(readTabs().length).toBeGreaterThan(1)
  // Several tabs but one panel: the others haven't been drawn yet when the late part is there.
  expect(document.querySelectorAll('[role=tabpanel]')).toHaveLength(1)
})

test('a shortcut to another tab goes on where the focus was in it', async () => {
  const user = userEvent.setup()
  renderWorkspace()
  // user.click also moves the focus to the link, which fireEvent.click wouldn't; the first switch
  // below relies on it.
  await user.click(shownPage().getByText('Klanten in een nieuw tabblad'))
  // A string must match the whole text, so this isn't the link that opens a new tab.
  const link = shownPage().getByText('Klanten')
  act(() => link.focus())
  const showNextTab = () =>
    fireEvent.keyDown(document.activeElement!, { key: 'Tab', ctrlKey: true, altKey: true })
  showNextTab()
  expect(document.activeElement).toBe(shownPage().getByText('Klanten in een nieuw tabblad'))
  showNextTab()
  expect(document.activeElement).toBe(link)
})

/**
 * Holds the page for as long as `sending` is pending. The path in the button's text tells where
 * the page is, even when its tab is gone.
 */
function SavingPage({ sending }: { sending: Promise<unknown> }) {
  const history = useHistory()
  const { pathname } = useLocation()
  return (
    <button type="button" onClick={() => void holdPageFor(history, sending)}>
      Opslaan op {pathname}
    </button>
  )
}

test('the page of a closed tab is left, and stays until its form is sent', async () => {
  let finish = () => {}
  // The executor runs at once, so `finish` is the real resolver before anything uses it.
  const sending = new Promise<void>((resolve) => {
    finish = resolve
  })
  renderWorkspace(
    <>
      <Page />
      <SavingPage sending={sending} />
    </>,
  )
  fireEvent.click(shownPage().getByText('Klanten in een nieuw tabblad'))
  // Compared with the count before, since other tests may have left tabs.
  const { length } = readTabs()
  const button = shownPage().getByText('Opslaan op /klanten')
  fireEvent.click(button)
  fireEvent.keyDown(screen.getByRole('tab', { selected: true }), { key: 'Delete' })
  expect(readTabs()).toHaveLength(length - 1)
  // The tab is gone and its history has moved on, yet the same button is still in the document
  // because the promise is pending.
  expect([button.isConnected, button.textContent]).toEqual([true, 'Opslaan op /nieuw-tabblad'])
  // The async act lets what waits for the promise run before the check.
  await act(async () => finish())
  await waitFor(() => expect(button.isConnected).toBe(false))
})

/**
 * Calls `draw` while rendering, so its calls count the draws.
 */
function TitledPage({ draw }: { draw: () => void }) {
  const setTitle = useTabContext()?.setTitle
  useEffect(() => setTitle?.('Vacatures'), [setTitle])
  draw()
  return <DocumentTitle />
}

test('tabs that stay open past midnight are found back the next day', () => {
  // Twelve hours after 20:00 UTC on 10 June it is 08:00 on 11 June, so the tabs are found back on
  // another date than they were opened.
  vi.useFakeTimers({ now: new Date('2026-06-10T20:00:00Z') })
  const { unmount } = renderWorkspace()
  fireEvent.click(shownPage().getByText('Klanten in een nieuw tabblad'))
  const { length } = readTabs()
  act(() => vi.advanceTimersByTime(12 * 3_600_000))
  unmount()
  renderWorkspace()
  expect(readTabs()).toHaveLength(length)
  vi.useRealTimers()
})

test('a page isn’t drawn again for the title that it gives', () => {
  const draw = vi.fn()
  const metaState = atom<TabMeta>({ isLoading: false })
  const tab: WorkspaceTab = { id: 'own', history: getAppBrowserHistory(), metaState }
  // Without StrictMode, which would draw twice and spoil the count.
  render(
    <TenantContext value={selected}>
      <TabProvider tab={tab}>
        <TitledPage draw={draw} />
      </TabProvider>
    </TenantContext>,
  )
  // The title arrives through the tab's atom. TabProvider only writes to that atom and its context
  // value is memoised, so the page that set the title has no reason to draw again.
  expect([document.title, draw.mock.calls.length]).toEqual(['Vacatures - Vlot Uitzendbureau', 1])
})
