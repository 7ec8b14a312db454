import { useState } from 'react'
import { useRealtimeEvent } from '../realtime/useRealtimeEvent'
import type { PlatformRecord } from '../store/record'
import { useModelChannel } from './useModelChannel'

/** A record that follows what the platform tells of it, for as long as it is the same one. */
export function useLiveModel<Model extends PlatformRecord>(model: Model, modelType: string): Model {
  const [live, setLive] = useState(model)
  // the page has moved to another record
  if (live.id !== model.id) setLive(model)
  useRealtimeEvent(useModelChannel(modelType, model.id ?? -1), 'BroadcastableModelUpdated', ({ changes }) =>
    setLive((current) => ({ ...current, ...changes })),
  )
  return live
}
