import { OrderedModelList } from '@/blocks/settings/ordered-list/OrderedModelList'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { MomentOfRateCalculation, ShiftFlowPreset } from '@/domain/enums/shifts'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'

const routes = staffRoutes.settings('flowConfigurations')

/** How shifts go from open to declared; the first that fits a shift counts. */
export function FlowConfigurationsListPage() {
  const { t } = useI18n('settings.flow-configurations')
  return (
    <ResourceViewProvider resource="flowConfigurations">
      <Page
        type="Table"
        actions={[{ key: 'add', icon: 'plus', label: t('add-configuration'), uri: routes.create }]}
      >
        <OrderedModelList<FlowConfiguration>
          modelName="FlowConfiguration"
          filterAttribute="filter"
          attributes={attributes}
          linkTo={({ id }) => routes.edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  )
}

const attributes: DataViewAttribute<FlowConfiguration>[] = [
  { accessor: 'title', listRole: 'title' },
  { accessor: 'settings.momentOfRateCalculation', dataType: MomentOfRateCalculation, listRole: 'meta' },
  { accessor: 'settings.allowedShiftFlowPresets', dataType: ShiftFlowPreset, listRole: 'meta' },
]
