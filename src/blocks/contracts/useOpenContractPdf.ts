import { useCallback } from 'react'
import { buildApiUrl } from '@/core/api/url'
import type { RecordId } from '@/domain/records/values'
import { type FileContent, fetchContent } from '@/ui/files/storedFile'
import { useOpenContent } from '@/ui/files/useOpenFile'

/** A server may keep the name that comes with it from pages of another address. */
async function readPdf(id: RecordId): Promise<FileContent> {
  const { content } = await fetchContent(buildApiUrl(`/resources/contracts/${id}.pdf`))
  return { content, name: `contract-${id}.pdf` }
}

/** Gives a function that opens the newest PDF of a contract in a new window. */
export function useOpenContractPdf(): (contract: { id: RecordId }) => Promise<void> {
  const openContent = useOpenContent()
  return useCallback(({ id }) => openContent(readPdf(id)), [openContent])
}
