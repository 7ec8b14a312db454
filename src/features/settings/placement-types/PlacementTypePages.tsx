import { OrderedModelList } from '@/blocks/settings/ordered-list/OrderedModelList'
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { LaborRelation } from '@/domain/enums/people'
import type { PlacementType } from '@/domain/records/shifts'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { PlacementTypeForm } from './PlacementTypeForm'

const routes = staffRoutes.settings('placementTypes')

/** The kinds of placements; a booking gets the first that fits its shift. */
export function PlacementTypesListPage() {
  const { t } = useI18n('settings.placement-types')
  return (
    <ResourceViewProvider resource="placementTypes">
      <Page type="Table" actions={[{ key: 'add', icon: 'plus', label: t('add'), uri: routes.create }]}>
        <OrderedModelList<PlacementType>
          modelName="PlacementType"
          attributes={attributes}
          linkTo={({ id }) => routes.edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  )
}

const attributes: DataViewAttribute<PlacementType>[] = [
  { accessor: 'title', listRole: 'title' },
  {
    accessor: 'allow_automatic_placement',
    dataType: 'boolean',
    listRole: 'meta',
    table: { fixedWidth: 100 },
  },
  { accessor: 'allow_manual_placement', dataType: 'boolean', listRole: 'meta', table: { fixedWidth: 100 } },
  { accessor: 'labor_relation', dataType: LaborRelation, listRole: 'meta', table: { width: 0.5 } },
]

export const PlacementTypeCreatePage = () => (
  <Page type="Form">
    <PlacementTypeForm />
  </Page>
)

export const PlacementTypeEditPage = ({ placementType }: { placementType: PlacementType }) => (
  <SettingsEditPage
    resource="placement_types"
    model={placementType}
    i18nPrefix="settings.placement-types.edit"
    deleteTab="delete"
  >
    <PlacementTypeForm placementType={placementType} />
  </SettingsEditPage>
)
