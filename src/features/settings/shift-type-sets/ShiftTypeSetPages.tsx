/*
 * Gives the list, create and edit pages for sets of shift types. The list shows each set's title
 * with the codes of its types. The create and edit pages share one form, which makes a new set
 * unless it is handed an existing one.
 */
import { RuleListPage } from '@/blocks/settings/ordered-list/RuleListPage'
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useI18n } from '@/core/i18n/useI18n'
import type { ShiftTypeSet } from '@/domain/records/rates'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { Page } from '@/shell/page/Page'
import { Tags } from '@/ui/primitives/Tags'
import { ShiftTypeSetForm } from './ShiftTypeSetForm'

/** The first set that fits a shift names its times. */
export function ShiftTypeSetsIndexPage() {
  const { t } = useI18n('settings.shift-types')
  return (
    <RuleListPage<ShiftTypeSet>
      resource="shiftTypeSets"
      addLabel={t('new-shift-type-set')}
      modelName="ShiftTypeSet"
      attributes={attributes}
    />
  )
}

/**
 * Kept outside the component, so the list gets the same array on each render.
 */
const attributes: DataViewAttribute<ShiftTypeSet>[] = [
  { accessor: 'title', listRole: 'title' },
  {
    accessor: 'shift_types',
    listRole: 'meta',
    list: { header: false },
    // One tag for each type, labelled with its code: types N and D give two tags. A set without
    // types passes undefined.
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

/**
 * The same record goes to the page and to the form; without it the form would create a second set
 * instead of changing this one.
 */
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
