// @vitest-environment jsdom

import type { AddressInfo } from 'node:net'
import { cleanup, render, waitFor } from '@testing-library/react'
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type WebSocket as Connection, WebSocketServer } from 'ws'
import { httpClient } from '../api/client'
import { appConfig } from '../api/config'
import { setTenantUrlPrefix } from '../api/url'
import { AuthContext, type Authentication } from '../auth/context'
import type { TokenState } from '../auth/tokenState'
import { buildPusherOptions } from './connection'
import { RealtimeProvider } from './RealtimeProvider'
import { RealtimeSyncTrigger } from './RealtimeSyncTrigger'
import { useRealtimeEvent } from './useRealtimeEvent'

/**
 * What a client sends over the socket; `auth` is the signature that the authorisation request
 * returned, and is empty for the public channel.
 */
interface ProtocolMessage {
  event: string
  data: { channel?: string; auth?: string }
}

/** The platform's end of the protocol: greets, and takes note of what is subscribed. */
const subscribed: { channel?: string; auth?: string }[] = []
/**
 * The sockets that are open now. The tests send through them, cut them off to act out an outage,
 * and count them to see whether the app has really gone.
 */
const connections = new Set<Connection>()
/**
 * Port 0 lets the system pick a free port, which `beforeEach` reads back into the realtime
 * address.
 */
const server = new WebSocketServer({ port: 0 })
server.on('connection', (connection) => {
  connections.add(connection)
  connection.on('close', () => connections.delete(connection))
  // The protocol wraps its payload twice: `data` is itself a JSON text inside the JSON message.
  const data = JSON.stringify({ socket_id: '1.1', activity_timeout: 120 })
  connection.send(JSON.stringify({ event: 'pusher:connection_established', data }))
  connection.on('message', (text) => {
    const message: ProtocolMessage = JSON.parse(String(text))
    // Anything else a client says, such as a ping, goes unanswered.
    if (message.event !== 'pusher:subscribe') return
    subscribed.push(message.data)
    const { channel } = message.data
    connection.send(JSON.stringify({ event: 'pusher_internal:subscription_succeeded', channel, data: '{}' }))
  })
})

/**
 * Sends to each open socket without looking at what it has subscribed to, so a test must wait for
 * its subscriptions first.
 */
function emit(channel: string, event: string, data: object) {
  for (const connection of connections) connection.send(JSON.stringify({ channel, event, data }))
}

/**
 * Plays the authorisation endpoint. The `fetch` stub that calls it is async, so an error thrown
 * here reaches the app as a rejected promise, just as a lost network does.
 */
const authorize = vi.fn<(url: string, init: { body: string }) => Response>()

beforeEach(() => {
  appConfig.realtimeUrl = `ws://127.0.0.1:${(server.address() as AddressInfo).port}`
  setTenantUrlPrefix(7)
  subscribed.length = 0
  onUpdate.mockClear()
  // The reset also drops one-time answers that an earlier test left unused. Each call makes a new
  // Response, because a body can be read only once.
  authorize.mockReset().mockImplementation(() => Response.json({ auth: 'signed' }))
  vi.stubGlobal('fetch', async (url: string, init: { body: string }) => authorize(url, init))
})
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

afterAll(() => server.close())

const onUpdate = vi.fn()
const onVersion = vi.fn()

function Listeners() {
  useRealtimeEvent('deployment', 'Deployment\\NewVersionAvailable', onVersion)
  return <RealtimeSyncTrigger user={{ id: 3, type: 'Staff' }} tenantId={7} onUpdate={onUpdate} />
}

/**
 * Only the token state differs between calls, so a rerender with another state keeps the mounted
 * tree and changes just the token.
 */
const app = (state: TokenState) => (
  <AuthContext value={{ state } as Authentication}>
    <RealtimeProvider>
      <Listeners />
    </RealtimeProvider>
  </AuthContext>
)

test('notices lead to a sync, on channels that the platform authorised', async () => {
  render(app('Active'))
  await waitFor(() => expect(subscribed).toHaveLength(3))
  expect(subscribed).toEqual(
    expect.arrayContaining([
      { channel: 'deployment', auth: '' },
      { channel: 'private-app-data.7.staff', auth: 'signed' },
      { channel: 'private-app-data.7.user.3', auth: 'signed' },
    ]),
  )
  // The first request is for the staff channel, so this also pins the order in which the private
  // channels are asked for.
  const [url, { body }] = authorize.mock.calls[0]!
  expect(url).toMatch(/\/tenant\/7\/broadcasting\/auth$/)
  expect(JSON.parse(body)).toEqual({ socket_id: '1.1', channel_name: 'private-app-data.7.staff' })

  // what changed before is nobody's notice
  await waitFor(() => expect(onUpdate).toHaveBeenCalledOnce())
  // Joining the three channels gave a single sync. It is cleared here so that the count below
  // holds notices only.
  onUpdate.mockClear()
  const changed = 'App\\Events\\SyncableModelChanged'
  // On the wire the event carries the prefix `App\Events\`, which the name given to
  // `useRealtimeEvent` leaves out.
  emit('deployment', 'App\\Events\\Deployment\\NewVersionAvailable', { commitHash: 'abc' })
  await waitFor(() => expect(onVersion).toHaveBeenCalledWith({ commitHash: 'abc' }))
  expect(onUpdate).not.toHaveBeenCalled()
  emit('private-app-data.7.staff', changed, { triggeredByUserId: 4 })
  emit('private-app-data.7.user.3', changed, { triggeredByUserId: 3 })
  // the same user, on another device
  emit('private-app-data.7.staff', changed, { triggeredByUserId: 3 })
  // All three notices count, whoever triggered them: user 4, user 3 on the own channel, and user 3
  // on the staff channel.
  await waitFor(() => expect(onUpdate).toHaveBeenCalledTimes(3))
})

