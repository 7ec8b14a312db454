// @vitest-environment jsdom
import { act, render, renderHook, waitFor } from '@testing-library/react'
import { atom, useAtomValue, useSetAtom } from 'jotai'
import { type ReactNode, StrictMode } from 'react'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { ExpiredRequest, httpClient, type RequestFailure } from '../api/client'
import { getErrorMessage, isApiError } from '../api/errors'
import { apiGet } from '../api/request'
import { setTenantUrlPrefix } from '../api/url'
import { AuthContext, type Authentication } from '../auth/context'
import { type Feedback, FeedbackContext } from '../feedback/context'
import { HeldLocation, Router, useLocation } from '../router/context'
import { createMemoryHistory, type RouterHistory } from '../router/history'
import { toHref } from '../router/location'
import type { PageDefinition } from '../routes/definition'
import { PageRouteProvider } from '../routes/pageRoute'
import { RoutesProvider } from '../routes/RoutesProvider'
import { useGoBack } from '../routes/useGoBack'
import { SyncContext, type SyncContextValue } from '../store/context'
import { StoreRest } from '../store/storeValue'
import { ReadCacheOwner, ReadCacheProvider } from './ReadCacheProvider'
import { findEarlierEdits, runCatchUp } from './runningEdits'
import { type Submission, submitAs } from './submission'
import type { UnansweredWrite } from './unansweredWrite'
import { useApiQuery } from './useApiQuery'
import { type SaveResourceOptions, useSaveResource } from './useSaveResource'
import { type ServerActionOptions, useServerAction } from './useServerAction'
import { useKeptRecord } from './vanishingRecords'

const list: PageDefinition = { key: 'locations', path: '/locaties', component: () => null }
const show: PageDefinition = { key: 'show', path: '/locaties/:id(\\d+)', component: () => null }
/**
 * Nested under the list, so that the parent of `/locaties/7` is `/locaties`, where a write goes
 * when it isn't told where to end.
 */
const routes = [{ ...list, sub: [{ pages: [show] }] }]

/** What happened, in order. */
let log: string[]
/**
 * Made anew for each test. Tests also push to it directly, as a user who moves on while something
 * runs.
 */
let history: RouterHistory
/**
 * Gets the method and path of a request with its parsed body. Without a status the answer is a
 * 200; when it throws, the request fails as if there were no connection.
 */
const server = vi.fn<(request: string, body: unknown) => { status?: number; body: unknown }>()

/**
 * Returns nothing, which matters where it serves as `onSuccess`: a path returned there would be
 * gone to.
 */
const note = (entry: string) => void log.push(entry)
const toast = (content: ReactNode) => note(`toast ${content}`)
/**
 * Dialogs and toasts go into the same log as requests and navigation, so that one comparison
 * checks both what happened and in which order.
 */
const feedback = {
  showError: async (error: unknown) => note(`error ${error instanceof Error ? error.message : error}`),
  toast: { success: toast },
} as unknown as Feedback
/**
 * Leaves a trace but changes no record; `SyncedScreen` puts in a sync that does.
 */
const store = { sync: async () => note('sync') } as unknown as SyncContextValue
const signedInAs = (id: number) => ({ user: { id } }) as Authentication

interface SurroundingsProps {
  children: ReactNode
  userId?: number
  hasStore?: boolean
}

/**
 * `ReadCacheOwner` has to stand within both the user's context and the cache, as it empties the
 * one when the other changes. Another `userId` on a rerender therefore acts as another person
 * signing in.
 */
const Surroundings = ({ children, userId = 1, hasStore = true }: SurroundingsProps) => (
  <FeedbackContext value={feedback}>
    <AuthContext value={signedInAs(userId)}>
      <ReadCacheProvider>
        <ReadCacheOwner />
        <Router history={history}>
          <RoutesProvider routes={routes}>
            <SyncContext value={hasStore ? store : null}>{children}</SyncContext>
          </RoutesProvider>
        </Router>
      </ReadCacheProvider>
    </AuthContext>
  </FeedbackContext>
)

const refetch = async () => {
  note('refetch')
  return {}
}

