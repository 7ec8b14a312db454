/*
 * Shows the documents that a search finds in a sortable table, opens one of them in a full-size
 * window and can offer a button to add another. The found documents become rows with a title,
 * owner title, icon and expiry, which the toolbar filters then narrow down before the data view
 * gets them. Which document is open is kept as an id in the address, and that document is looked
 * up by owner and id alone, so neither the filters nor the rest of the search can close its
 * window.
 */
import { isBoolean, isNumber } from 'es-toolkit'
import { useCallback, useMemo, useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { useQueryParam } from '@/core/query/useQueryParam'
import { getRecordTitle } from '@/core/titles/recordTitle'
import { documentIcon, documentTitle, isDocumentExpired } from '@/domain/documents/rules'
import { DocumentCategory } from '@/domain/enums/documents'
import type { Document, DocumentType } from '@/domain/records/documents'
import type { RecordId } from '@/domain/records/values'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import type { SortBy } from '@/shell/dataviews/dataContext'
import { ToolbarLayout } from '@/shell/page/ToolbarLayout'
import { useKeptState } from '@/shell/routes/useKeptState'
import { Button } from '@/ui/buttons/Button'
import { toIconName } from '@/ui/icons/toIconName'
import { Modal } from '@/ui/windows/Modal'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { CreateDocumentForm } from './CreateDocumentForm'
import { DocumentDetails } from './DocumentDetails'
import { DocumentFilters } from './DocumentFilters'
import { type DocumentRow, useDocumentColumns } from './useDocumentColumns'
import { type ModelDocument, type ModelDocumentSearch, useModelDocuments } from './useModelDocuments'

/**
 * What is not named here is passed on as the search, so a new field of the search reaches the
 * lookup without a change to the table.
 */
export interface ModelDocumentsTableProps extends ModelDocumentSearch {
  /** Any type of the owner's kind, or only these; creating takes a `model` too. */
  allowCreate?: boolean | readonly DocumentType[]
  /** Until the user chooses another order. */
  defaultSortBy?: SortBy
  /** Shows whose document it is. */
  showModel?: boolean
}

/**
 * Stands outside the component so that the default is the same object on every render.
 */
const lastAddedFirst: SortBy = { attribute: 'created_at', direction: 'desc' }

/** The documents of a record, or of many: to look at, change, verify, add and delete. */
export function ModelDocumentsTable({
  allowCreate = false,
  defaultSortBy = lastAddedFirst,
  showModel = false,
  ...search
}: ModelDocumentsTableProps) {
  // These two are needed apart from the search as well: they limit the lookup of the opened
  // document, and the add button needs the model.
  const { model, modelType } = search
  const { t, word } = useI18n('components.documents.summary.no-content')
  // Picks the message for a table without any documents. Where there are rows but the filters hide
  // them all, the message is that nothing was found.
  const userType = useAuthContext()?.user?.type
  const documents = useModelDocuments(search)
  const rows = useDocumentRows(documents)
  // Holds the choice as it was made, which may no longer fit the rows. With 7 chosen and no row of
  // type 7, the filter works with null, which stands for all types; the kept 7 counts again once
  // such a row is back. Expired rows count here too, even while they are hidden.
  const [chosenTypeId, setTypeId] = useKeptState<RecordId | null>('document type', null, isNumber)
  // its last document may have been deleted
  const typeId = rows.some((row) => row.document_type_id === chosenTypeId) ? chosenTypeId : null
  const [showsExpired, setShowsExpired] = useKeptState('expired documents', false, isBoolean)
  // Cast to a number because it is compared with the ids by strict equality; as text, '12' would
  // never match 12.
  const [openedId, setOpenedId] = useQueryParam({ name: 'document', castAs: 'number' })
  // Stays the same function until another id is opened. While none is open the id is null, which
  // equals no document's id, so nothing is found and no window shows.
  const isOpened = useCallback(({ id }: Document) => id === openedId, [openedId])
  // it stays open when a colleague verifies it, and so takes it off the list
  const [opened] = useDocumentRows(useModelDocuments({ model, modelType, filter: isOpened }))
  // Serves the window's own close as well as saving and deleting, so all three end by taking the
  // id out of the address.
  const close = useOwnClose(openedId, () => setOpenedId(null))
  // Both filters must let a row through. With type 3 chosen, an expired row of type 3 appears only
  // while expired ones are shown, and a row of type 4 not at all.
  const records = useMemo(
    () =>
      rows.filter(
        (row) => (showsExpired || !row.isExpired) && (typeId === null || row.document_type_id === typeId),
      ),
    [rows, showsExpired, typeId],
  )
  return (
    <ToolbarLayout
      toolbar={
        <DocumentFilters
          rows={rows}
          typeId={typeId}
          onChangeType={setTypeId}
          showsExpired={showsExpired}
          onShowExpired={setShowsExpired}
        />
      }
      actions={
        model && allowCreate ? (
          <CreateDocumentButton model={model} allowedTypes={allowCreate === true ? undefined : allowCreate} />
        ) : undefined
      }
    >
      <DataProvider records={records} defaultSortBy={defaultSortBy}>
        <DataView<DocumentRow>
          attributes={useDocumentColumns({ showModel, modelType })}
          table={{ showPageInfo: true }}
          list={{
            itemIcon: ({ icon }) => icon,
            // Muted items occur only while expired documents are shown, since they are filtered
            // out of the records otherwise.
            itemColor: ({ isExpired }) => (isExpired ? 'muted' : 'primary'),
          }}
          onSelectItem={({ id }) => setOpenedId(id)}
          emptyMessage={rows.length ? word('nothing-found') : t(`${userType}`)}
        />
      </DataProvider>
      {opened && (
        <Modal isInAddress onClose={close}>
          <Window size="full" title={opened.title} icon={opened.icon}>
            <DocumentDetails document={opened} onSaved={close} onDeleted={close} />
          </Window>
        </Modal>
      )}
    </ToolbarLayout>
  )
}

/** The documents as they show, by title. */
function useDocumentRows(documents: readonly ModelDocument[]): DocumentRow[] {
  // The title depends on the locale and the kind of user, so both are among the dependencies of
  // the memo. Sorting happens in place, but on the new array that map returns, which leaves the
  // order of the given documents alone. A document without a type gets the colour of the category
  // Other.
  const i18n = useI18n()
  const { locale } = useLocale()
  const userType = useAuthContext()?.user?.type
  return useMemo(
    () =>
      documents
        .map(
          (document): DocumentRow => ({
            ...document,
            title: documentTitle(document, i18n, { locale, userType }),
            modelTitle: document.model && getRecordTitle(document.model, locale),
            icon: toIconName(documentIcon(document)),
            color: DocumentCategory.enum[document.type?.category ?? 'Other'].color,
            isExpired: isDocumentExpired(document),
          }),
        )
        .sort((one, other) => one.title.localeCompare(other.title, locale)),
    [documents, i18n, locale, userType],
  )
}

interface CreateDocumentButtonProps {
  /**
   * Never empty: the table leaves the button out when its search has no single model.
   */
  model: NonNullable<ModelDocumentSearch['model']>
  /**
   * Undefined sets no limit; the table turns an allowCreate of true into it and passes a list on
   * as it is.
   */
  allowedTypes: readonly DocumentType[] | undefined
}

function CreateDocumentButton({ model, allowedTypes }: CreateDocumentButtonProps) {
  const t = useBundleTranslator('modules.documents.worker')
  // The form is mounted only while this is true, so it starts afresh each time the window opens.
  const [isOpen, setIsOpen] = useState(false)
  const close = useOwnClose(isOpen, () => setIsOpen(false))
  // Shared by the button and the window it opens, so that their icons stay alike.
  const look = { icon: 'folder-upload' } as const
  return (
    <>
      <Button {...look} variant="primary" label={t('create-document')} onClick={() => setIsOpen(true)} />
      {isOpen && (
        <Modal onClose={close}>
          <Window {...look} size="md" title={t('create-document')}>
            <WindowSection padding={0}>
              <CreateDocumentForm model={model} allowedTypes={allowedTypes} onCreated={close} />
            </WindowSection>
          </Window>
        </Modal>
      )}
    </>
  )
}
