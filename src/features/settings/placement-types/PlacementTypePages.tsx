/*
 * Gives placement types a list page, a page to add one and a page to edit one. The list is a
 * RuleListPage, since the order of the types counts, and it gets hidesPlacementType to compare
 * them with. Adding and editing share PlacementTypeForm, where the presence of a record makes the
 * difference.
 */
import { RuleListPage } from '@/blocks/settings/ordered-list/RuleListPage'
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useI18n } from '@/core/i18n/useI18n'
import { LaborRelation } from '@/domain/enums/people'
import { hidesPlacementType } from '@/domain/rates/rules/unreachedRules'
import type { PlacementType } from '@/domain/records/shifts'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { Page } from '@/shell/page/Page'
import { PlacementTypeForm } from './PlacementTypeForm'

/** The kinds of placements; a booking gets the first that fits its shift. */
export function PlacementTypesListPage() {
  const { t } = useI18n('settings.placement-types')
  return (
    <RuleListPage<PlacementType>
      resource="placementTypes"
      addLabel={t('add')}
      modelName="PlacementType"
      hides={hidesPlacementType}
      attributes={attributes}
    />
  )
}

/**
 * Lies outside the component, so that the list gets the same array on each render. That it comes
 * after its use is no problem: it is read during a render, when the module has already run.
 */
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

/**
 * The resource has its snake case name here, while the list and the form use placementTypes.
 */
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
