// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { delay } from 'es-toolkit'
import { getDefaultStore } from 'jotai'
import { type ReactNode, StrictMode, useState } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { runCatchUp } from '@/core/actions/runningEdits'
import { type HttpRequest, type HttpResponse, httpClient, RequestFailure } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { createBundles } from '@/core/i18n/bundles'
import { I18nContext } from '@/core/i18n/context'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import type { PageDefinition, PageRecords } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { SyncContext, type SyncContextValue } from '@/core/store/context'
import { createSyncResourceAtom, createSyncResources, keyRecords } from '@/core/store/resource'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { buildTheme } from '@/ui/theme/theme'
import { createScreenOnDemand } from '../screenOnDemand'
import { RoutePages } from './RoutePages'
import { usePageTitle } from './usePageTitle'

/**
 * Resolves once React has handled the answer, so a test can look at the screen right after
 * awaiting it.
 */
type Answer = (data: unknown, status?: number) => Promise<void>

/** Requests wait here until the test answers them. */
let requests: { path: string; answer: Answer }[] = []

// Nothing is answered by itself: the mock puts each request in the list, and the page stays in its
// loading state until a test calls the answer.
beforeEach(() => {
  requests = []
  setTenantUrlPrefix(3)
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  vi.spyOn(httpClient, 'send').mockImplementation(
    (request: HttpRequest) =>
      new Promise((resolve, reject) => {
        const answer: Answer = (data, status = 200) => {
          const response: HttpResponse = { status, headers: new Headers(), data }
          return act(async () => {
            // A status from 400 up rejects with a RequestFailure holding the response, so pages
            // meet it as a failed request rather than as data.
            if (status < 400) resolve(response)
            else reject(new RequestFailure('', request, response))
          })
        }
        // Cuts off all up to the tenant prefix: an address ending in "/3/resources/clients/7" is
        // kept as "/resources/clients/7", which is what find compares with.
        requests.push({ path: request.url.replace(/^.*\/3(?=\/)/, ''), answer })
      }),
  )
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
  // Some tests switch to fake timers; left on, they would stall the tests that wait for real time.
  vi.useRealTimers()
})

const client = (id: number) => ({ data: { type: 'clients', id, attributes: { name: `Klant ${id}` } } })

/** The last request of a path: strict mode sends the first of each twice. */
const find = (path: string) => requests.findLast((request) => request.path === path)!

/**
 * Overwritten at each draw of ShowPage. A test that wants the refetch of a page it is about to
 * leave has to copy it first.
 */
let refetchShown: () => unknown = () => {}

/** Tells what it got, and keeps what it is told for one address only. */
function ShowPage() {
  const page = usePageRoute()
  refetchShown = () => page?.refetch()
  // State keeps its first value, so this address only changes when the screen is mounted anew.
  // Were the component reused for another record, the old address would stand beside the new
  // records.
  const [firstUrl] = useState(page?.match.url)
  const names = Object.entries(page?.resources ?? {}).map(
    ([name, value]) => `${name}=${JSON.stringify(value)}`,
  )
  return (
    <p>
      {firstUrl}: {names.join()}
    </p>
  )
}

const Title = () => <p>{usePageTitle()}</p>

const sendForm = vi.fn(async () => {})

function EditPage() {
  const [name, setName] = useState<string | null>('')
  return (
    <Form form={useForm({ initialData: usePageRoute()?.resources.role as object, onSubmit: sendForm })}>
      <TextInput value={name} onChange={setName} />
    </Form>
  )
}

/**
 * Reads the shared object below while drawing, so a test can mend the screen by setting isBroken
 * to false and then pressing retry.
 */
const Fragile = () => {
  if (page.isBroken) throw new Error(page.problem)
  return <p>Weer heel</p>
}
const page = { isBroken: true, problem: 'Uitgegleden' }

/**
 * Replaced by the real resolver when the code is first asked for; calling it before that does
 * nothing.
 */
let deliverCode = (_screen: () => string) => {}
const Later = createScreenOnDemand<PageRecords>(
  () =>
    new Promise<() => string>((resolve) => {
      deliverCode = resolve
    }),
)

/**
 * The pages cover the ways to get a record: from requests, as with clients, or from the store by
 * syncModel, as with pools. The pool entry of the client page returns no address, so nothing is
 * requested for it and it isn't among the resources.
 */
