// @vitest-environment jsdom

import { ThemeProvider } from '@emotion/react'
import { act, cleanup, render, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { getDefaultStore } from 'jotai'
import { type ReactNode, StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { drawerIsOpenAtom, windowSizeAtom } from '@/core/layout/layoutState'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { SilentResizeObserver } from '@/ui/layout/testResizeObserver'
import { Hideable } from '@/ui/overlays/Hideable'
import { buildTheme } from '@/ui/theme/theme'
import { useMenuOnPhones } from '../navigation/useMenuOnPhones'
import { BreadcrumbProvider } from '../routes/BreadcrumbProvider'
import { FailureArea } from '../routes/FailureArea'
import { getTrail } from '../routes/trail'
import { TabContext, type TabContextValue } from '../tabs/context'
import { documentTitleState } from './documentTitle'
import { type PageAction, pageHeaderActionsState, parentKey, usePageAction } from './headerActions'
import { Page } from './Page'
import { PageSidebarItem } from './PageSidebarItem'
import { Toolbar } from './Toolbar'

/**
 * Pages in these tests keep their state in jotai's default store, so a test can set the window
 * size or read the header's actions without a component. The store outlives each test.
 */
const jotai = getDefaultStore()
const theme = buildTheme()
const history = createMemoryHistory()

/**
 * Inside `act`, components that read the size have drawn themselves again before the next line of
 * a test looks at them.
 */
const resize = (width: number, height: number) =>
  act(() => jotai.set(windowSizeAtom, { width, height, availableHeight: height }))

// Neither `matchMedia` nor `ResizeObserver` exists in jsdom. The stub for the first answers every
// media query with no match.
beforeEach(() => {
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  vi.stubGlobal('ResizeObserver', SilentResizeObserver)
  // Tests further down shrink the window to a phone's width, and the store would carry that into
  // the next test.
  resize(1600, 800)
})
// Unmounting also takes a page's actions out of the shared store; tests that read
// `pageHeaderActionsState` as a whole count on finding nothing of an earlier page.
afterEach(cleanup)

const inFrame = (content: ReactNode) => (
  <StrictMode>
    <ThemeProvider theme={theme}>
      <Router history={history}>{content}</Router>
    </ThemeProvider>
  </StrictMode>
)

/**
 * `getByRole` throws unless there is exactly one banner, so each call also checks that pages
 * within a page share a single header.
 */
const header = () => within(screen.getByRole('banner'))
/**
 * Gives the labels in the order in which they stand, and an empty list for a header without
 * buttons.
 */
const readActions = () =>
  header()
    .queryAllByRole('button')
    .map(({ textContent }) => textContent)

const handleAction = vi.fn()

/** Makes its action anew at every render, as most screens do. */
function Editor({ actionKey, count }: { actionKey?: string; count: number }) {
  // The count is both in the label and in the handler's closure, so a handler left over from an
  // earlier render would give itself away by its number.
  usePageAction(
    actionKey ? { key: actionKey, label: `Bewaar ${count}`, onAction: () => handleAction(count) } : undefined,
  )
  return null
}

const first: PageAction[] = [{ key: 'first', label: 'Eerste', onAction: () => {} }]

test('the header shows each action as it is now, at its own place, and only while it is there', async () => {
  const user = userEvent.setup()
  // From one drawing to the next the key tells whether the first editor's action is the same one,
  // a new one or gone. Only count 3 adds the inner page.
  const draw = (actionKey: string | undefined, count: number) =>
    inFrame(
      <Page title="Diensten">
        <Editor actionKey={actionKey} count={count} />
        <Editor actionKey="last" count={0} />
        {count === 3 && <Page actions={first} />}
      </Page>,
    )
  const { rerender, unmount } = render(draw('save', 1))
  expect(readActions()).toEqual(['Bewaar 1', 'Bewaar 0'])
  // The key is still `save`, so the new action takes the old one's place before `Bewaar 0` instead
  // of going to the end.
  rerender(draw('save', 2))
  expect(readActions()).toEqual(['Bewaar 2', 'Bewaar 0'])
  await user.click(header().getByText('Bewaar 2'))
  expect(handleAction.mock.calls).toEqual([[2]])

  // a page within the page adds to the one header there is
  rerender(draw('other', 3))
  // Another key makes it another action: `save` leaves, and `other` comes in after `last`, which
  // was there already. The inner page's action follows.
  expect(readActions()).toEqual(['Bewaar 0', 'Bewaar 3', 'Eerste'])
  rerender(draw(undefined, 4))
  expect(readActions()).toEqual(['Bewaar 0'])
  unmount()
  // Not even an empty list may stay behind under the page's key.
  expect(jotai.get(pageHeaderActionsState)).toEqual({})
})

test('each tab has its own actions', () => {
  // Both tabs use the key `add`; if actions were told apart by their key alone, one would replace
  // the other.
  const inTab = (id: string) => (
    <TabContext value={{ tab: { id }, setTitle: () => {} } as unknown as TabContextValue}>
      <Page title={id} actions={[{ key: 'add', label: `Nieuw in ${id}`, onAction: () => {} }]} />
    </TabContext>
  )
  render(inFrame([<div key="1">{inTab('een')}</div>, <div key="2">{inTab('twee')}</div>]))
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual([
    'Nieuw in een',
    'Nieuw in twee',
  ])
})

test('a toolbar hides behind an action of the header where the window is low', async () => {
  const user = userEvent.setup()
  render(
    inFrame(
      <Page title="Planning">
        <Toolbar toggle={{ label: 'periode', icon: 'calendar', startsVisible: false }}>Deze week</Toolbar>
      </Page>,
    ),
  )
  // At a height of 800 the toolbar shows although `startsVisible` is false: that setting counts
  // only once the window is low, and until then the header has no toggle either.
  expect([readActions().length, Boolean(screen.queryByText('Deze week'))]).toEqual([0, true])
  resize(1600, 700)
  expect(screen.queryByText('Deze week')).toBeNull()
  await user.click(header().getByText('[show]'))
  expect(screen.getByText('Deze week')).toBeTruthy()
  await user.click(header().getByText('[hide]'))
  expect(screen.queryByText('Deze week')).toBeNull()
})

test('panels open one at a time, also those of a page within the page', async () => {
  const user = userEvent.setup()
  // Only `Notities` is rendered while closed. That is why the test finds it with `hidden` set,
  // whereas `Filters` leaves the document when it closes.
  const item = (id: string, count?: number) => (
    <PageSidebarItem id={id} title={id} count={count} alwaysRender={id === 'Notities'}>
      Inhoud van {id}
    </PageSidebarItem>
  )
  render(
    inFrame(
      <Page title="Klant" openWithSidebarItem="Filters">
        {item('Filters')}
        <Page>{item('Notities', 0)}</Page>
      </Page>,
    ),
  )
  const panel = screen.getByText('Inhoud van Filters')
  expect([panel.hidden, screen.getByText('Inhoud van Notities').hidden]).toEqual([false, true])
  // The name has to contain the 0: a count of nothing is shown too, and not taken for an absent
  // one.
  await user.click(screen.getByRole('button', { name: /Notities\s*0/ }))
  expect(screen.queryByText('Inhoud van Filters')).toBeNull()
  expect(screen.getByText('Inhoud van Notities').hidden).toBe(false)
})

test('a panel that lies over the page of a small window has the focus, and gives it back', async () => {
  const user = userEvent.setup()
  resize(640, 360)
  // Runs the first action in the store, which here is the one that the sidebar item adds, without
  // needing a header on the screen to click in.
  const openPanel = () => Object.values(jotai.get(pageHeaderActionsState)).flat()[0]?.onAction?.(undefined)
  render(
    inFrame(
      <Page title="Kandidaat">
        <button type="button" onClick={openPanel} />
        <input aria-label="Voornaam" />
        <PageSidebarItem id="notes" title="Notities">
          <input aria-label="Nieuwe notitie" />
        </PageSidebarItem>
      </Page>,
    ),
  )
  // The button without a name comes first in the page, so the first tab lands on it. It is kept to
  // compare with the focus at the end.
  await user.tab()
  const opener = document.activeElement
  await user.keyboard('{Enter}')
  await user.tab()
  const close = document.activeElement
  await user.tab()
  expect(document.activeElement).toBe(screen.getByLabelText('Nieuwe notitie'))
  // Going back from the field reaches the panel's own button, not the page underneath; Enter on
  // that button closes the panel.
  await user.tab({ shift: true })
  expect(document.activeElement).toBe(close)
  await user.keyboard('{Enter}')
  expect(document.activeElement).toBe(opener)
})

test("a long title is cut; on a small screen it is the document's only", () => {
  const title = 'x'.repeat(75)
  render(inFrame(<Page title={title} />))
  // 69 characters and the ellipsis make 70. The document title, checked below, keeps all 75.
  expect(screen.getByRole('heading').textContent).toBe(`${'x'.repeat(69)}…`)
  resize(390, 800)
  expect(screen.queryByRole('banner')).toBeNull()
  expect(jotai.get(documentTitleState)).toBe(title)
})

test('a part of a page that could not be read leaves the tab its title, also for when it is there again', () => {
  render(
    inFrame(
      <Page title="Diensten">
        <FailureArea>Geen verbinding</FailureArea>
      </Page>,
    ),
  )
  expect(jotai.get(documentTitleState)).toBe('Diensten')
})

function SectionWithoutOverview() {
  useMenuOnPhones()
  return null
}

test.each([
  ['opens on a phone', 390, true],
  ['stays as it is where the menu is always there', 1600, false],
])('for a section without an overview the drawer with its pages %s', (_, width, isOpen) => {
  resize(width, 800)
  // The store still has what the row before did to the drawer, so it is closed by hand.
  jotai.set(drawerIsOpenAtom, false)
  const { rerender } = render(
    inFrame(
      <Hideable isHidden>
        <SectionWithoutOverview />
      </Hideable>,
    ),
  )
  // While the section is hidden its hook has to leave the drawer alone, even on a phone. Drawing
  // the same tree again with `isHidden` off then tests becoming visible, not mounting.
  expect(jotai.get(drawerIsOpenAtom)).toBe(false)
  rerender(
    inFrame(
      <Hideable isHidden={false}>
        <SectionWithoutOverview />
      </Hideable>,
    ),
  )
  expect(jotai.get(drawerIsOpenAtom)).toBe(isOpen)
})

test('on a phone the app’s own bar gets the way back that the page knows', () => {
  resize(390, 800)
  const toRequest = [{ routeKey: 'requests.show', uri: '/aanvragen/5', title: 'Kok' }]
  render(
    inFrame(
      <BreadcrumbProvider append={toRequest}>
        <Page>Aanvraag wijzigen</Page>
      </BreadcrumbProvider>,
    ),
  )
  // The state groups actions by where they belong; flattened, there must be exactly one, as
  // `toMatchObject` also compares the length of a list.
  expect(Object.values(jotai.get(pageHeaderActionsState)).flat()).toMatchObject([
    { key: parentKey, uri: '/aanvragen/5' },
  ])
})

// The limit is 100 ms: after 400 the head comes first and the content later, after 20 both come in
// the first drawing.
test.each([
  [400, false],
  [20, true],
])('after a page that took %i ms the next one comes at once as a whole: %s', async (drawingTime, isWhole) => {
  // The trail belongs to a history, so a history of its own keeps this arrival and drawing time
  // away from the other tests.
  const visited = createMemoryHistory()
  // Without an arrival the page would count as the first of all and be drawn whole, whatever the
  // time.
  Object.assign(getTrail(visited), { arrival: 'push', drawingTime })
  render(
    <ThemeProvider theme={theme}>
      <Router history={visited}>
        <Page title="Vacatures">Inhoud</Page>
      </Router>
    </ThemeProvider>,
  )
  expect(header().getByText('Vacatures')).toBeTruthy()
  // Looks before any frame or timer has run, so it sees the first drawing; `findByText` below then
  // waits for the content that was put off.
  expect(screen.queryByText('Inhoud') !== null).toBe(isWhole)
  expect(await screen.findByText('Inhoud')).toBeTruthy()
})
