/*
 * Shows the clients in a table or list that can be searched, filtered and opened. The providers
 * are nested around the view: saved views outermost, then the filter, then the records, which are
 * enriched with their documents before the view and the filter sidebar use them. The attributes
 * say how a client is drawn, and each row links to that client's overview.
 */
import { groupBy } from 'es-toolkit'
import { useMemo } from 'react'
import { selectDocuments } from '@/blocks/documents/useModelDocuments'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResources } from '@/core/store/readers'
import { useColumns } from '@/domain/cells/useColumns'
import { useNameOfClient } from '@/domain/labels/namesakes'
import type { Client } from '@/domain/records/people'
import { DataView } from '@/shell/dataviews/DataView'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { FiltersSidebar } from '@/shell/dataviews/filterEditors/FiltersSidebar'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { ViewsProvider } from '@/shell/views/ViewsProvider'
import { modelIcons } from '@/ui/icons/modelIcons'

/** All clients of the agency. */
export function ClientsIndexPage() {
  const { t } = useI18n('staff.clients')
  const addAction = {
    key: 'plus',
    icon: 'plus',
    label: t('add'),
    uri: staffRoutes.clients.create,
  } as const
  return (
    <ViewsProvider type="Client">
      <FilterProvider type="Client">
        <ResourceViewProvider
          resource="clients"
          enrich={useAddDocuments()}
          quickSearchAttributes={['id', 'name']}
        >
          <Page type="Table" actions={[addAction]}>
            <DataView<Client>
              attributes={useClientAttributes()}
              list={{ itemIcon: modelIcons.client.icon, itemColor: modelIcons.client.color }}
              linkTo={({ id }) => staffRoutes.clients.show(id).overview}
            />
            <FiltersSidebar />
          </Page>
        </ResourceViewProvider>
      </FilterProvider>
    </ViewsProvider>
  )
}

/** For the filter: the store holds the documents of clients apart. */
function useAddDocuments() {
  const { documents, documentTypes } = useSyncResources('documents', 'documentTypes')
  return useMemo(() => {
    // Grouping once makes each client a simple lookup, instead of a walk through all documents for
    // each of them.
    const byClient = groupBy(selectDocuments(documents, { modelType: 'Client' }), ({ model_id }) => model_id)
    // The client is copied, so the store's record stays as it was. One without documents gets an
    // empty list, and each client gets the same full list of document types. Memoizing keeps this
    // function the same until the documents or their types change.
    return (client: Client) => ({
      ...client,
      documents: byClient[client.id] ?? [],
      document_types: documentTypes,
    })
  }, [documents, documentTypes])
}

/**
 * A client whose locations are not given counts as having none.
 */
const countLocations = ({ locations = [] }: Client) => locations.length

/**
 * Calls a hook, so it must run as part of rendering. It counts with the same function as the
 * accessor, which keeps the text and the value of the column equal: two locations give 2 in both.
 */
const LocationCount = ({ row }: { row: Client }) =>
  useI18n().word('x-locations', { count: countLocations(row) })

/**
 * The name is drawn through nameOfClient, while the accessor stays the plain name field; what is
 * shown can therefore differ from the stored name. The columns are rebuilt when the translator or
 * that naming function changes.
 */
function useClientAttributes() {
  const { attr } = useI18n()
  const nameOfClient = useNameOfClient()
  return useColumns<DataViewAttribute<Client>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 90 } },
      { accessor: 'name', listRole: 'title', render: ({ row }) => nameOfClient(row) },
      {
        key: 'locations',
        accessor: countLocations,
        header: attr('locations'),
        listRole: 'meta',
        list: { icon: modelIcons.location.icon, header: false, render: LocationCount },
      },
    ],
    [attr, nameOfClient],
  )
}