/**
 * A detail page at the address where the history starts. It hands its `refetch` to the writes
 * within it, which is how `refetch: true` finds something to call.
 */
const ShowPage = ({ children }: { children: ReactNode }) => (
  <PageRouteProvider
    route={{ ...show, key: 'locations.show' }}
    match={{ url: '/locaties/7', params: { id: '7' } }}
    resources={{}}
    refetch={refetch}
  >
    {children}
  </PageRouteProvider>
)

const InPage = ({ children }: { children: ReactNode }) => (
  <Surroundings>
    <ShowPage>{children}</ShowPage>
  </Surroundings>
)

beforeEach(() => {
  log = []
  history = createMemoryHistory('/locaties/7')
  // Listens only from here on, so the starting address itself is not in the log.
  history.listen((location) => note(`go ${toHref(location)}`))
  // Must be the same number as in the path that the stub below splits on, or every request would
  // be noted as undefined.
  setTenantUrlPrefix(3)
  server.mockReset().mockReturnValue({ body: { data: { id: 9 } } })
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    const request = `${method} ${url.split('/tenant/3')[1]}`
    // Noted before the answer is asked for, so that a request whose answer throws is in the log as
    // well.
    note(request)
    const answer = server(request, body && JSON.parse(String(body)))
    return new Response(JSON.stringify(answer.body), { status: answer.status ?? 200 })
  })
})

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

interface Form {
  name: string
}

const post = 'POST /actions/restore_job'
const response = expect.objectContaining({ raw: { data: { id: 9 } } })

// Each row overrides some options and lists the complete log, so a step too many fails as much as
// one that is missing.
test.each<[name: string, options: Partial<ServerActionOptions<'restore_job', Form>>, steps: string[]]>([
  ['goes to the parent page by itself', {}, [post, 'sync', 'toast [saved]', 'go /locaties']],
  ['stays when told so', { redirectTo: null }, [post, 'sync', 'toast [saved]']],
  [
    'runs every step in order',
    {
      refetch: true,
      toastMessage: ({ name }) => name,
      // Asked for the target right after the answer, but gone to only after sync, refetch and
      // toast.
      redirectTo: () => {
        note('redirect')
        return '/a'
      },
      // The path returned here is gone to after that of `redirectTo`, so the user ends at `/b`.
      onSuccess: (answer, data) => {
        expect([answer, data]).toEqual([response, { name: 'Noord' }])
        return '/b'
      },
    },
    [post, 'redirect', 'sync', 'refetch', 'toast Noord', 'go /a', 'go /b'],
  ],
  [
    'leaves out what is switched off',
    { sync: false, refetch: true, toastMessage: false, onSuccess: () => {} },
    [post, 'refetch'],
  ],
])('a server action %s', async (_, options, steps) => {
  const { result } = renderHook(
    () =>
      useServerAction<'restore_job', Form>({
        action: 'restore_job',
        // "Noord" has five letters, so the server must get `{ id: 5 }`. The toast and `onSuccess`
        // are still given the form's data, not what was sent.
        prepareData: ({ name }) => ({ id: name.length }),
        ...options,
      }),
    { wrapper: InPage },
  )
  await act(() => result.current({ name: 'Noord' }))
  expect(log).toEqual(steps)
  expect(server).toHaveBeenCalledWith(post, { id: 5 })
})

test('a failed action rejects with its error and runs no further step', async () => {
  server.mockReturnValue({ status: 422, body: { message: 'Nee', errors: { name: ['Verplicht'] } } })
  const { result } = renderHook(() => useServerAction({ action: 'restore_job' }), { wrapper: InPage })
  const failure = await result.current({ id: 1 }).catch((error: unknown) => error)
  expect(isApiError(failure) && failure.message).toBe('Nee')
  // No sync, toast or navigation, and no error dialog either: the rejection leaves it to the
  // caller to show the failure.
  expect(log).toEqual([post])
})

