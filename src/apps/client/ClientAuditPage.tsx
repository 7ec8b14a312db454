import { DeclarationsAudit } from '@/blocks/declarations/audit/DeclarationsAudit'
import { Page } from '@/shell/page/Page'

/** Where client contacts approve the hours at their locations. */
export const ClientAuditPage = () => (
  <Page type="Table">
    <DeclarationsAudit userType="Client" />
  </Page>
)
