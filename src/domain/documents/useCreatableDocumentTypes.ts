import { useState } from 'react'
import { useSyncResource } from '@/core/store/readers'
import type { DocumentType } from '@/domain/records/documents'
import type { Worker } from '@/domain/records/people'
import { useCurrentWorker } from '@/domain/workers/currentWorker'
import { selectCreatableDocumentTypes } from './rules'

/** The types of document that a worker, usually the signed-in one, may upload; they stay as they first were. */
export function useCreatableDocumentTypes({
  worker,
}: {
  worker?: Pick<Worker, 'role_ids'> | null
} = {}): DocumentType[] {
  const documentTypes = useSyncResource('documentTypes')
  const currentWorker = useCurrentWorker()
  const [creatable] = useState(() => selectCreatableDocumentTypes(documentTypes, worker ?? currentWorker))
  return creatable
}