// Undefined stands for no answer at all. In the first three rows the write may have arrived, so
// the message of the platform is replaced and the store syncs. A 503 counts as a plain failure:
// its own message stays and nothing is read again.
test.each<[status: number | undefined, message: string, steps: string[]]>([
  [undefined, '[unanswered]', ['sync']],
  [504, '[unanswered]', ['refetch', 'sync']],
  [524, '[unanswered]', ['refetch', 'sync']],
  [503, 'Nee', []],
])('a write that is answered with %s may have been saved, or not', async (status, message, steps) => {
  const { result } = renderHook(
    () => {
      // A cached read beside the two writes, to see that it too is read again after a lost
      // connection.
      const fees = useApiQuery('/fees')
      const restore = useServerAction({ action: 'restore_job', refetch: true })
      const save = useSaveResource({ resource: 'locations', refetch })
      return { isRead: fees.isSuccess, writes: [restore, save] }
    },
    { wrapper: InPage },
  )
  // Its first request has to be over before the log is emptied, or it could pass for a later one.
  await waitFor(() => expect(result.current.isRead).toBe(true))
  log = []
  server.mockImplementation(() => {
    if (status) return { status, body: { message: 'Nee' } }
    throw new TypeError('Failed to fetch')
  })
  // One after the other, so that the steps of the two writes don't mix in the log.
  for (const write of result.current.writes) await expect(write({ id: 1 })).rejects.toThrow(message)
  // The cached read makes requests of its own in between; their place in the order isn't what this
  // checks.
  const withoutReads = log.filter((entry) => !entry.startsWith('GET'))
  expect(withoutReads).toEqual([post, ...steps, 'POST /resources/locations', ...steps])

  // what the page shows is read again, if need be once the platform is back
  log = log.filter((entry) => entry === 'refetch')
  server.mockReturnValue({ body: { data: [] } })
  // Any read that succeeds shows that the platform answers again, which sets off the refetches
  // that were put off.
  await apiGet('/me')
  // One for each of the two writes. After a 504 or 524 they were in the log already; without an
  // answer they come only now.
  expect(log.filter((entry) => entry === 'refetch')).toHaveLength(message === 'Nee' ? 0 : 2)
  if (!status) await waitFor(() => expect(log).toContain('GET /fees'))
})

test.each([
  [
    'was away too long for a write to be sent sees first what has changed',
    true,
    '[late]',
    ['refetch', 'sync'],
  ],
  ['has signed out instead is not told that they were away', false, 'Niet ingelogd', []],
])('who %s', async (_, isBack, message, steps) => {
  const error = { type: 'Authentication:InvalidToken' }
  server.mockReturnValue({ status: 401, body: { message: 'Niet ingelogd', error } })
  // Stands in for signing in again: who is back gets an `ExpiredRequest`, which makes the write
  // count as too late. Otherwise the failure passes unchanged, with the platform's own message and
  // no further steps.
  const expire = async (failure: RequestFailure) =>
    isBack ? new ExpiredRequest(failure.message, failure.request, failure.response) : failure
  // Adding the handler returns the function that removes it, which runs when the test ends. The
  // client is shared, so the handler would otherwise change the failures of later tests.
  onTestFinished(httpClient.addResponseHandler({ failure: expire }))
  const { result } = renderHook(() => useServerAction({ action: 'restore_job', refetch }), {
    wrapper: InPage,
  })
  const failure = await result.current({ id: 1 }).catch((error: unknown) => error)
  expect(isApiError(failure) && getErrorMessage(failure)).toBe(message)
  expect(log).toEqual([post, ...steps])
})

test('a page in place of an answer may hide a success: what may be there twice is asked about', async () => {
  // The status is 200, but the body is a bare text in place of an object with data, so nothing
  // tells whether the job was made.
  server.mockReturnValue({ body: '<html>' })
  const { result } = renderHook(useCreateJob, { wrapper: InPage })
  await expect(result.current({} as never)).rejects.toMatchObject({
    message: '[unanswered]',
    question: '[repeat]',
  })
})

