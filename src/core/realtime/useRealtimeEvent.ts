/*
 * Ties a component to one event on one channel of the broadcaster that the context gives. An
 * effect starts listening and returns what `listen` gives back as its cleanup, so unmounting ends
 * it. Handlers pass through effect events: a new function on each render is called in its latest
 * form without subscribing again. Only another broadcaster, channel, event or visibility starts
 * the listening over.
 */
import { useEffect, useEffectEvent } from 'react'
import { useI18n } from '../i18n/useI18n'
import { logDebug } from '../util/diagnostics'
import type { ChannelError, RealtimeEvent, RealtimeEvents } from './broadcaster'
import { useBroadcaster } from './context'

type EventHandler<Event extends RealtimeEvent> = (payload: RealtimeEvents[Event]) => void

interface ChannelOptions {
  publicChannel?: boolean
  /** Called when notices begin to come, and again when the connection is back: some may have been missed. */
  onJoined?: () => void
}

export function useChannelListener<Event extends RealtimeEvent>(
  channel: string | null | undefined,
  event: Event,
  handler: EventHandler<Event>,
  { publicChannel = false, onJoined }: ChannelOptions = {},
): void {
  const broadcaster = useBroadcaster()
  const { t } = useI18n('errors')
  const onEvent = useEffectEvent(handler)
  const handleJoined = useEffectEvent(() => onJoined?.())
  const onError = useEffectEvent((error: ChannelError) => {
    logDebug('Realtime', `Error of ${error.type} type`)
    const isRefused = error.type === 'AuthError'
    // A refusal gets a translated text; other errors are printed whole, as JSON.
    console.error(isRefused ? t('pusher-auth-error') : `Pusher channel error: ${JSON.stringify(error)}`)
  })
  useEffect(() => {
    // A channel may be null while its name isn't known yet; listening begins once it is filled in.
    if (!broadcaster || !channel) return
    return broadcaster.listen({
      channel,
      isPublic: publicChannel,
      event,
      onEvent: (payload) => onEvent(payload),
      onError: (error) => onError(error),
      onJoined: () => handleJoined(),
    })
  }, [broadcaster, channel, event, publicChannel])
}

/** Calls the handler for every notice of the event on a channel while the component is mounted. */
export function useRealtimeEvent<Event extends RealtimeEvent>(
  channel: string | null | undefined,
  event: Event,
  handler: EventHandler<Event>,
  { onJoined }: Pick<ChannelOptions, 'onJoined'> = {},
): void {
  // Visibility follows from the name: every channel but `deployment` is listened to as a private
  // one.
  useChannelListener(channel, event, handler, { publicChannel: channel === 'deployment', onJoined })
}
