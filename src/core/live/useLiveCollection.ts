import { snakeCase } from 'es-toolkit'
import { useState } from 'react'
import { type ApiQuery, useApiQuery } from '../actions/useApiQuery'
import type { ApiGetOptions } from '../api/request'
import { useRealtimeEvent } from '../realtime/useRealtimeEvent'
import type { PlatformRecord } from '../store/record'
import { useModelChannel } from './useModelChannel'

/** A read of the records of a model such as "Invoice", which follow what the platform tells of them. */
export function useLiveCollection<Model extends PlatformRecord>(
  modelType: string,
  params?: ApiGetOptions,
): ApiQuery<Model, unknown> & { records: Model[] } {
  // a read that says the same as the one before still undoes what was told in between
  const readOptions = { structuralSharing: false }
  const query = useApiQuery<Model>(`/resources/${snakeCase(modelType)}s`, params, readOptions)
  const [live, setLive] = useState({ read: query.records, records: query.records ?? [] })
  // what is read later goes before what was told earlier
  if (live.read !== query.records) setLive({ read: query.records, records: query.records ?? [] })
  useRealtimeEvent(useModelChannel(modelType), 'BroadcastableModelUpdated', ({ model_id, changes }) =>
    setLive(({ read, records }) => ({
      read,
      records: records.map((record) => (record.id === model_id ? { ...record, ...changes } : record)),
    })),
  )
  return { ...query, records: live.records }
}