const pages: PageDefinition[] = [
  { key: 'home', path: '/', component: () => <p>Thuis</p> },
  {
    key: 'client',
    path: '/klanten/:id',
    component: ShowPage,
    fetch: { client: ({ id }) => `/resources/clients/${id}`, pool: () => undefined },
    fetchMany: { bookings: '/resources/bookings' },
  },
  { key: 'pool', path: '/poules/:id', component: ShowPage, syncModel: { resource: 'roles', as: 'role' } },
  {
    key: 'pool.edit',
    path: '/poules/:id/wijzigen',
    component: EditPage,
    syncModel: { resource: 'roles', as: 'role' },
  },
  {
    key: 'role',
    path: '/rollen/:id',
    component: ShowPage,
    fetch: { role: ({ id }) => `/resources/roles/${id}` },
  },
  {
    key: 'clients.title',
    path: '/titel/:id',
    component: Title,
    fetch: { client: ({ id }) => `/resources/clients/${id}` },
    // Gets the loaded resources; with just the client fetched the count is 1.
    titleParams: (resources) => ({ count: Object.keys(resources).length }),
  },
  { key: 'fragile', path: '/breekbaar', component: Fragile },
  { key: 'later', path: '/later', component: Later.Screen, code: Later },
]

const authentication = {
  user: { id: 1, type: 'Staff' },
  state: 'Active',
  isReplaced: () => false,
} as unknown as Authentication

const theme = buildTheme()
const jotai = getDefaultStore()
/**
 * Lives in the default jotai store and isn't put back between tests. The earlier tests lean on 17
 * and 19 being there; once a test has replaced the records, the later ones that need some set them
 * themselves.
 */
const roles = createSyncResourceAtom([{ id: 17 }, { id: 19 }], 'roles')
const store = { resources: createSyncResources({ roles }) } as SyncContextValue

/**
 * Only the staff bundle has texts. Others come out as their key in brackets, such as
 * "[loading-page]", and the tests look for those.
 */
const texts = { ...createBundles(jotai), loadBundles: async () => {}, showSaveMissingNodeModal: () => {} }
jotai.set(texts.bundleFamily('staff'), {
  name: 'staff',
  isFetching: false,
  nodes: { 'page-titles': { 'clients>title': 'Een:{{client}}', fragile: 'Planning: {{planning}}' } },
})

const showError = vi.fn(async () => {})

let planAnew = () => {}

/** Apps plan their pages again when a colleague changes what the menu depends on. */
function PlannedRoutes({ children }: { children: ReactNode }) {
  const [routes, setRoutes] = useState(pages)
  // Copies give the pages a new identity with the same keys and paths, which must not count as
  // going to another page.
  planAnew = () => setRoutes(pages.map((each) => ({ ...each })))
  return <RoutesProvider routes={routes}>{children}</RoutesProvider>
}

/**
 * Draws the whole route tree at an address and returns a function that goes to another one, to be
 * awaited so that the effects of the move are done.
 */
function open(address: string) {
  const history = createMemoryHistory(address)
  render(
    <StrictMode>
      <ThemeProvider theme={theme}>
        <AuthContext value={authentication}>
          <I18nContext value={texts}>
            <SyncContext value={store}>
              <PlannedRoutes>
                <FeedbackContext value={{ showError } as unknown as Feedback}>
                  <Router history={history}>
                    <RoutePages />
                  </Router>
                </FeedbackContext>
              </PlannedRoutes>
            </SyncContext>
          </I18nContext>
        </AuthContext>
      </ThemeProvider>
    </StrictMode>,
  )
  return (target: string) => act(async () => history.push(target))
}

const text = () => document.body.textContent ?? ''

test('a page keeps its address and records until all of the next are there, whatever comes late', async () => {
  const go = open('/klanten/7')
  expect(text()).toContain('[loading-page]')
  // One of two requests is answered here. The page needs both, so it goes on loading until the
  // bookings are there as well.
  await find('/resources/clients/7').answer(client(7))
  expect(text()).toContain('[loading-page]')
  await find('/resources/bookings').answer({ data: [] })
  expect(text()).toBe('/klanten/7: client={"id":7,"name":"Klant 7"},bookings=[]')

  await go('/klanten/8')
  // Held on to before moving on: the bookings of 8 and 9 share a path, and find would give the
  // later request.
  const [late, lateRoles] = [find('/resources/clients/8'), find('/resources/bookings')]
  await go('/klanten/9')
  await find('/resources/clients/9').answer(client(9))
  await late.answer(client(8))
  await lateRoles.answer({ data: [] })
  // The answers for 8 came after it was left, and the bookings of 9 are still open, so neither may
  // replace page 7.
  expect(text()).toContain('/klanten/7: client={"id":7')
  await find('/resources/bookings').answer({ data: [] })
  expect(text()).toContain('/klanten/9: client={"id":9')
})