test('a platform that was away for a moment is heard again, and asked for what was missed', async () => {
  const tellsUser = vi.fn()
  const removeHandler = httpClient.addResponseHandler({
    failure(failure) {
      tellsUser(!failure.request.isToldBySender)
      return failure
    },
  })
  // There are two private channels, so the third failure can only hit a repeated request. A busy
  // server, a rate limit and a lost network must each lead to another try.
  authorize
    .mockImplementationOnce(() => new Response('', { status: 503 }))
    .mockImplementationOnce(() => Response.json({ message: 'Too Many Attempts.' }, { status: 429 }))
    .mockImplementationOnce(() => {
      throw new TypeError('Failed to fetch')
    })
  render(app('Active'))
  await waitFor(() => expect(subscribed).toHaveLength(3), { timeout: 8000 })
  // The sender marks its requests as told by itself, so a general failure handler knows to stay
  // silent about all three.
  expect(tellsUser.mock.calls).toEqual([[false], [false], [false]])
  removeHandler()
  await waitFor(() => expect(onUpdate).toHaveBeenCalledOnce())
  // `terminate` drops the socket without a closing handshake, like a lost network. The second sync
  // then comes from joining again, as no notice was sent.
  for (const connection of connections) connection.terminate()
  await waitFor(() => expect(onUpdate).toHaveBeenCalledTimes(2), { timeout: 8000 })
}, 20_000)

test('a server that had too many connections is asked again after a minute', async () => {
  const { unmount } = render(app('Active'))
  await waitFor(() => expect(subscribed).toHaveLength(3))
  const wait = setTimeout
  // Only a wait of exactly a minute is shortened, to 50 ms; other timers keep their delay. `wait`
  // holds the real function, since the stub would otherwise call itself.
  vi.stubGlobal('setTimeout', (run: () => void, delay: number) => wait(run, delay === 60_000 ? 50 : delay))
  for (const connection of connections) connection.close(4004)
  // Three subscriptions from before the close and three from the new connection.
  await waitFor(() => expect(subscribed).toHaveLength(6))
  // who leaves doesn't come back
  unmount()
  await waitFor(() => expect(connections.size).toBe(0))
  // Twice the shortened wait, so a reconnect that was still planned would have shown up by now.
  await new Promise((resolve) => wait(resolve, 100))
  expect(connections.size).toBe(0)
})

test('a server that ends each connection, and asks for another one at once, is left alone for a while', async () => {
  let connectionCount = 0
  const end = (connection: Connection) => {
    connectionCount += 1
    // The short delay lets the greeting go out first. With 4200 the protocol tells a client to
    // reconnect at once, so without a brake 1500 ms could hold up to some 300 rounds of 5 ms; the
    // test allows fewer than 40.
    setTimeout(() => connection.close(4200), 5)
  }
  server.on('connection', end)
  render(app('Active'))
  await waitFor(() => expect(connectionCount).toBeGreaterThan(3))
  await new Promise((resolve) => setTimeout(resolve, 1500))
  // Takes away this listener only; the one that greets stays for the tests after it.
  server.off('connection', end)
  expect(connectionCount).toBeLessThan(40)
})

test('a locked token leaves the public channel, and unlocking brings the others back', async () => {
  const reported = vi.spyOn(console, 'error').mockImplementation(() => {})
  const { rerender } = render(app('Locked'))
  // One report for each private channel. Both are refused before any request is made, as the check
  // on `authorize` shows.
  await waitFor(() => expect(reported).toHaveBeenCalledTimes(2))
  await waitFor(() => expect(subscribed).toEqual([{ channel: 'deployment', auth: '' }]))
  expect(authorize).not.toHaveBeenCalled()
  rerender(app('Active'))
  // One subscription from the locked period plus three after unlocking: the public channel is
  // joined again too, on a new connection. The count of one open socket shows that the old one was
  // closed.
  await waitFor(() => expect(subscribed).toHaveLength(4))
  await waitFor(() => expect(connections.size).toBe(1))
})

// Without a port in the address, `wss` falls back to 443 and `ws` to 6001. Options not named in a
// row are not compared.
test.each([
  ['wss://live.example', { wsHost: 'live.example', wssPort: 443, forceTLS: true }],
  ['ws://localhost:8800', { wsHost: 'localhost', wsPort: 8800, forceTLS: false }],
  ['ws://localhost', { wsPort: 6001, forceTLS: false }],
])('%s says where to connect', (url, expected) => {
  expect(buildPusherOptions({ appKey: 'key', url })).toMatchObject(expected)
})