// A 409 says that the record is no longer what the list shows, so the list is read again. A 422 is
// about the input and leaves the list as it is. Neither syncs the store.
test.each([
  [409, ['refetch']],
  [422, []],
])('a list is read again when its record turns out to have changed: %i', async (status, steps) => {
  server.mockReturnValue({ status, body: { message: 'Al gefactureerd' } })
  // The model's id makes this a PUT to that record; without a model it would be a POST.
  const { result } = renderHook(() => useSaveResource({ resource: 'fees', model: { id: 7 }, refetch }), {
    wrapper: InPage,
  })
  await expect(result.current({})).rejects.toThrow('Al gefactureerd')
  expect(log).toEqual(['PUT /resources/fees/7', ...steps])
})

const useCreateJob = () => useServerAction({ action: 'create_job' })

// Making a job or a location twice would leave two of them, so those carry a question. Saving
// location 7 again doesn't, nor do `declare_shifts` and `create_worker`. Offline there is no
// question even for `create_job`.
test.each<[asks: boolean, isOnline: boolean, write: () => (data: never) => Promise<void>]>([
  [true, true, useCreateJob],
  [false, false, useCreateJob],
  [true, true, () => useSaveResource({ resource: 'locations' })],
  [false, true, () => useSaveResource({ resource: 'locations', model: { id: 7 } })],
  [false, true, () => useServerAction({ action: 'declare_shifts' })],
  [false, true, () => useServerAction({ action: 'create_worker' })],
])('only what may be there twice is asked about before it is sent again (%s, %#)', async (...given) => {
  const [asks, isOnline, write] = given
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline)
  server.mockImplementation(() => {
    throw new TypeError('Failed to fetch')
  })
  const { result } = renderHook(write, { wrapper: InPage })
  const question = asks ? '[repeat]' : undefined
  await expect(result.current({} as never)).rejects.toMatchObject({ message: '[unanswered]', question })
})

// A 500 without an error type may have come after the job was made: the store syncs and the
// question is asked, while the platform's message stays. With a type it is a refusal, and
// `edit_job` can't leave a second job, so those two are plain failures.
test.each([
  ['create_job', undefined, '[repeat]', ['sync']],
  ['create_job', { type: 'Jobs:Refused' }, undefined, []],
  ['edit_job', undefined, undefined, []],
] as const)('what broke off on the platform may be there too: %s, %o', async (...given) => {
  const [action, error, question, steps] = given
  server.mockReturnValue({ status: 500, body: { message: 'Stuk', error } })
  const { result } = renderHook(() => useServerAction({ action }), { wrapper: InPage })
  const failure = await result.current({} as never).catch((reason: unknown) => reason)
  expect(failure).toMatchObject({ message: 'Stuk' })
  expect((failure as Partial<UnansweredWrite>).question).toBe(question)
  // The first entry is the request itself.
  expect(log.slice(1)).toEqual(steps)
})

test('who has gone elsewhere while a write runs is left there', async () => {
  // Leaves an earlier entry in the history, so that `useGoBack` has somewhere to go. If
  // `onSuccess` ran by mistake, it would show in the log.
  history.push('/locaties')
  history.push('/locaties/7')
  const { result } = renderHook(
    () => {
      const onSuccess = useGoBack()
      return useServerAction({ action: 'restore_job', redirectTo: '/a', onSuccess })
    },
    { wrapper: InPage },
  )
  log = []
  await act(async () => {
    // Not awaited yet, so that the user moves on while the request is under way. The sync and the
    // toast still follow, but neither `/a` nor the step back.
    const running = result.current({ id: 1 })
    history.push('/locaties/aanmaken')
    await running
  })
  expect(log).toEqual([post, 'go /locaties/aanmaken', 'sync', 'toast [saved]'])
})

// A form that waited compares the present address with the one where it waited, `/locaties/7`. Who
// is still there goes on to `/a`; who has opened the documents meanwhile stays with them.
test.each([
  ['/locaties/7/documenten', '/locaties/7/documenten'],
  ['/locaties/7', '/a'],
])('who is at %s when a form that waited is sent ends at %s', async (path, end) => {
  const { result } = renderHook(() => useServerAction({ action: 'edit_job', redirectTo: '/a' }), {
    wrapper: InPage,
  })
  history.push(path)
  const submission = { hasLaterChanges: () => false, stay: () => {}, waitedFrom: '/locaties/7' }
  await act(() => submitAs(submission, () => result.current({ id: 1 } as never)))
  expect(toHref(history.location)).toBe(end)
})

