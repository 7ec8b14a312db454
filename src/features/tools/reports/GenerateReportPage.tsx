/*
 * Puts the report form on a page, keyed by the report's id so that another report starts with
 * fresh form state.
 */
import type { ReportConfiguration } from '@/domain/records/settings'
import { Page } from '@/shell/page/Page'
import { GenerateReportForm } from './GenerateReportForm'

export const GenerateReportPage = ({ reportConfiguration }: { reportConfiguration: ReportConfiguration }) => (
  <Page type="Form">
    <GenerateReportForm key={reportConfiguration.id} configuration={reportConfiguration} />
  </Page>
)
