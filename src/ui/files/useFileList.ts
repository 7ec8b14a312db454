import { useEffect, useLayoutEffect, useRef } from 'react'
import { apiPost } from '@/core/api/request'
import { uniqueId } from '@/core/util/uniqueId'
import { useStateRef } from '@/core/util/useStateRef'
import { useFormReset } from '../forms/engine/useFormReset'
import { type FileRecord, useFileRecords } from './useFileRecords'

/** A file on its way to the server; it stays when it doesn't arrive. */
export interface Upload {
  fileKey: string
  file: File
  /** Counts the files in the order in which they were chosen. */
  turn: number
  error?: unknown
}

interface FileListBinding {
  ids: readonly number[]
  onChange: (ids: readonly number[]) => void
}

async function uploadFile(file: File): Promise<FileRecord> {
  const data = new FormData()
  data.append('file', file)
  const { records } = await apiPost('/actions/upload_file', { data, isToldBySender: true })
  return records[0] as FileRecord
}

/** Puts a file before those that were chosen after it: these may be smaller, and arrive first. */
function insertInTurn(ids: readonly number[], id: number, turns: ReadonlyMap<number, number>): number[] {
  const turn = turns.get(id) ?? 0
  const next = ids.findIndex((other) => (turns.get(other) ?? 0) > turn)
  return next < 0 ? [...ids, id] : [...ids.slice(0, next), id, ...ids.slice(next)]
}

/** The files of a list of ids, and those that will join it. */
export function useFileList({ ids, onChange }: FileListBinding) {
  const { files, put, read } = useFileRecords(ids)
  const [uploads, setUploads, latestUploads] = useStateRef<readonly Upload[]>([])
  const lastTurn = useRef(0)
  /** Of the files that arrived here, by id; those of before have none. */
  const turns = useRef(new Map<number, number>())
  useFormReset(() => setUploads([]))
  // nobody would see them arrive, and another row of a list may have the field's place by then
  useEffect(() => () => setUploads([]), [setUploads])
  const latest = useRef({ ids, onChange })
  useLayoutEffect(() => {
    latest.current = { ids, onChange }
  })

  function changeIds(change: (ids: readonly number[]) => readonly number[]) {
    // at once: of uploads that end together each must find the ids of those before it
    latest.current.ids = change(latest.current.ids)
    latest.current.onChange(latest.current.ids)
  }

  function removeUpload(fileKey: string) {
    setUploads((list) => list.filter((upload) => upload.fileKey !== fileKey))
  }

  async function send({ fileKey, file, turn }: Upload) {
    try {
      const record = await uploadFile(file)
      const isWanted = latestUploads.current.some((upload) => upload.fileKey === fileKey)
      if (!isWanted) return
      put([[record.id, { fileKey, record }]])
      removeUpload(fileKey)
      turns.current.set(record.id, turn)
      changeIds((list) => insertInTurn(list, record.id, turns.current))
    } catch (error) {
      setUploads((list) => list.map((upload) => (upload.fileKey === fileKey ? { ...upload, error } : upload)))
    }
  }

  function add(added: readonly File[]) {
    const started = added.map((file): Upload => ({ fileKey: uniqueId(), file, turn: ++lastTurn.current }))
    setUploads((list) => [...list, ...started])
    for (const upload of started) void send(upload)
  }

  function retry(failed: Upload) {
    const upload = { ...failed, error: undefined }
    setUploads((list) => list.map((each) => (each.fileKey === upload.fileKey ? upload : each)))
    void send(upload)
  }

  const remove = (id: number) => changeIds((list) => list.filter((each) => each !== id))

  return { files, read, uploads, add, retry, removeUpload, remove }
}