// The address is the same before and after, so comparing paths is not enough to tell that this is
// another visit.
test('who has left a page and opened it anew while a write runs stays in the new one', async () => {
  const { result, unmount } = renderHook(() => useServerAction({ action: 'create_job', redirectTo: '/a' }), {
    wrapper: InPage,
  })
  await act(async () => {
    const running = result.current({} as never)
    history.push('/locaties')
    unmount()
    history.push('/locaties/7')
    await running
  })
  expect(toHref(history.location)).toBe('/locaties/7')
})

test('a page is read again for its next form once the store holds the change before', async () => {
  const { result } = renderHook(() => useServerAction({ action: 'edit_job', redirectTo: null }), {
    wrapper: InPage,
  })
  // The action has no refetch of its own here, so the one in the log comes from this call.
  const findEdits = () => findEarlierEdits('/locaties/7', refetch)
  await act(async () => {
    const running = result.current({ id: 1 } as never)
    // Asked right after the write has started, so the edit must be known before its answer is in.
    // The refetch has to follow the sync, or the next form could start from the values before the
    // change.
    await Promise.all([findEdits(), running])
  })
  expect(log).toEqual(['POST /actions/edit_job', 'sync', 'refetch', 'toast [saved]'])
  // Once the edit is done there is nothing to wait for, and a form can open at once.
  expect(findEdits()).toBeUndefined()
})

test('a sync that hangs holds up only the first form for long', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // Replaced by each sync that starts; calling it ends the latest one.
  let endSync = () => {}
  const startSync = () => void runCatchUp(() => new Promise<void>((resolve) => (endSync = resolve)))
  startSync()
  // Gives how long a form is held up, in milliseconds of the fake clock. The clock moves on by a
  // minute, while `end` keeps the moment at which the wait was over. It would be 0 if there were
  // nothing to wait for.
  const measureWait = async () => {
    const start = Date.now()
    let end = start
    void findEarlierEdits('/locaties/7', refetch)?.then(() => (end = Date.now()))
    await vi.advanceTimersByTimeAsync(60_000)
    return end - start
  }
  // The two forms wait for the same sync: the first for 30 seconds, the next for only 3, as the
  // sync has proved slow by then.
  expect([await measureWait(), await measureWait()]).toEqual([30_000, 3000])
  endSync()
  // Lets the first sync finish completely before another starts. The new one must get the full 30
  // seconds again.
  await vi.runAllTimersAsync()
  startSync()
  expect(await measureWait()).toBe(30_000)
  // Lets go of the last sync, so that it holds up no form in the tests that follow.
  endSync()
})

test('a form that was changed meanwhile keeps its page until the user goes on', async () => {
  const stay = vi.fn<Submission['stay']>()
  const { result } = renderHook(
    () => useServerAction({ action: 'edit_job', redirectTo: '/a', onSuccess: () => note('success') }),
    { wrapper: InPage },
  )
  await act(() => submitAs({ hasLaterChanges: () => true, stay }, () => result.current({ id: 1 } as never)))
  // The change is saved and synced, but toast, redirect and `onSuccess` are held back, as they
  // would take the user away from the later input.
  expect(log).toEqual(['POST /actions/edit_job', 'sync'])
  // `stay` is handed the steps that were held back, as a function, and whether the write may be
  // sent again.
  const [leave, isRepeatable] = stay.mock.lastCall!
  expect(isRepeatable).toBe(true)
  // Goes through the rest: first to `/a`, then `onSuccess`. The toast is not made up for.
  await act(async () => leave())
  expect(log.slice(2)).toEqual(['go /a', 'success'])
})

// Without a store or a page the sync and the refetch are skipped without an error, even though
// `refetch` is asked for; the rest goes on as usual.
test('a server action needs neither store nor page', async () => {
  const { result } = renderHook(
    () => useServerAction({ action: 'restore_job', refetch: true, redirectTo: '/a' }),
    {
      wrapper: ({ children }: { children: ReactNode }) => (
        <Surroundings hasStore={false}>{children}</Surroundings>
      ),
    },
  )
  await act(() => result.current({ id: 1 }))
  expect(log).toEqual([post, 'toast [saved]', 'go /a'])
})

