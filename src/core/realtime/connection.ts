import Pusher, { type ChannelAuthorizationHandler, type Options } from 'pusher-js'
import { isApiError } from '../api/errors'

export interface ConnectionSettings {
  appKey: string
  /** "wss://host[:port]", or "ws://…" for a plain connection. */
  url: string
  /** Without it no private channel is authorised. */
  authorize?: ChannelAuthorizationHandler
}

const refuse: ChannelAuthorizationHandler = (_request, callback) =>
  callback(new Error('Private channels need an active token'), null)

export function buildPusherOptions({ url, authorize = refuse }: ConnectionSettings): Options {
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

/** Keeps trying until it has ended. */
export function openConnection(settings: ConnectionSettings, hasEnded: (client: Pusher) => boolean): Pusher {
  const authorize = withRetries(
    settings.authorize ?? refuse,
    (socketId) => client.connection.socket_id === socketId,
  )
  const client = new Pusher(settings.appKey, buildPusherOptions({ ...settings, authorize }))
  const reconnect = () => void (hasEnded(client) || client.connect())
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
}
