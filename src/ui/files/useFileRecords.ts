/*
 * Keeps a map from file id to what is known of that file, and fills it as new ids come by. An
 * effect picks the ids without an entry and has them read in one request; such an id first gets an
 * entry with just a key, then a record or an error. Callers can put in a record they already have,
 * which spares its request, or read ids again.
 */
import { useCallback, useEffect } from 'react'
import type { ModelRecord } from '@/core/api/jsonApi'
import { apiGet } from '@/core/api/request'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { uniqueId } from '@/core/util/uniqueId'
import { useStateRef } from '@/core/util/useStateRef'

export interface FileRecord extends ModelRecord {
  name: string
  size: number
  mime_type: string
}

/** A file of which the id is known; it is being read while it has neither record nor error. */
export interface KnownFile {
  fileKey: string
  record?: FileRecord
  error?: unknown
}

/** The records of files by id; those that aren't known yet are read together. */
export function useFileRecords(ids: readonly number[]) {
  const { t } = useI18n('components.files.input')
  const [files, setFiles, latestFiles] = useStateRef<ReadonlyMap<number, KnownFile>>(new Map())

  const put = useCallback(
    (changed: readonly (readonly [id: number, file: KnownFile])[]) =>
      setFiles((known) => new Map([...known, ...changed])),
    [setFiles],
  )

  const read = useCallback(
    async (wanted: readonly number[]) => {
      // An id that was seen before keeps its key; only a new one gets another.
      const entries = wanted.map((id) => ({
        id,
        fileKey: latestFiles.current.get(id)?.fileKey ?? uniqueId(),
      }))
      // Goes before the request: an entry without record or error marks the id as being read, and
      // keeps the effect from asking for it twice.
      put(entries.map(({ id, fileKey }) => [id, { fileKey }]))
      try {
        const { records } = await apiGet('/resources/files', { filter: filterFromObject({ id: wanted }) })
        const byId = new Map(records.map((record) => [record.id, record as FileRecord]))
        put(
          entries.map(({ id, fileKey }) => {
            // When 3 and 4 are asked for and only 3 comes back, 4 gets an error of its own.
            const record = byId.get(id)
            return [id, record ? { fileKey, record } : { fileKey, error: t('missing') }]
          }),
        )
      } catch (error) {
        put(entries.map(({ id, fileKey }) => [id, { fileKey, error }]))
      }
    },
    [latestFiles, put, t],
  )

  // Failed ids have an entry too, so they aren't tried again here: that takes a call of read.
  useEffect(() => {
    const unknown = ids.filter((id) => !latestFiles.current.has(id))
    if (unknown.length) void read(unknown)
  }, [ids, latestFiles, read])

  return { files, put, read }
}
