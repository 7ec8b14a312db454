import { retry } from 'es-toolkit'
import type Pusher from 'pusher-js'
import { whenIdle } from '../util/whenIdle'
import type { ConnectionSettings } from './connection'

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

/** Connects when somebody first listens; the protocol's code loads at that moment too. */
export function createBroadcaster(settings: ConnectionSettings): Broadcaster {
  let connection: Promise<Pusher | undefined> | undefined
  const ended = new WeakSet<Pusher>()

  async function connect(): Promise<Pusher | undefined> {
    try {
      // the first page goes before: who joins later asks for what was missed
      await whenIdle()
      // who listens by then wouldn't ask again
      const { openConnection } = await retry(() => import('./connection'), { delay: 5000 })
      return openConnection(settings, (client) => ended.has(client))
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
