import type Pusher from 'pusher-js'
import type { ChannelAuthorizationHandler, Options } from 'pusher-js'
import { isApiError } from '../api/errors'
import { whenIdle } from '../util/whenIdle'

/** What the platform tells of each event. */
export interface RealtimeEvents {
  SyncableModelChanged: { triggeredByUserId?: number | null }
  /** `model_id` is left out on the channel of one record. */
  BroadcastableModelUpdated: { model_id?: number; changes: Record<string, unknown> }
  'Deployment\\NewVersionAvailable': { commitHash: string }
}

export type RealtimeEvent = keyof RealtimeEvents

export interface ChannelError {
  type?: string
}

export interface Subscription<Event extends RealtimeEvent> {
  channel: string
  /** Anyone may listen to a public channel; the platform authorises every other one. */
  isPublic: boolean
  event: Event
  onEvent: (payload: RealtimeEvents[Event]) => void
  onError: (error: ChannelError) => void
  /** Notices come from now on; again after each loss of the connection. */
  onJoined?: () => void
}

export interface Broadcaster {
  /** Returns the function that ends the listening; the connection keeps its channel. */
  listen: <Event extends RealtimeEvent>(subscription: Subscription<Event>) => () => void
  disconnect: () => void
}

interface BroadcasterSettings {
  appKey: string
  /** "wss://host[:port]", or "ws://…" for a plain connection. */
  url: string
  /** Without it no private channel is authorised. */
  authorize?: ChannelAuthorizationHandler
}

const refuse: ChannelAuthorizationHandler = (_request, callback) =>
  callback(new Error('Private channels need an active token'), null)

export function buildPusherOptions({ url, authorize = refuse }: BroadcasterSettings): Options {
  const { protocol, hostname, port } = new URL(url)
  const isSecure = protocol === 'wss:'
  return {
    cluster: '',
    wsHost: hostname,
    wsPort: Number(port) || 6001,
    wssPort: Number(port) || 443,
    forceTLS: isSecure,
    enableStats: false,
    // a slow server without TLS would soon be tried with it, in vain
    enabledTransports: isSecure ? ['ws', 'wss'] : ['ws'],
    channelAuthorization: { customHandler: authorize },
  }
}

const retryDelay = 3000

/** Milliseconds after which a server that refused the connection is asked again: it may have had too many. */
const refusalPause = 60_000
/** How often the connection may break within that time. The protocol lets a server ask for another try at once. */
const mostBreaks = 10

/** The platform is away, unwell, or asked too much at once: it has not refused anything. */
function isPassing(error: Error): boolean {
  const status = isApiError(error) ? (error.requestFailure.response?.status ?? 500) : 0
  return status === 429 || status >= 500
}

/** Asks again when the platform is away for a moment: the protocol itself would leave the channel for good. */
function withRetries(
  authorize: ChannelAuthorizationHandler,
  isConnectedAs: (socketId: string) => boolean,
): ChannelAuthorizationHandler {
  return function ask(request, callback) {
    // a newer connection asks for itself
    if (!isConnectedAs(request.socketId)) return
    authorize(request, (error, data) => {
      if (error && isPassing(error)) setTimeout(() => ask(request, callback), retryDelay)
      else if (isConnectedAs(request.socketId)) callback(error, data)
    })
  }
}

/** Connects when somebody first listens; the protocol's code loads at that moment too. */
export function createBroadcaster(settings: BroadcasterSettings): Broadcaster {
  let connection: Promise<Pusher | undefined> | undefined
  const ended = new WeakSet<Pusher>()

  async function connect(): Promise<Pusher | undefined> {
    try {
      // the first page goes before: who joins later asks for what was missed
      await whenIdle()
      const { default: PusherClient } = await import('pusher-js')
      const authorize = withRetries(
        settings.authorize ?? refuse,
        (socketId) => client.connection.socket_id === socketId,
      )
      const client: Pusher = new PusherClient(settings.appKey, buildPusherOptions({ ...settings, authorize }))
      const reconnect = () => void (ended.has(client) || client.connect())
      client.connection.bind('disconnected', () => setTimeout(reconnect, refusalPause))
      let breaks = 0
      client.connection.bind('error', () => {
        breaks += 1
        setTimeout(() => {
          breaks -= 1
        }, refusalPause)
        // the protocol's own next try comes right after this, and has to end too
        if (breaks > mostBreaks) setTimeout(() => client.disconnect(), 100)
      })
      return client
    } catch (error) {
      // the store still syncs on its other occasions; the next listener tries again
      console.warn('Failed starting the realtime connection', error)
      connection = undefined
    }
  }

  return {
    listen({ channel, isPublic, event, onEvent, onError, onJoined }) {
      const ending = new AbortController()
      connection ??= connect()
      void connection.then((pusher) => {
        if (!pusher || ending.signal.aborted) return
        const subscribed = pusher.subscribe(isPublic ? channel : `private-${channel}`)
        const eventName = `App\\Events\\${event}`
        subscribed.bind(eventName, onEvent)
        subscribed.bind('pusher:subscription_error', onError)
        if (onJoined) subscribed.bind('pusher:subscription_succeeded', onJoined)
        ending.signal.addEventListener('abort', () => {
          subscribed.unbind(eventName, onEvent)
          subscribed.unbind('pusher:subscription_error', onError)
          if (onJoined) subscribed.unbind('pusher:subscription_succeeded', onJoined)
        })
      })
      return () => ending.abort()
    },
    disconnect() {
      void connection?.then((pusher) => {
        if (!pusher) return
        ended.add(pusher)
        pusher.disconnect()
      })
      connection = undefined
    },
  }
}