// The last row differs from a server action: when `onSuccess` is given, saving a record runs it in
// place of the redirect, so there is no "go /a".
test.each<[options: Partial<SaveResourceOptions<Form>>, steps: string[]]>([
  [{}, ['POST /resources/locations', 'sync', 'toast [saved]', 'go /locaties']],
  [
    { model: { id: 7 }, redirectTo: '/a', toastMessage: 'Klaar' },
    ['PUT /resources/locations/7', 'sync', 'toast Klaar', 'go /a'],
  ],
  [
    { sync: false, toastMessage: false, redirectTo: '/a', onSuccess: () => note('success') },
    ['POST /resources/locations', 'success'],
  ],
])('saves a record (%#)', async (options, steps) => {
  const { result } = renderHook(() => useSaveResource<Form>({ resource: 'locations', ...options }), {
    wrapper: InPage,
  })
  await act(() => result.current({ name: 'Noord' }))
  expect(log).toEqual(steps)
})

/**
 * Kept in jotai's default store, as no provider stands around it. It stays null after the sync
 * below, so another test that needs the record has to set it first.
 */
const locationAtom = atom<{ id: number } | null>({ id: 7 })

/** A page on a record of the store, with a button that deletes it. */
function RecordPage() {
  // Without this the record would be null as soon as the sync is done, and the page would show
  // "not found" while its own action still runs. The `ref` in the other branch notes the moment at
  // which that text is really on screen.
  const record = useKeptRecord(useAtomValue(locationAtom), 7)
  return record ? (
    <ShowPage>
      <DeleteButton />
    </ShowPage>
  ) : (
    <p ref={() => note('not found')} />
  )
}

function DeleteButton() {
  const remove = useServerAction({ action: 'delete_job', refetch: true })
  return <button type="button" onClick={() => remove({ id: 7 })} />
}

/**
 * Follows the address, so that the record's page is gone as soon as the action has moved to the
 * list.
 */
const Screen = () => (useLocation().pathname === '/locaties/7' ? <RecordPage /> : <p>list</p>)

function SyncedScreen() {
  const setLocation = useSetAtom(locationAtom)
  // Takes the record away in the middle of the action: after the request, but before refetch,
  // toast and navigation.
  const sync = async () => {
    note('sync')
    setLocation(null)
    // long enough for React to show what the store holds now
    await new Promise((resolve) => setTimeout(resolve, 20))
  }
  return (
    <SyncContext value={{ ...store, sync }}>
      <Screen />
    </SyncContext>
  )
}

test('a page whose record vanishes by its own action is never "not found" before the user has left', async () => {
  const { getByRole, findByText } = render(
    <StrictMode>
      <Surroundings>
        <SyncedScreen />
      </Surroundings>
    </StrictMode>,
  )
  getByRole('button').click()
  // Waits for the list, which shows that the action has run to its end.
  await findByText('list')
  // Must hold no "not found" at any point, not even between the sync and the navigation.
  expect(log).toEqual(['POST /actions/delete_job', 'sync', 'refetch', 'toast [saved]', 'go /locaties'])
  act(() => history.go(-1))
  act(() => history.push('/locaties/7'))
  // On a new visit the deleted record is no longer held on to. Being the last entry, the text was
  // drawn after the final navigation.
  expect(log.at(-1)).toBe('not found')
})

const RecordId = ({ record }: { record?: { id: number } }) => useKeptRecord(record, 7)?.id ?? 'not found'

test('a record that vanished stays on a page that is left until the next one is there', () => {
  const draw = (isLeft: boolean, record?: { id: number }) => (
    <HeldLocation value={isLeft ? history.location : null}>
      <RecordId record={record} />
    </HeldLocation>
  )
  const { container, rerender } = render(draw(false, { id: 7 }))
  // The record is missing in both draws. The first is still on the page that is left and keeps 7;
  // the second is no longer, and has to let go of it.
  const seen = [true, false].map((isLeft) => {
    rerender(draw(isLeft))
    return container.textContent
  })
  expect(seen).toEqual(['7', 'not found'])
})

