/*
 * Lists the report configurations from the synced store by title and base model, where each row
 * links to the page that generates that report. With no configurations at all, a notice with a
 * label for adding one takes the place of the table.
 */
import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { useColumns } from '@/domain/cells/useColumns'
import { ReportBaseModel } from '@/domain/enums/reports'
import type { ReportConfiguration } from '@/domain/records/settings'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'

/** The reports that can be made. */
export function ReportConfigurationsTable() {
  const t = useBundleTranslator('settings.report-configurations')
  // This counts the whole resource, so the notice depends on whether reports exist and not on what
  // the table happens to show.
  const hasReports = useSyncResource('reportConfigurations').length > 0
  // The empty dependency list suits columns that use nothing from the component; one that does
  // would have to name it there.
  const attributes = useColumns<DataViewAttribute<ReportConfiguration>>(
    () => [
      { accessor: 'title', listRole: 'title' },
      { accessor: 'base_model', dataType: ReportBaseModel, listRole: 'label' },
    ],
    [],
  )
  return (
    <ResourceViewProvider resource="reportConfigurations">
      <Page type="Table">
        {hasReports ? (
          <DataView<ReportConfiguration>
            attributes={attributes}
            linkTo={({ id }) => staffRoutes.reports.generate(id)}
          />
        ) : (
          <NothingYetNotice resource="reportConfigurations" message={t('none')} label={t('add')} margin={3} />
        )}
      </Page>
    </ResourceViewProvider>
  )
}
