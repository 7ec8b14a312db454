import type { FilterQuery } from '@/core/filter/query'
import type { ReportExtension } from '@/domain/enums/reports'
import type { RecordId } from '@/domain/records/values'

export interface GenerateReportRequest {
  report_configuration_id: RecordId
  /** In place of the configuration's own. */
  filter?: FilterQuery | null
  download: boolean
  extension: ReportExtension
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    /** Answers with the file itself. */
    generate_report: (request: GenerateReportRequest) => void
  }
}
