/*
 * Holds the settings pages that list, create and edit document types. The list page gives column
 * definitions to a data view, whose rows lead to the edit route, while its add action leads to the
 * create route. Creating and editing share one form; only the edit page passes it a type.
 */
import { SettingsEditPage } from '@/blocks/settings/SettingsEditPage'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModels } from '@/core/store/readers'
import { useColumns } from '@/domain/cells/useColumns'
import { BooleanCell } from '@/domain/cells/valueCells'
import { DocumentCategory, DocumentModelType } from '@/domain/enums/documents'
import { RolesSummary } from '@/domain/labels/RolesSummary'
import type { DocumentType } from '@/domain/records/documents'
import type { RecordId } from '@/domain/records/values'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { DocumentTypeForm } from './DocumentTypeForm'

const routes = staffRoutes.settings('documentTypes')

/** The kinds of documents that workers, clients and locations have. */
export function DocumentTypesListPage() {
  // The call to useAttributes in the JSX below is a hook call, so it has to run on every render,
  // just like this one.
  const { t } = useI18n('settings.document-types')
  return (
    <ResourceViewProvider resource="documentTypes" quickSearchAttributes={['id', 'title']}>
      <Page type="Table" actions={[{ key: 'add', icon: 'plus', label: t('add'), uri: routes.create }]}>
        <DataView<DocumentType> attributes={useAttributes()} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ResourceViewProvider>
  )
}

// those without a role on the cards show in the table only
function useAttributes() {
  // The columns are built from t and attr alone, so these are the dependencies; a column that
  // reads anything else has to add it there. An accessor with a dot names a value inside settings.
  const { t, attr } = useI18n('settings.document-types')
  return useColumns<DataViewAttribute<DocumentType>>(
    () => [
      { accessor: 'id', header: attr('id'), table: { fixedWidth: 80 } },
      { accessor: 'title', listRole: 'title' },
      { accessor: 'model_type', header: t('model_type'), dataType: DocumentModelType, listRole: 'label' },
      { accessor: 'category', dataType: DocumentCategory, listRole: 'meta' },
      {
        accessor: 'visible_to_relations',
        header: t('visible-to-relations'),
        dataType: 'boolean',
        table: { fixedWidth: 120 },
      },
      {
        accessor: 'settings.workerCanCreate',
        header: t('worker-can-create'),
        table: { fixedWidth: 150 },
        // The setting holds a yes or no, or a list of role ids. A list such as [5, 6] shows as
        // roles; true and false show as a boolean, and an unset value counts as false.
        render: ({ row: { settings } }) =>
          Array.isArray(settings.workerCanCreate) ? (
            <Roles ids={settings.workerCanCreate} />
          ) : (
            <BooleanCell value={settings.workerCanCreate ?? false} />
          ),
      },
      {
        accessor: 'settings.requiresStaffVerification',
        header: t('requires-staff-verification'),
        dataType: 'boolean',
        table: { fixedWidth: 120 },
      },
    ],
    [t, attr],
  )
}

/**
 * A component of its own because useSyncModels is a hook: the cell's render function needs it for
 * some rows only, and hooks can't be called conditionally.
 */
const Roles = ({ ids }: { ids: RecordId[] }) => <RolesSummary roles={useSyncModels('roles', ids)} />

export const DocumentTypeCreatePage = () => (
  <Page type="Form">
    <DocumentTypeForm />
  </Page>
)

export const DocumentTypeEditPage = ({ documentType }: { documentType: DocumentType }) => (
  <SettingsEditPage
    resource="document_types"
    model={documentType}
    i18nPrefix="settings.document-types.edit"
    deleteTab="delete"
  >
    <DocumentTypeForm documentType={documentType} />
  </SettingsEditPage>
)
