/*
 * Holds the chosen source and its content, which it loads through `readSource`. Choosing a source
 * and changing its settings both end in `read`, which empties the error and the old content before
 * it starts. A reading that has been overtaken leaves no trace, neither content nor error.
 */
import { useCallback, useRef, useState } from 'react'
import { useStateRef } from '@/core/util/useStateRef'
import type { ImportSource, ReportImportProgress } from '../importTypes'
import { readSource, type SourceContent } from './readSource'
import type { ImportContextValue } from './useImport'

/** The source of an import and what it holds. Of several only the newest counts, whichever is read first. */
export function useImportSource(canChange: () => boolean, setError: (error: unknown) => void) {
  const [connection, setSource, sourceRef] = useStateRef<ImportSource | undefined>(undefined)
  const [content, setContent] = useState<SourceContent>()
  const latestReading = useRef<object>(undefined)

  const read = useCallback(
    async (source: ImportSource, onProgress?: ReportImportProgress) => {
      const reading = {}
      // The fresh object is a token compared by identity, so a later reading, or clearing the
      // connection, makes this one stale.
      latestReading.current = reading
      const isLatest = () => latestReading.current === reading
      setError(undefined)
      setContent(undefined)
      try {
        const found = await readSource(source, isLatest, onProgress)
        if (found) setContent(found)
      } catch (failure) {
        // A late failure of an overtaken reading must not drop the source that replaced it.
        if (!isLatest()) return
        setError(failure)
        setSource(undefined)
      }
    },
    [setError, setSource],
  )

  const setConnection = useCallback<ImportContextValue['setConnection']>(
    (source, onProgress) => {
      if (!canChange()) return
      setSource(source)
      if (source) void read(source, onProgress)
      else latestReading.current = undefined
    },
    [canChange, setSource, read],
  )

  const updateConnectionSettings = useCallback<ImportContextValue['updateConnectionSettings']>(
    async (settings, onProgress) => {
      const source = sourceRef.current
      if (!source || !canChange()) return
      // Settings go in before reading, as columns and rows are both asked for anew.
      source.updateSettings(settings)
      await read(source, onProgress)
    },
    [canChange, sourceRef, read],
  )

  return { connection, content, setConnection, updateConnectionSettings }
}