test('a cached read gives its records, and shows one dialog for a row of failures', async () => {
  server.mockReturnValue({ status: 500, body: { message: 'Stuk' } })
  // The same read written in two ways, as path with parameters and as one key. Both must lead to
  // the same entry in the cache.
  const { result } = renderHook(
    () => [
      useApiQuery('/resources/locations', { page: 2 }),
      useApiQuery(['/resources/locations', { page: 2 }]),
    ],
    { wrapper: Surroundings },
  )
  const query = () => result.current[0]!
  const dialogs = () => log.filter((entry) => entry.startsWith('error'))
  await waitFor(() => expect(dialogs()).toEqual(['error Stuk']))
  await act(() => query().refetch())
  // Two rounds with two readers give two requests, not four, because they share the entry.
  expect(log.filter((entry) => entry.startsWith('GET'))).toHaveLength(2)
  // The second failure follows the first without a success in between, so it brings no new dialog.
  expect(dialogs()).toHaveLength(1)

  server.mockReturnValue({ body: { data: [{ type: 'locations', id: 4, attributes: { name: 'Noord' } }] } })
  await act(() => query().refetch())
  // A record's attributes are lifted to its own level beside the id, and its type is dropped.
  await waitFor(() => expect(query().records).toEqual([{ id: 4, name: 'Noord' }]))

  server.mockReturnValue({ status: 500, body: { message: 'Weer stuk' } })
  await act(() => query().refetch())
  // The success in between ended the row of failures, so this one is told again.
  await waitFor(() => expect(dialogs()).toEqual(['error Stuk', 'error Weer stuk']))
})

test('when the connection is back, what nobody sees is read once somebody does', async () => {
  server.mockReturnValue({ body: { total: 1 } })
  const draw = (isHidden: boolean) => (
    <Surroundings>
      <Reader seen={[]} />
      <StoreRest isResting={isHidden}>
        <Reader uri="/hidden" seen={[]} />
      </StoreRest>
    </Surroundings>
  )
  const { rerender } = render(draw(true))
  // Both have read once, the hidden one too: resting doesn't stop a first read.
  await waitFor(() => expect(log).toHaveLength(2))
  log.length = 0
  // The events by which the query library notices that the connection was lost and is back.
  for (const event of ['offline', 'online']) await act(async () => window.dispatchEvent(new Event(event)))
  expect(log).toEqual([expect.stringContaining('/totals')])
  // Shown, hidden and shown again: what was missed is read at the first showing, and not once more
  // at the second.
  for (const isHidden of [false, true, false]) await act(async () => rerender(draw(isHidden)))
  expect(log).toEqual([expect.stringContaining('/totals'), expect.stringContaining('/hidden')])
})

function Reader({ uri = '/totals', seen }: { uri?: string; seen: unknown[] }) {
  // Keeps what each render gave, so that a value which shows for only one render is found as well.
  seen.push(useApiQuery(uri, { deserialize: false }).records)
  return null
}

test('a read without records gives its raw body, and another user never sees what the last one read', async () => {
  server.mockReturnValue({ body: { total: 1 } })
  const seen: unknown[] = []
  const { rerender } = render(
    <Surroundings userId={1}>
      <Reader seen={seen} />
    </Surroundings>,
  )
  await waitFor(() => expect(seen.at(-1)).toEqual({ total: 1 }))
  server.mockReturnValue({ body: { total: 2 } })
  // The user changes while no reader is mounted, so the old read is inactive and has to be removed
  // rather than read again.
  rerender(<Surroundings userId={2}>{null}</Surroundings>)
  // From here on the list holds only what the second user is shown.
  seen.length = 0
  rerender(
    <Surroundings userId={2}>
      <Reader seen={seen} />
    </Surroundings>,
  )
  await waitFor(() => expect(seen.at(-1)).toEqual({ total: 2 }))
  // The final value alone wouldn't do: the first user's total might have shown briefly, until the
  // new answer came.
  expect(seen).not.toContainEqual({ total: 1 })
})
