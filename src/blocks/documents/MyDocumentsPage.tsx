import { useCreatableDocumentTypes } from '@/domain/documents/useCreatableDocumentTypes'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { Page } from '@/shell/page/Page'
import { ModelDocumentsTable } from './ModelDocumentsTable'

/** The signed-in worker's own documents, and the way to add those that are asked for. */
export function MyDocumentsPage() {
  const worker = useAuthenticatedWorker()
  const types = useCreatableDocumentTypes({ worker })
  return (
    <Page type="Table">
      <ModelDocumentsTable model={worker} allowCreate={types.length > 0 && types} />
    </Page>
  )
}
