/*
 * Lists the agency's roles on a table page, with a quick search on their title and an add action
 * that leads to the create route. The page puts the provider for the roles resource around the
 * data view, which gets its columns from useAttributes and links each row to the edit route of
 * that role's id.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import type { Role } from '@/domain/records/settings'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'

const routes = staffRoutes.settings('roles')

/** The kinds of work that the agency's workers do. */
export function RolesIndexPage() {
  const { t } = useI18n('settings.roles')
  return (
    <ResourceViewProvider resource="roles" quickSearchAttributes={['title']}>
      <Page type="Table" actions={[{ key: 'add', icon: 'plus', label: t('add'), uri: routes.create }]}>
        <DataView<Role> attributes={useAttributes()} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ResourceViewProvider>
  )
}

/**
 * Hands useColumns a builder along with the three text functions that it reads. Any other value
 * that a column comes to use from this scope belongs in that array too.
 */
function useAttributes() {
  const { attr, word, tt } = useI18n()
  return useColumns<DataViewAttribute<Role>>(
    () => [
      { accessor: 'id', listRole: 'meta', table: { fixedWidth: 80 } },
      {
        accessor: 'internal_title',
        listRole: 'meta',
        table: { fixedWidth: 180 },
        list: { hidden: ({ internal_title }) => !internal_title },
      },
      {
        accessor: 'title',
        header: attr('title'),
        listRole: 'title',
        // An icon that is null or an empty string falls back to the icon of the role model, since
        // || passes over both.
        render: ({ row }) => (
          <IconLabel icon={toIconName(row.icon || modelIcons.role.icon)} label={tt(row.title)} />
        ),
      },
      {
        accessor: 'is_archived',
        dataType: 'boolean',
        listRole: 'meta',
        list: { header: false, hidden: ({ is_archived }) => !is_archived },
        // A role in use gives null, so its table cell stays empty, while the list leaves the item
        // out through hidden.
        render: ({ value }) =>
          value ? <IconLabel icon="box-archive" color="muted" label={word('archived')} /> : null,
      },
    ],
    [attr, word, tt],
  )
}
