import { snakeCase } from 'es-toolkit'
import { useState } from 'react'
import { type ApiQuery, useApiQuery } from '../actions/useApiQuery'
import type { ApiGetOptions } from '../api/request'
import type { RealtimeEvents } from '../realtime/broadcaster'
import { useChannelListener } from '../realtime/useRealtimeEvent'
import type { PlatformRecord } from '../store/record'
import { useModelChannel } from './useModelChannel'

type Update = RealtimeEvents['BroadcastableModelUpdated']

const applyUpdate = <Model extends PlatformRecord>(
  records: readonly Model[],
  { model_id, changes }: Update,
): Model[] => records.map((record) => (record.id === model_id ? { ...record, ...changes } : record))

/** A read of the records of a model such as "Invoice", which follow what the platform tells of them. */
export function useLiveCollection<Model extends PlatformRecord>(
  modelType: string,
  params?: ApiGetOptions,
): ApiQuery<Model, unknown> & { records: Model[] } {
  // a read that says the same as the one before still undoes what was told in between
  const readOptions = { structuralSharing: false }
  const query = useApiQuery<Model>(`/resources/${snakeCase(modelType)}s`, params, readOptions)
  const { isFetching, records: read } = query
  const [live, setLive] = useState({ read, records: read ?? [], toldMeanwhile: noUpdates })
  if (live.read !== read) {
    // what was told while it was being read may be newer than the answer
    const records = live.toldMeanwhile.reduce<Model[]>(applyUpdate, read ?? [])
    setLive({ read, records, toldMeanwhile: noUpdates })
  } else if (!isFetching && live.toldMeanwhile.length) {
    setLive({ ...live, toldMeanwhile: noUpdates })
  }
  useChannelListener(
    useModelChannel(modelType),
    'BroadcastableModelUpdated',
    (update) =>
      setLive((current) => ({
        ...current,
        records: applyUpdate(current.records, update),
        toldMeanwhile: isFetching ? [...current.toldMeanwhile, update] : noUpdates,
      })),
    // some notices may have been missed
    { onJoined: () => void query.refetch() },
  )
  return { ...query, records: live.records }
}

const noUpdates: readonly Update[] = []
