import { useRef, useState } from 'react'
import { fetchFirstRecord } from '../api/request'
import { useChannelListener } from '../realtime/useRealtimeEvent'
import type { PlatformRecord } from '../store/record'
import { useModelChannel } from './useModelChannel'

/**
 * A record that follows what the platform tells of it, for as long as it is the same one. With its own address
 * it is read again whenever some of that may have been missed.
 */
export function useLiveModel<Model extends PlatformRecord>(
  model: Model,
  modelType: string,
  uri?: string,
): Model {
  const [read, setRead] = useState(model)
  const [live, setLive] = useState(model)
  if (read !== model) {
    setRead(model)
    setLive(model)
  }
  /** What was told since the latest read began: that may be newer than its answer. */
  const told = useRef({})

  async function readAgain() {
    if (!uri) return
    told.current = {}
    // what shows is still the latest that is known
    const latest = await fetchFirstRecord(uri).catch(() => undefined)
    setLive((current) => (latest?.id === current.id ? { ...current, ...latest, ...told.current } : current))
  }

  useChannelListener(
    useModelChannel(modelType, model.id ?? -1),
    'BroadcastableModelUpdated',
    ({ changes }) => {
      told.current = { ...told.current, ...changes }
      setLive((current) => ({ ...current, ...changes }))
    },
    { onJoined: readAgain },
  )
  return live
}
