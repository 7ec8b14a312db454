/*
 * Gets the PDF in two steps: a query for the file's record, then a download URL for that record,
 * kept in local state. Both steps are folded into one status, with a retry that covers either of
 * them.
 */
import { useEffect, useState } from 'react'
import { useApiQuery } from '@/core/actions/useApiQuery'
import type { FileRecord } from '@/domain/records/documents'
import { getFileId, type StoredFile } from '@/ui/files/storedFile'
import { useFileDownloadUrl } from '@/ui/files/useFileDownloadUrl'

type ContractTemplatePdf =
  | { status: 'Loading' }
  | { status: 'Error'; error: unknown; retry: () => void }
  | { status: 'Success'; url: string }

const readOnce = { refetchOnMount: false, refetchOnReconnect: false, refetchOnWindowFocus: false }

/** The PDF that the platform makes of a contract's template. */
export function useContractTemplatePdf(file: StoredFile): ContractTemplatePdf {
  const path = `/files/${getFileId(file)}/as-pdf`
  const { records, error, isFetching, refetch } = useApiQuery<FileRecord>(path, undefined, readOnce)
  const pdf = records?.[0]
  const [content, setContent] = useState<{ url?: string; error?: unknown }>({})
  const [attempt, setAttempt] = useState(0)
  const getDownloadUrl = useFileDownloadUrl()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another attempt reads the content again
  useEffect(() => {
    if (!pdf) return
    let isWanted = true
    getDownloadUrl(pdf).then(
      (url) => isWanted && setContent({ url }),
      (failure) => isWanted && setContent({ error: failure }),
    )
    // Runs before each new attempt or record and on unmount; a late answer to the old request is
    // then ignored and its URL or error is cleared.
    return () => {
      isWanted = false
      setContent({})
    }
  }, [pdf, getDownloadUrl, attempt])

  function retry() {
    // Repeats the second step even when the query returns the same record.
    setAttempt(attempt + 1)
    void refetch()
  }

  // A URL in hand goes before isFetching, so a refetch alone doesn't hide the PDF.
  if (content.url) return { status: 'Success', url: content.url }
  if (isFetching) return { status: 'Loading' }
  // An answer without a record counts as a failure too.
  const failure = error ?? content.error ?? (records && !pdf && new Error('Download URL not found'))
  return failure ? { status: 'Error', error: failure, retry } : { status: 'Loading' }
}
