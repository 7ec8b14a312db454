import { useEffect } from 'react'
import { runCatchUp } from '../actions/runningEdits'
import type { User } from '../auth/user'
import { useChannelListener, useRealtimeEvent } from './useRealtimeEvent'

interface RealtimeSyncTriggerProps {
  user: Pick<User, 'id' | 'type'>
  tenantId: number
  onUpdate: () => unknown
}

/** Asks for a sync when the platform tells of changes, and when someone or the network is back after a while. */
export function RealtimeSyncTrigger({ user, tenantId, onUpdate }: RealtimeSyncTriggerProps) {
  const channel = `app-data.${tenantId}`
  // changes of the user too: they may come from another device, or from a colleague with the same login
  useChannelListener(`${channel}.${user.type.toLowerCase()}`, 'SyncableModelChanged', () => void onUpdate(), {
    onJoined: () => void onUpdate(),
  })
  useRealtimeEvent(`${channel}.user.${user.id}`, 'SyncableModelChanged', () => void onUpdate())

  useEffect(() => {
    const handleReturn = () => {
      if (document.visibilityState === 'visible') void runCatchUp(onUpdate)
    }
    document.addEventListener('visibilitychange', handleReturn)
    window.addEventListener('online', handleReturn)
    return () => {
      document.removeEventListener('visibilitychange', handleReturn)
      window.removeEventListener('online', handleReturn)
    }
  }, [onUpdate])
  return null
}
