// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, render, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { getDefaultStore } from 'jotai'
import type { ReactNode } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { httpClient, RequestFailure } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { windowSizeAtom } from '@/core/layout/layoutState'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import type { PageDefinition } from '@/core/routes/definition'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { buildTheme } from '@/ui/theme/theme'
import { NotesSidebar } from '../notes/NotesSidebar'
import { SubNavigationLayout } from './SubNavigationLayout'

beforeEach(() => {
  // jsdom has no matchMedia of its own; with this one no media query matches.
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  setTenantUrlPrefix(3)
  // jsdom does no layout, so the size of a wide window is put straight into the default store,
  // which hooks read when no jotai Provider is around them.
  getDefaultStore().set(windowSizeAtom, { width: 1600, height: 900, availableHeight: 900 })
})

/**
 * The name serves as key, title and last part of the path; `rest` is spread last, so it can
 * replace each of these.
 */
const subPage = (name: string, rest: Partial<PageDefinition> = {}): PageDefinition => ({
  key: name,
  title: name,
  path: `/klanten/:id/${name}`,
  // Names both the page and the record, so one text proves that the right page shows and that the
  // records reached it.
  component: ({ client }: { client?: { name: string } }) => (
    <p>
      {name} van {client?.name}
    </p>
  ),
  ...rest,
})

/**
 * Has one sub-page that hides its title, and one in a category with a page of its own below it, at
 * /klanten/:id/contracten/nieuw.
 */
const route: PageDefinition = {
  key: 'client',
  path: '/klanten/:id',
  // Not drawn in these tests: `open` renders the layout itself.
  component: () => null,
  sub: [
    { pages: [subPage('overzicht', { hideSubPageTitle: true })] },
    {
      category: 'papers',
      pages: [subPage('contracten', { sub: [{ pages: [subPage('contracten/nieuw')] }] })],
    },
  ],
}

const theme = buildTheme()
const client = { id: 7, $model: 'Client', name: 'Bakkerij Bos' }
/**
 * Stays the same while the tests navigate. Its params fill the paths of the menu:
 * /klanten/:id/contracten becomes /klanten/7/contracten.
 */
const match = { url: '/klanten/7', params: { id: '7' } }

/**
 * Each call makes its own QueryClient, so no notes stay cached from one test to the next. The
 * function it returns navigates inside an async act, so effects such as the one that sets the
 * subtitle have run before the next expectation.
 */
function open(sidebar?: ReactNode) {
  const history = createMemoryHistory('/klanten/7/overzicht')
  render(
    <ThemeProvider theme={theme}>
      <AuthContext value={{ user: { id: 1, type: 'Staff' } } as Authentication}>
        <QueryClientProvider client={new QueryClient()}>
          <Router history={history}>
            <FeedbackProvider>
              <PageRouteProvider
                route={route}
                match={match}
                resources={{ client }}
                refetch={async () => ({})}
              >
                <SubNavigationLayout title="Klant" sidebar={sidebar} />
              </PageRouteProvider>
            </FeedbackProvider>
          </Router>
        </QueryClientProvider>
      </AuthContext>
    </ThemeProvider>,
  )
  return (target: string) => act(async () => history.push(target))
}

/**
 * The heading is found with or without a subtitle after "Klant". Its header's parent bounds the
 * search to the page.
 */
const page = () => within(screen.getByRole('heading', { name: /^Klant/ }).closest('header')!.parentElement!)
const readTitle = () => screen.getByRole('heading', { name: /^Klant/ }).textContent

test('shows the sub-page at the address, with the records and under the title of its page', async () => {
  const go = open()
  expect(page().getByText('overzicht van Bakkerij Bos')).toBeTruthy()
  expect(readTitle()).toBe('Klant')
  // Two links for three sub-pages: the menu draws only the first level, while the layout also
  // finds the page below it.
  const menu = screen.getAllByRole('link').map((link) => link.getAttribute('href'))
  expect(menu).toEqual(['/klanten/7/overzicht', '/klanten/7/contracten'])

  // The slash at the end is deliberate: both paths lose theirs before they are compared, so the
  // link still counts as current.
  await go('/klanten/7/contracten/')
  expect(readTitle()).toContain('contracten')
  expect(screen.getByRole('link', { current: 'page' }).getAttribute('href')).toBe('/klanten/7/contracten')
  // a page below a sub-page has an address here, but no place in the menu
  await go('/klanten/7/contracten/nieuw')
  expect(page().getByText('contracten/nieuw van Bakkerij Bos')).toBeTruthy()
  // Going back shows that the subtitle is taken away again when its sub-page leaves.
  await go('/klanten/7/overzicht')
  expect(readTitle()).toBe('Klant')
  // Matches none of the three paths that the layout lists, so the content for a missing page shows
  // inside the page.
  await go('/klanten/7/elders')
  expect(page().getByText('[not-found.content]')).toBeTruthy()
})

