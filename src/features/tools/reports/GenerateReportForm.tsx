/*
 * Lets staff adjust the filter of a saved report, pick a file type and download the result. The
 * configuration supplies the starting filter and, through its base model and joins, the fields
 * that can be filtered on. Submitting sends the form data to the API and names the download after
 * the report, the chosen extension and the moment of sending. The saved configuration itself is
 * not changed here.
 */
import { useMemo } from 'react'
import { apiPost, writeTimeLimits } from '@/core/api/request'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { GenerateReportRequest } from '@/domain/actions/reports'
import { ReportExtension } from '@/domain/enums/reports'
import type { ReportConfiguration } from '@/domain/records/settings'
import { buildReportFilterOptions } from '@/domain/reports/filterOptions'
import { FilterQueryInput } from '@/shell/filterBuilder/FilterQueryInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { reportFileName } from './reportFileName'

/** What goes into the report this time, and in which kind of file. */
export function GenerateReportForm({ configuration }: { configuration: ReportConfiguration }) {
  const { t } = useI18n('components.reports.generate')
  const { id, title, base_model, joins, filter } = configuration
  const attributeConfigurations = useOptionalSyncResource('attributeConfigurations')
  // The fallback for missing joins is made inside the callback: a new empty array among the
  // dependencies would differ on each render and defeat the memo.
  const filterOptions = useMemo(
    () => buildReportFilterOptions(base_model, joins ?? [], attributeConfigurations),
    [base_model, joins, attributeConfigurations],
  )
  // The form starts from the filter saved with the report and from xlsx, and builds new starting
  // data only when the id or that filter changes.
  const initialData = useMemo<GenerateReportRequest>(
    () => ({ report_configuration_id: id, filter, download: true, extension: 'xlsx' }),
    [id, filter],
  )
  const form = useForm<GenerateReportRequest>({
    initialData,
    autoResetAfterSubmit: true,
    // The extension comes from the submitted data, so the file name agrees with the type that was
    // asked for, and the clock is read at submit rather than at render.
    onSubmit: (data) =>
      apiPost('/actions/generate_report', {
        data,
        downloadAs: reportFileName(title, data.extension, new Date()),
        timeLimit: writeTimeLimits.batch,
        isToldBySender: true,
      }),
  })
  return (
    <Form form={form}>
      <FormSection title={t('sections.filter')} icon="filter">
        <FormField name="filter" hideLabel>
          <FilterQueryInput type={base_model} filterOptions={filterOptions} />
        </FormField>
      </FormSection>
      <FormSection>
        <FormField name="extension">
          <EnumSelect enumeration={ReportExtension} />
        </FormField>
      </FormSection>
      <FormActions submit={{ label: t('download'), icon: 'file-download' }} />
    </Form>
  )
}
