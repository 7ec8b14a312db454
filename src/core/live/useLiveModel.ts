import { useRef, useState } from 'react'
import { fetchFirstRecord } from '../api/request'
import { useChannelListener } from '../realtime/useRealtimeEvent'
import type { PlatformRecord } from '../store/record'
import { useLookUps } from './useLookUps'
import { useModelChannel } from './useModelChannel'

/**
 * A record that follows what the platform tells of it, for as long as it is the same one. With its own address
 * it is read again whenever some of that may have been missed, and now and then while it is underway.
 */
export function useLiveModel<Model extends PlatformRecord>(
  model: Model,
  modelType: string,
  uri?: string,
  isUnderway: (model: Model) => boolean = () => false,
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

  useLookUps(readAgain, isUnderway(live))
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