/**
 * Reads the whole number, so "Notitie 1" and "Notitie 11" stay apart.
 */
const listNotes = () =>
  screen.getAllByRole('listitem').map((item) => /Notitie \d+/.exec(item.textContent)?.[0])

test('shows the latest notes, counts them all, and keeps one that could not be deleted', async () => {
  const user = userEvent.setup()
  // Eleven notes, one more than the list shows at first. The days run from 10 to 20 January, so
  // Notitie 11 is the latest and should come first.
  const data = Array.from({ length: 11 }, (_, index) => ({
    type: 'notes',
    id: index + 1,
    attributes: { message: `Notitie ${index + 1}`, created_at: `2026-01-${10 + index} 09:00:00` },
  }))
  // Reads answer with the `data` array as it is at that moment, so removing a note from it later
  // changes what the next read gives. Other requests fail with status 500.
  vi.spyOn(httpClient, 'send').mockImplementation(async (request) => {
    const isRead = request.method === 'GET'
    const response = {
      status: isRead ? 200 : 500,
      headers: new Headers(),
      data: isRead ? { data } : { message: 'Te druk' },
    }
    if (isRead) return response
    throw new RequestFailure('', request, response)
  })
  open(<NotesSidebar model={client} />)
  // The button counts all eleven notes, while the list below it starts with ten.
  await user.click(await screen.findByRole('button', { name: /sidebar.*11/ }))
  expect(listNotes()).toHaveLength(10)
  expect(listNotes()[0]).toBe('Notitie 11')
  await user.click(screen.getByText('[show-more]'))
  expect(listNotes()).toHaveLength(11)

  await user.click(within(screen.getAllByRole('listitem')[0]!).getByRole('button'))
  await user.click(screen.getByText('[yes-delete]'))
  expect(await screen.findByText('Te druk')).toBeTruthy()
  expect(listNotes()).toHaveLength(11)

  // by now a colleague has deleted it
  data.pop()
  // Closes the dialog of the first failure before the second attempt.
  await user.click(screen.getByText('[ok]'))
  await user.click(within(screen.getAllByRole('listitem')[0]!).getByRole('button'))
  await user.click(screen.getByText('[yes-delete]'))
  // The deletion fails this time too, so the tenth and last note left can only follow from reading
  // the notes again.
  await waitFor(() => expect(listNotes()).toHaveLength(10))
})

test('a note that is being typed stays when notes that did not come are read again', async () => {
  const user = userEvent.setup()
  // Fails without a response, as when the server can't be reached.
  const send = vi.spyOn(httpClient, 'send').mockImplementation(async (request) => {
    throw new RequestFailure('', request)
  })
  open(<NotesSidebar model={client} />)
  await user.click(await screen.findByText('[ok]'))
  await user.click(screen.getByRole('button', { name: /sidebar/ }))
  await user.type(screen.getByRole('textbox'), 'Belt donderdag')
  // Does nothing until the retried request is made, which puts its resolver here. Calling it
  // earlier would leave that request waiting forever.
  let answer = () => {}
  send.mockImplementation(async () => {
    await new Promise<void>((resolve) => (answer = resolve))
    return { status: 200, headers: new Headers(), data: { data: [] } }
  })
  await user.click(screen.getByRole('button', { name: '[retry]' }))
  answer()
  // This text shows that the new read has ended, so the check of the textbox comes after the list
  // was drawn again.
  await screen.findByText('[no-notes-yet]')
  expect(screen.getByRole('textbox')).toHaveProperty('value', 'Belt donderdag')
})

test('what a colleague has written meanwhile is there when someone comes back to the page', async () => {
  const created_at = '2026-01-10 09:00:00'
  const data = [{ type: 'notes', id: 1, attributes: { message: 'Notitie 1', created_at } }]
  // Copies the array for each answer, so that the later push doesn't also change the answer that
  // was given before.
  vi.spyOn(httpClient, 'send').mockImplementation(async () => ({
    status: 200,
    headers: new Headers(),
    data: { data: [...data] },
  }))
  const isHidden = vi.spyOn(document, 'hidden', 'get')
  const show = (isShown: boolean) =>
    act(async () => {
      // Set before the event goes out, so that a listener that reads document.hidden meanwhile
      // finds the new state.
      isHidden.mockReturnValue(!isShown)
      document.dispatchEvent(new Event('visibilitychange'))
    })
  open(<NotesSidebar model={client} />)
  await screen.findByRole('button', { name: /sidebar.*1/ })
  await show(false)
  data.push({ type: 'notes', id: 2, attributes: { message: 'Notitie 2', created_at } })
  await show(true)
  // The count goes from 1 to 2 without any click, so coming back is what made the notes be read
  // again.
  await screen.findByRole('button', { name: /sidebar.*2/ })
})
