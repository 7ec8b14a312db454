import { DeclarationsAudit } from '@/blocks/declarations/audit/DeclarationsAudit'
import { useCurrentWorker } from '@/domain/workers/currentWorker'
import { Page } from '@/shell/page/Page'

/** Where workers answer what clients have corrected. */
export const WorkerAuditPage = () => (
  <Page type="Table">
    <DeclarationsAudit worker={useCurrentWorker()} userType="Worker" />
  </Page>
)
