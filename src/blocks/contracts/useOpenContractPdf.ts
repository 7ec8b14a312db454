import { useCallback } from 'react'
import { buildApiUrl } from '@/core/api/url'
import type { RecordId } from '@/domain/records/values'
import { fetchContent } from '@/ui/files/storedFile'
import { useOpenContent } from '@/ui/files/useOpenFile'

/** Gives a function that opens the newest PDF of a contract in a new window. */
export function useOpenContractPdf(): (contract: { id: RecordId }) => Promise<void> {
  const openContent = useOpenContent()
  return useCallback(
    ({ id }) =>
      openContent(fetchContent(buildApiUrl(`/resources/contracts/${id}.pdf`), () => `contract-${id}.pdf`)),
    [openContent],
  )
}