test.each(['/klanten/', '/poules/'])(
  'a save that ends on the next page of %s leaves that page there',
  async (path) => {
    const readAll = async (id: number) => {
      // Pools come from the store, so there is no request to answer.
      if (path === '/poules/') return
      await find(`/resources/clients/${id}`).answer(client(id))
      await find('/resources/bookings').answer({ data: [] })
    }
    const go = open(`${path}17`)
    await readAll(17)
    // This is what a save on the page of 17 would call when it ends. It is called after the move
    // to 19, and must neither bring 17 back nor leave the new page inert.
    const refetchLeft = refetchShown
    await go(`${path}19`)
    await act(async () => void refetchLeft())
    await readAll(19)
    expect(text()).toContain(`${path}19: `)
    expect(document.querySelector('[inert]')).toBeNull()
  },
)

test('a page stays with its own address until the code of the next is there', async () => {
  const go = open('/poules/17')
  await go('/later')
  // The record needs no request and the next page waits for its code alone, so the pool stays up
  // with its own address until that arrives.
  expect(text()).toBe('/poules/17: role={"id":17}')
  await act(async () => deliverCode(() => 'Daar ben ik'))
  expect(text()).toBe('Daar ben ik')
})

test('tells what is missing from what fails, and offers another try', async () => {
  const user = userEvent.setup()
  const go = open('/klanten/7')
  await find('/resources/bookings').answer({ data: [] })
  // One 404 among the requests makes the whole page not found, although the bookings did arrive.
  await find('/resources/clients/7').answer({ message: 'Weg' }, 404)
  expect(text()).toContain('not-found.content')

  await go('/klanten/8')
  await find('/resources/bookings').answer({ message: 'Te druk' }, 500)
  expect(screen.getByRole('alert').textContent).toContain('Te druk')
  // Retry is the only button on the error page. It reads both paths again, so the client is
  // answered through its newest request.
  await user.click(screen.getByRole('button'))
  await find('/resources/bookings').answer({ data: [] })
  await find('/resources/clients/8').answer(client(8))
  expect(text()).toContain('/klanten/8: client={"id":8')

  // a page that shows may hold a half-filled form: it is read twice before it stays as it was
  act(() => void refetchShown())
  await find('/resources/bookings').answer({ message: 'Te druk' }, 500)
  // The first failure of a refetch stays silent; only the second is reported, once, and as
  // feedback instead of in place of the page.
  expect(showError).not.toHaveBeenCalled()
  await find('/resources/bookings').answer({ message: 'Te druk' }, 500)
  expect(text()).toContain('/klanten/8: client={"id":8')
  expect(showError).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ message: 'Te druk' }))

  await go('/nergens')
  expect(await screen.findByText(/not-found.content/)).toBeTruthy()
})

test('asks for patience after two seconds', async () => {
  vi.useFakeTimers()
  open('/klanten/7')
  // Just short of the two seconds; the next step ends at 2100, just past them.
  await act(() => vi.advanceTimersByTimeAsync(1900))
  expect(text()).toContain('[loading-page]')
  await act(() => vi.advanceTimersByTimeAsync(200))
  expect(text()).toContain('[please-be-patient]')
})

test('a page about a record of the store shows up when the record does', async () => {
  const go = open('/poules/17')
  expect(text()).toBe('/poules/17: role={"id":17}')
  await go('/poules/18')
  expect(text()).toContain('not-found.content')
  // No address changes and nothing is fetched: setting the store is enough to turn the not-found
  // page into the record's page.
  act(() => jotai.set(roles, keyRecords([{ id: 18 }])))
  expect(text()).toBe('/poules/18: role={"id":18}')
})

test('what was typed stays when someone else deletes the record of the form', async () => {
  const user = userEvent.setup()
  act(() => jotai.set(roles, keyRecords([{ id: 17 }])))
  const go = open('/poules/17/wijzigen')
  await user.type(screen.getByRole('textbox'), 'Avondploeg')
  act(() => jotai.set(roles, keyRecords([])))
  // Keys in brackets of the deleted-record notice, which stands above the form while the input
  // keeps its text.
  expect(screen.getByRole('alert').textContent).toBe('[title][message]')
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('Avondploeg')
  // Only the form's own record is held on to; at another address the empty store counts again.
  await go('/poules/18/wijzigen')
  expect(text()).toContain('not-found.content')
})

