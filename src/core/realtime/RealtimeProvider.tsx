import type { ChannelAuthorizationHandler } from 'pusher-js'
import { type ReactNode, useEffect, useMemo } from 'react'
import { appConfig } from '../api/config'
import { apiPost } from '../api/request'
import { useAuth } from '../auth/context'
import { createBroadcaster } from './broadcaster'
import { BroadcasterContext } from './context'

const authorizeChannel: ChannelAuthorizationHandler = async ({ socketId, channelName }, callback) => {
  try {
    const { raw } = await apiPost<{ auth: string }>('/broadcasting/auth', {
      data: { socket_id: socketId, channel_name: channelName },
      deserialize: false,
      // it is asked again by itself: a notice each time would keep people from their work
      isToldBySender: true,
    })
    callback(null, raw)
  } catch (error) {
    callback(error instanceof Error ? error : new Error(String(error)), null)
  }
}

/** One connection for the whole app, made anew when the token becomes usable or stops being so. */
export function RealtimeProvider({ children }: { children: ReactNode }) {
  const { state } = useAuth()
  const broadcaster = useMemo(
    () =>
      createBroadcaster({
        appKey: appConfig.pusherAppKey,
        url: appConfig.realtimeUrl,
        authorize: state === 'Active' ? authorizeChannel : undefined,
      }),
    [state],
  )
  useEffect(() => broadcaster.disconnect, [broadcaster])
  return <BroadcasterContext value={broadcaster}>{children}</BroadcasterContext>
}
