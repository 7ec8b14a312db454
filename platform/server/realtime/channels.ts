/*
 * Runs a small Pusher server on the port of an existing HTTP server. A client connects and gets a
 * socket id, has that id and a channel name signed through authorize, and subscribes with the
 * signature. send then goes through the open connections and reaches those subscribed to the
 * channel. Two maps are shared by these steps: the connections by socket id, and the record tests
 * by socket and channel, both cleared when a socket closes.
 */
import { createHmac, randomBytes, randomInt, timingSafeEqual } from 'node:crypto'
import type { IncomingMessage, Server } from 'node:http'
import { type WebSocket, WebSocketServer } from 'ws'
import type { PlatformRecord } from '@/core/store/record'
import type { TableName } from '../../tables'

/** Whether the listener behind a subscription may hear of a record. */
type RecordTest = (table: TableName, record: PlatformRecord) => boolean

/** The platform's side of the Pusher protocol. */
export interface Realtime {
  /** The proof with which a socket may join a private channel. */
  authorize: (socketId: string, channel: string, mayHearOf: RecordTest) => string
  /** What is about a record reaches only those who may see it. */
  send: (
    channel: string,
    event: string,
    payload: unknown,
    about?: { table: TableName; record: PlatformRecord },
  ) => void
  close: () => void
}

interface Connection {
  id: string
  socket: WebSocket
  channels: Set<string>
}

interface ClientMessage {
  event: string
  data?: { channel?: string; auth?: string }
}

function parseMessage(text: string): ClientMessage | undefined {
  try {
    const message = JSON.parse(text)
    return typeof message?.event === 'string' ? message : undefined
  } catch {
    return undefined
  }
}

/**
 * The lengths are compared first because timingSafeEqual throws when they differ.
 */
function isSameText(first: string, second: string): boolean {
  const [one, other] = [Buffer.from(first), Buffer.from(second)]
  return one.length === other.length && timingSafeEqual(one, other)
}

/**
 * The data is encoded twice, as the Pusher protocol carries it as a JSON string inside the JSON
 * message. An undefined channel drops out of the message.
 */
const tell = (socket: WebSocket, event: string, data: unknown, channel?: string) =>
  socket.send(JSON.stringify({ event, data: JSON.stringify(data), channel }))

/** Serves the realtime channel on the API's own port, at "/app/<key>". */
export function startRealtime(server: Server, key: string): Realtime {
  // Made anew at each start, so signatures from an earlier run no longer match.
  const secret = randomBytes(32)
  const sockets = new WebSocketServer({ noServer: true })
  const connections = new Map<string, Connection>()
  /** By socket and channel. */
  const listeners = new Map<string, RecordTest>()

  const sign = (socketId: string, channel: string): string =>
    `${key}:${createHmac('sha256', secret).update(`${socketId}:${channel}`).digest('hex')}`

  function subscribe(
    { id, socket, channels }: Connection,
    { channel, auth }: ClientMessage['data'] = {},
  ): void {
    if (!channel) return
    // Only names that start with "private-" need a signature; a channel such as "deployment" is
    // open to any connected socket.
    if (channel.startsWith('private-') && !isSameText(auth ?? '', sign(id, channel))) {
      const refusal = { type: 'AuthError', error: 'The channel was not authorised.', status: 403 }
      tell(socket, 'pusher:subscription_error', refusal, channel)
      return
    }
    channels.add(channel)
    tell(socket, 'pusher_internal:subscription_succeeded', {}, channel)
  }

  function connect(socket: WebSocket): void {
    const connection = { id: `${randomInt(1e9)}.${randomInt(1e9)}`, socket, channels: new Set<string>() }
    connections.set(connection.id, connection)
    socket.on('error', () => socket.terminate())
    socket.on('close', () => {
      connections.delete(connection.id)
      // The space ends the id: without it, closing socket "1.2" would also remove the tests of
      // socket "1.23".
      for (const name of listeners.keys()) if (name.startsWith(`${connection.id} `)) listeners.delete(name)
    })
    socket.on('message', (data) => {
      const message = parseMessage(data.toString())
      if (message?.event === 'pusher:ping') tell(socket, 'pusher:pong', {})
      if (message?.event === 'pusher:subscribe') subscribe(connection, message.data)
      // The record test stays behind until the socket closes, but has no effect, as send looks at
      // the joined channels first.
      if (message?.event === 'pusher:unsubscribe') connection.channels.delete(message.data?.channel ?? '')
    })
    tell(socket, 'pusher:connection_established', { socket_id: connection.id, activity_timeout: 120 })
  }

  server.on('upgrade', (request: IncomingMessage, socket, head) => {
    if (request.url?.split('?')[0] !== `/app/${key}`) socket.destroy()
    else sockets.handleUpgrade(request, socket, head, connect)
  })

  return {
    authorize: (socketId, channel, mayHearOf) => {
      // Tests are kept just for open sockets, since it is the closing of a socket that removes
      // them.
      if (connections.has(socketId)) listeners.set(`${socketId} ${channel}`, mayHearOf)
      return sign(socketId, channel)
    },
    send: (channel, event, payload, about) => {
      for (const { id, socket, channels } of connections.values()) {
        if (!channels.has(channel)) continue
        // A missing test counts as a refusal, so news about a record reaches nobody who joined
        // without going through authorize.
        if (about && !listeners.get(`${id} ${channel}`)?.(about.table, about.record)) continue
        tell(socket, `App\\Events\\${event}`, payload, channel)
      }
    },
    close: () => {
      for (const { socket } of connections.values()) socket.terminate()
      sockets.close()
    },
  }
}
