import type { CorrectionValues } from '@/domain/declarations/corrections'
import type { ApiDateTime, RecordId } from '@/domain/records/values'

/** "Reject" comes with a correction; "Ignore" leaves the shift for later. */
export type AuditAction = 'Approve' | 'Reject' | 'Ignore'

export interface AuditedShift {
  /** The newest of the shift. */
  declaration_id: RecordId
  /** As the auditor saw it. */
  declaration_updated_at: ApiDateTime
  action: AuditAction
  correction?: CorrectionValues
}

interface AuditDeclarationAsWorkerRequest {
  action: 'Approve' | 'Reject'
  declaration_updated_at: ApiDateTime
  shift_id: RecordId
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    audit_declarations: (request: { shifts: AuditedShift[] }) => void
    audit_declaration_as_worker: (request: AuditDeclarationAsWorkerRequest) => void
  }
}
