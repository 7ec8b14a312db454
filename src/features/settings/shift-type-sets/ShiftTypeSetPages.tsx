import { OrderedModelList } from '@/blocks/settings/ordered-list/OrderedModelList'
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { Tags } from '@/ui/primitives/Tags'
import { ShiftTypeSetForm } from './ShiftTypeSetForm'

const routes = staffRoutes.settings('shiftTypeSets')

/** The first set that fits a shift names its times. */
export function ShiftTypeSetsIndexPage() {
  const { t } = useI18n('settings.shift-types')
  const addAction = {
    key: 'new-shift-type-set',
    icon: 'plus',
    label: t('new-shift-type-set'),
    uri: routes.create,
  } as const
  return (
    <ResourceViewProvider resource="shiftTypeSets">
      <Page type="Table" actions={[addAction]}>
        <OrderedModelList<ShiftTypeSet>
          modelName="ShiftTypeSet"
          attributes={attributes}
          linkTo={({ id }) => routes.edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  )
}

const attributes: DataViewAttribute<ShiftTypeSet>[] = [
  { accessor: 'title', listRole: 'title' },
  {
    accessor: 'shift_types',
    listRole: 'meta',
    list: { header: false },
    render: ({ row }) => (
      <Tags plain tags={row.shift_types?.map(({ id, code }) => ({ key: id, icon: 'clock', label: code }))} />
    ),
  },
]

export const ShiftTypeSetCreatePage = () => (
  <Page type="Form">
    <ShiftTypeSetForm />
  </Page>
)

export const ShiftTypeSetEditPage = ({ shiftTypeSet }: { shiftTypeSet: ShiftTypeSet }) => (
  <SettingsEditPage
    resource="shift_type_sets"
    model={shiftTypeSet}
    i18nPrefix="settings.shift-types"
    deleteTab="delete"
  >
    <ShiftTypeSetForm shiftTypeSet={shiftTypeSet} />
  </SettingsEditPage>
)
