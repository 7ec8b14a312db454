/*
 * Tests the realtime channel from end to end, with real Pusher clients against a platform started
 * afresh for each test. connect signs a user in and has the client's channels authorised through
 * the platform's own address; listen adds a subscription and waits until it is accepted or
 * refused. The tests then write through the API or straight into the database and look at who
 * heard of it. In the data, Sanne is staff with user id 1 and Wim a worker with user id 4.
 */
import Pusher, { type Channel } from 'pusher-js'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { appConfig } from '@/core/api/config'
import { startTestPlatform } from '../../testPlatform'

vi.stubGlobal('WebSocket', WebSocket)

let platform: Awaited<ReturnType<typeof startTestPlatform>>
const clients: Pusher[] = []
beforeEach(async () => {
  platform = await startTestPlatform({ controls: true })
})
afterEach(async () => {
  // Emptying the list with splice keeps one test's clients out of the next.
  for (const client of clients.splice(0)) client.disconnect()
  await platform.close()
})

async function connect(name: string): Promise<Pusher> {
  const token = await platform.signIn(name)
  const client = new Pusher(appConfig.pusherAppKey, {
    cluster: '',
    wsHost: 'localhost',
    wsPort: platform.port,
    forceTLS: false,
    enabledTransports: ['ws'],
    disableStats: true,
    channelAuthorization: {
      transport: 'ajax',
      endpoint: '',
      // Takes the place of the client's own request, so the transport and endpoint above play no
      // part.
      customHandler: async ({ channelName, socketId }, callback) => {
        const body = { socket_id: socketId, channel_name: channelName }
        const answer = await platform.send('POST /broadcasting/auth', { token, body })
        if (answer.status === 200) callback(null, answer.body)
        else callback(new Error(answer.body.message), null)
      },
    },
  })
  clients.push(client)
  return client
}

/**
 * Call this before whatever sets off the event, as an event that came earlier is missed.
 */
const nextEvent = (channel: Channel, event: string) =>
  new Promise((resolve) => channel.bind(event, (payload: unknown) => resolve(payload ?? null)))

async function listen(name: string, channelName: string) {
  const channel = (await connect(name)).subscribe(channelName)
  const heard = vi.fn()
  channel.bind('App\\Events\\SyncableModelChanged', heard)
  // A refusal must end the wait too, or the tests of forbidden channels would hang.
  await Promise.race([
    nextEvent(channel, 'pusher:subscription_succeeded'),
    nextEvent(channel, 'pusher:subscription_error'),
  ])
  return { channel, heard, isSubscribed: channel.subscribed }
}

test('a write reaches the others, and nobody who was refused', async () => {
  const colleague = await listen('sanne', 'private-app-data.12.staff')
  const worker = await listen('wim', 'private-app-data.12.worker')
  // Wim may join neither the staff channel, being a worker, nor the channel of user 1, being user
  // 4.
  const intruder = await listen('wim', 'private-app-data.12.staff')
  const neighbour = await listen('wim', 'private-app-data.12.user.1')
  expect([colleague, worker, intruder, neighbour].map((one) => one.isSubscribed)).toEqual([
    ...[true, true, false, false],
  ])

  const token = await platform.signIn('sanne')
  await platform.send('POST /resources/fees', { token, body: { title: 'Toeslag', amount_per_unit: 2 } })
  await platform.send('POST /resources/roles', { token, body: { title: { nl: 'Kok' } } })
  // Waiting for the worker's event first gives the checks on the others something to be measured
  // against.
  await vi.waitFor(() => expect(worker.heard.mock.calls[0]?.[0]).toEqual({ triggeredByUserId: 1 }))
  expect(colleague.heard).toHaveBeenCalledTimes(1)
  expect(intruder.heard).not.toHaveBeenCalled()
})

test('what concerns one user is told to that user only', async () => {
  const own = await listen('wim', 'private-app-data.12.user.4')
  const staff = await listen('sanne', 'private-app-data.12.staff')
  const token = await platform.signIn('wim')
  // Signing in may set off events of its own, which would spoil the counts below.
  own.heard.mockClear()
  staff.heard.mockClear()
  await platform.send('POST /actions/set_ui_flag', { token, body: { key: 'view', json_value: '"week"' } })
  await vi.waitFor(() => expect(own.heard).toHaveBeenCalled())
  expect(staff.heard).not.toHaveBeenCalled()
  expect(platform.databases[0]?.find('users', 4)?.ui_flags).toEqual({ view: 'week' })
})

test('pages follow a record only when their user may see it; everyone hears of a new version', async () => {
  const staff = (await listen('sanne', 'private-models.12.Payout')).channel
  const worker = (await listen('wim', 'private-models.12.Payout.1')).channel
  const heard = vi.fn()
  worker.bind('App\\Events\\BroadcastableModelUpdated', heard)
  const update = nextEvent(staff, 'App\\Events\\BroadcastableModelUpdated')
  const period = { from_date: '2024-06-01', through_date: '2024-06-07' }
  const payout = { payout_method_id: 1, status: 'Created', number_of_shifts: 1, total_amount: 100 } as const
  // Written past the API, so it is published at once and without an author. An insert sends no
  // page event, which makes the update below the first one heard.
  platform.databases[0]?.insert('payouts', { ...payout, ...period })
  platform.databases[0]?.update('payouts', 1, { status: 'Queued' })
  expect(await update).toEqual({ model_id: 1, changes: { status: 'Queued' } })

  const deployment = (await connect('wim')).subscribe('deployment')
  const version = nextEvent(deployment, 'App\\Events\\Deployment\\NewVersionAvailable')
  // Without this wait the event could be sent before the socket has joined, and would be missed.
  await nextEvent(deployment, 'pusher:subscription_succeeded')
  await platform.send('POST /_control/deployment', { body: { commitHash: 'abc' } })
  expect(await version).toEqual({ commitHash: 'abc' })
  // Wim's subscription to Payout.1 was accepted, as the channel belongs to his tenant; it is the
  // record test that kept the update from him.
  expect(heard).not.toHaveBeenCalled()
})
