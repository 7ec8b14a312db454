import { useEffect } from 'react'
import type { User } from '../auth/user'
import { useChannelListener, useRealtimeEvent } from './useRealtimeEvent'

interface RealtimeSyncTriggerProps {
  user: Pick<User, 'id' | 'type'>
  tenantId: number
  onUpdate: () => unknown
}

/** Asks for a sync when the platform tells of changes, and when the page comes back into view. */
export function RealtimeSyncTrigger({ user, tenantId, onUpdate }: RealtimeSyncTriggerProps) {
  const channel = `app-data.${tenantId}`
  // changes of the user too: they may come from another device, or from a colleague with the same login
  useChannelListener(`${channel}.${user.type.toLowerCase()}`, 'SyncableModelChanged', () => void onUpdate(), {
    onJoined: () => void onUpdate(),
  })
  useRealtimeEvent(`${channel}.user.${user.id}`, 'SyncableModelChanged', () => void onUpdate())

  useEffect(() => {
    const handleVisibility = () => {
      if (document.visibilityState === 'visible') onUpdate()
    }
    document.addEventListener('visibilitychange', handleVisibility)
    return () => document.removeEventListener('visibilitychange', handleVisibility)
  }, [onUpdate])
  return null
}
