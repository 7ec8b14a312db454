// @vitest-environment jsdom
import { act, cleanup, render, screen, waitFor } from '@testing-library/react'
import { createStore, Provider } from 'jotai'
import { StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { findEarlierEdits } from '../actions/runningEdits'
import { setTenantUrlPrefix } from '../api/url'
import { AuthContext, type Authentication } from '../auth/context'
import type { Broadcaster, RealtimeEvent, Subscription } from '../realtime/broadcaster'
import { BroadcasterContext } from '../realtime/context'
import { TenantContext } from '../tenant/context'
import type { Tenant } from '../tenant/tenant'
import { useSync } from './context'
import { useSyncResource } from './readers'
import { SyncProvider } from './SyncProvider'
import { SyncingStateProvider } from './syncingState'

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory could not reach an
 * ordinary constant that is set later.
 */
const saved = vi.hoisted(() => new Map<string, unknown>())
vi.mock('idb-keyval', () => ({
  get: async (key: string) => saved.get(key),
  getMany: async (keys: string[]) => keys.map((key) => saved.get(key)),
  keys: async () => [...saved.keys()],
  setMany: async (entries: [string, unknown][]) => {
    for (const [key, value] of entries) saved.set(key, value)
  },
}))

const server = vi.fn<(url: string) => Promise<Response>>()
/**
 * `at` is the moment that the next request sends back as `since`: after an answer at t1 the store
 * asks for /7/sync?since=t1. A null `since` marks an answer with everything.
 */
const answer = (resources: object, since: string | null, at: string) =>
  Response.json({ resources, meta: { since, queried_at: at } })

/**
 * Keeps what the app subscribes to, so that a test can call `onEvent` itself as if a realtime
 * message came in.
 */
const subscriptions: Subscription<RealtimeEvent>[] = []
const broadcaster = {
  listen: (subscription) => {
    subscriptions.push(subscription as unknown as Subscription<RealtimeEvent>)
    return () => {}
  },
  disconnect: () => {},
} satisfies Broadcaster

const tenant = { domain: null, tenant: { id: 7 } as Tenant, refetch: async () => {} }
const store = createStore()

/**
 * Strict mode runs effects twice on mounting, so a store is started, stopped and started again;
 * the tests that count requests thus also prove that this costs no second one. The user's id is
 * part of the store's key, so rendering with another id replaces the whole store.
 */
function app(userId: number, children: React.ReactNode) {
  return (
    <StrictMode>
      <Provider store={store}>
        <TenantContext value={tenant}>
          <AuthContext value={{ user: { id: userId, type: 'Staff' } } as Authentication}>
            <BroadcasterContext value={broadcaster}>
              <SyncingStateProvider>
                <SyncProvider>{children}</SyncProvider>
              </SyncingStateProvider>
            </BroadcasterContext>
          </AuthContext>
        </TenantContext>
      </Provider>
    </StrictMode>
  )
}

const Roles = () => (
  <p>
    {useSyncResource('roles')
      .map(({ id }) => `role ${id}`)
      .join(', ')}
  </p>
)

const AskForAll = () => {
  const sync = useSync()
  return <button type="button" onClick={() => sync(true)} />
}

beforeEach(() => {
  setTenantUrlPrefix(7)
  server.mockReset()
  // Empties the array in place, because the broadcaster keeps pushing to this same one.
  subscriptions.length = 0
  // Cuts the url up to and including /tenant, which leaves addresses such as /7/sync to compare
  // with.
  vi.stubGlobal('fetch', (url: string) => server(url.replace(/.*\/tenant/, '')))
})
afterEach(() => {
  // Unmounting comes first: it stops the running store before the storage is emptied for the next
  // test.
  cleanup()
  saved.clear()
  localStorage.clear()
})

test('screens wait for the first sync and follow the next ones', async () => {
  server.mockResolvedValueOnce(answer({ roles: [{ id: 1 }] }, null, 't1'))
  render(app(1, <Roles />))
  screen.getByText('De gegevens worden ingeladen...')
  await screen.findByText('role 1')
  expect(server.mock.calls).toEqual([['/7/sync']])

  server.mockResolvedValueOnce(answer({ roles: [{ id: 2 }] }, 't1', 't2'))
  // The realtime subscription may come later than the first records, and the loop below would pass
  // over an empty list without sending anything.
  await waitFor(() => expect(subscriptions).not.toHaveLength(0))
  window.dispatchEvent(new Event('focus'))
  document.dispatchEvent(new Event('visibilitychange'))
  for (const { onEvent } of subscriptions) onEvent({ triggeredByUserId: 2 })
  // The calls are held back for 500 ms, and up to 3000 ms while new ones keep coming, so the usual
  // waiting time of one second would be tight.
  await screen.findByText('role 1, role 2', {}, { timeout: 3000 })
  // All signals together lead to one request, for the changes since t1. Role 1 stays on screen
  // although the answer holds only role 2: changes are added to the records already there.
  expect(server.mock.calls.slice(1)).toEqual([['/7/sync?since=t1']])
})

test.each([
  ['the network', () => window.dispatchEvent(new Event('online'))],
  ['someone', () => document.dispatchEvent(new Event('visibilitychange'))],
])('once %s is back, a form waits for what others have changed', async (_, comeBack) => {
  server.mockResolvedValueOnce(answer({ roles: [{ id: 1 }] }, null, 't1'))
  render(app(1, <Roles />))
  await screen.findByText('role 1')
  await waitFor(() => expect(subscriptions).not.toHaveLength(0))
  server.mockResolvedValueOnce(answer({ roles: [{ id: 2 }] }, 't1', 't2'))
  comeBack()
  // Waits on the same check that a form does. The text is then looked up without waiting, so the
  // new role must be in place by the time the check is done.
  await act(async () => findEarlierEdits('/rollen/1', () => {}))
  screen.getByText('role 1, role 2')
})

// The click asks for everything and the focus only for changes, within one burst. The wish for
// everything is remembered until the sync runs, so the later call cannot undo it and the request
// has no `since`.
test('who asks for everything gets it, also when changes are told at the same moment', async () => {
  server.mockResolvedValueOnce(answer({ roles: [{ id: 1 }] }, null, 't1'))
  render(app(1, <AskForAll />))
  const button = await screen.findByRole('button')
  server.mockImplementation(async () => answer({ roles: [{ id: 1 }] }, null, 't2'))
  button.click()
  window.dispatchEvent(new Event('focus'))
  await waitFor(() => expect(server).toHaveBeenCalledTimes(2))
  expect(server.mock.lastCall).toEqual(['/7/sync'])
})

test('another user starts afresh: an answer still out for the first one is lost', async () => {
  // Stands in until the promise below is made, which puts its own `resolve` here at once; the test
  // can then answer the first request whenever it wants.
  let answerFirst = (_response: Response) => {}
  server.mockReturnValueOnce(
    new Promise((resolve) => {
      answerFirst = resolve
    }),
  )
  const { rerender } = render(app(1, <Roles />))
  await waitFor(() => expect(server).toHaveBeenCalledOnce())
  server.mockResolvedValueOnce(answer({ roles: [{ id: 2 }] }, null, 't2'))
  rerender(app(2, <Roles />))
  await screen.findByText('role 2')
  // The first user's answer arrives only after the second user's role is on screen, when the store
  // that asked for it has already been stopped.
  await act(async () => answerFirst(answer({ roles: [{ id: 1 }] }, null, 't1')))
  // Waits until the second user's sync time is saved, so that the check on the first user's keys
  // does not come before there has been any saving.
  await waitFor(() => expect(localStorage.getItem('app:sync:7:2:1.8.0-5:pieces:at')).toBe('"t2"'))
  screen.getByText('role 2')
  expect([...saved.keys()].filter((key) => key.startsWith('app:sync:7:1'))).toEqual([])
})

test('a first sync that fails shows why', async () => {
  // Answers every request this way, so a repeated one fails too. The message from the body should
  // reach the plain failure screen, which has the alert role.
  server.mockImplementation(async () => Response.json({ message: 'Even geduld' }, { status: 503 }))
  render(app(1, <Roles />))
  expect((await screen.findByRole('alert')).textContent).toBe('Even geduld')
})

test('a browser that keeps its storage closed shows the records too', async () => {
  // A regular function, since an arrow function cannot be called with `new`. The error it throws
  // is caught when the channel is opened, and the store then runs without one.
  vi.stubGlobal('BroadcastChannel', function refuse() {
    throw new DOMException('The operation is insecure.', 'SecurityError')
  })
  server.mockResolvedValueOnce(answer({ roles: [{ id: 1 }] }, null, 't1'))
  render(app(1, <Roles />))
  await screen.findByText('role 1')
})