// Leaving waits for a running catch-up, but no longer than three seconds. One that takes 500 ms
// renames the role first, so "Laat" is sent; one of 10,000 ms is overtaken, so "Vroeg" is sent.
test.each([
  ['as others have changed it', 500, 'Laat'],
  ['as it was after three seconds', 10_000, 'Vroeg'],
])('a page that is left right after a dip stays until its form is sent, %s', async (_, duration, name) => {
  vi.useFakeTimers()
  // The mock is shared by both rows, so calls of the first would otherwise count in the second.
  sendForm.mockClear()
  const nameRole = (given: string) => {
    const role = { id: 17, name: given }
    jotai.set(roles, keyRecords([role]))
  }
  act(() => nameRole('Vroeg'))
  const go = open('/poules/17/wijzigen')
  void runCatchUp(async () => {
    await delay(duration)
    nameRole('Laat')
  })
  fireEvent.submit(document.querySelector('form')!)
  await go('/')
  // Checked together: the home page isn't shown yet and nothing has been sent.
  expect([text(), sendForm.mock.calls]).toEqual([expect.not.stringContaining('Thuis'), []])
  await act(() => vi.advanceTimersByTimeAsync(3100))
  expect(text()).toContain('Thuis')
  expect(sendForm.mock.calls).toEqual([[{ id: 17, name }, expect.anything()]])
  // Lets the catch-up of 10,000 ms end while the timers are still fake, so it doesn't run on into
  // the next test.
  await act(() => vi.advanceTimersByTimeAsync(duration))
})

test('a page that has read its record itself also hears that someone else deletes it', async () => {
  act(() => jotai.set(roles, keyRecords([])))
  open('/rollen/17')
  const role = { id: 17, attributes: { $model: 'Role' } }
  await find('/resources/roles/17').answer({ data: role })
  // it was made just now: the store hears of it later
  expect(text()).toContain('/rollen/17: role={"id":17')
  // Absence counts as deletion only after the store has had the record. Before this line role 17
  // is missing there and its page still shows; after its removal the same absence gives not found.
  act(() => jotai.set(roles, keyRecords([{ id: 17 }])))
  expect(text()).toContain('/rollen/17: role={"id":17')
  act(() => jotai.set(roles, keyRecords([])))
  expect(text()).toContain('not-found.content')
})

test('a form takes what is typed while the pages are planned anew', () => {
  act(() => jotai.set(roles, keyRecords([{ id: 17 }])))
  open('/poules/17/wijzigen')
  expect(screen.getByRole('textbox')).toBeTruthy()
  // The callback can stay empty, as the records are taken before they would be delivered. Looking
  // at the attribute afterwards would miss an inert that is set and removed within the same act,
  // which could cost a form its focus.
  const observer = new MutationObserver(() => {})
  observer.observe(document.body, { subtree: true, attributeFilter: ['inert'] })
  act(() => planAnew())
  expect(observer.takeRecords()).toEqual([])
})

test('a title names the records of its page', async () => {
  open('/titel/7')
  await find('/resources/clients/7').answer(client(7))
  // The placeholder is filled with the name of the loaded client, and the page key "clients.title"
  // finds its text under "clients>title".
  expect(text()).toBe('Een:Klant 7')
})

test('a page that breaks leaves a way on', async () => {
  // React logs errors that a boundary catches; here they are expected and would only clutter the
  // output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const user = userEvent.setup()
  const go = open('/breekbaar')
  expect(text()).toContain('Uitgegleden')
  // Has to come before the click, since retry draws the same screen again and would run into the
  // same error.
  page.isBroken = false
  await user.click(screen.getByRole('button'))
  expect(text()).toBe('Weer heel')
  await go('/')
  expect(text()).toBe('Thuis')
})

test('a page whose code does not come says so in plain words, and comes when asked again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The wording is what the boundary recognises as a part that didn't come. It then shows its own
  // text instead of this message, so the module's name stays off the screen.
  const problem = 'Failed to fetch dynamically imported module: https://vlot.example/JobPage.js'
  Object.assign(page, { isBroken: true, problem })
  open('/breekbaar')
  expect(text()).toContain('[missing-screen]')
  expect(text()).not.toContain('JobPage')
  // The title "Planning: {{planning}}" loses its colon and placeholder, as a page that failed has
  // no record to fill them with.
  expect(screen.getByRole('heading', { name: 'Planning' })).toBeTruthy()
  page.isBroken = false
  // without a reload, which would empty the forms in other tabs
  await userEvent.click(screen.getByRole('button', { name: '[retry]' }))
  expect(text()).toBe('Weer heel')
})
