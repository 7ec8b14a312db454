/*
 * Gives report configurations a list page, a page to add one and a page to edit one. The list
 * links to the other two through one set of routes, and both of those show
 * ReportConfigurationForm, with or without a record.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { ReportBaseModel } from '@/domain/enums/reports'
import type { ReportConfiguration } from '@/domain/records/settings'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { ReportConfigurationForm } from './ReportConfigurationForm'

/**
 * Worked out once, when the module loads, and shared by the add button and the links of the rows.
 */
const routes = staffRoutes.settings('reportConfigurations')

export function ReportConfigurationsListPage() {
  const { t } = useI18n('settings.report-configurations')
  // The list of dependencies is empty because the columns use nothing from the render.
  const attributes = useColumns<DataViewAttribute<ReportConfiguration>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 80 } },
      { accessor: 'title', listRole: 'title' },
      { accessor: 'base_model', dataType: ReportBaseModel, listRole: 'meta' },
    ],
    [],
  )
  // DataView is not told which resource it shows. The provider around it names that, so the view
  // has to stay inside.
  return (
    <ResourceViewProvider resource="reportConfigurations">
      <Page type="Table" actions={[{ key: 'add', icon: 'plus', label: t('add'), uri: routes.create }]}>
        <DataView<ReportConfiguration> attributes={attributes} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ResourceViewProvider>
  )
}

export const ReportConfigurationCreatePage = () => (
  <Page type="Form">
    <ReportConfigurationForm />
  </Page>
)

/**
 * The resource has its snake case name here, while the list and the form use reportConfigurations.
 */
export const ReportConfigurationEditPage = ({
  reportConfiguration,
}: {
  reportConfiguration: ReportConfiguration
}) => (
  <SettingsEditPage
    resource="report_configurations"
    model={reportConfiguration}
    i18nPrefix="settings.report-configurations.edit"
    deleteTab="delete"
  >
    <ReportConfigurationForm configuration={reportConfiguration} />
  </SettingsEditPage>
)
