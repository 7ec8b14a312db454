/*
 * Turns documents into cards for `CardList`, sorted by title, with a download action for each file
 * and buttons to edit or delete where the caller handles those. Each document is first joined with
 * its type from the store. Who reads it, and whether they know the worker, then goes to both the
 * title and the description, so that the two follow the same reader.
 */
import { type ComponentProps, useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { toReadableName } from '@/core/text/readableName'
import { compact } from '@/core/util/lists'
import { getModelTypeFromClass } from '@/domain/documents/modelClass'
import { documentIcon, documentTitle } from '@/domain/documents/rules'
import { DocumentCategory } from '@/domain/enums/documents'
import type { Document } from '@/domain/records/documents'
import { useKnowsWorker } from '@/domain/relationships/useKnowsWorker'
import { useEnrichedModels } from '@/domain/store/enrichedModels'
import { CardList } from '@/shell/dataviews/list/CardList'
import { useOpenFile } from '@/ui/files/useOpenFile'
import { toIconName } from '@/ui/icons/toIconName'
import { describeDocument } from './documentMeta'

interface DocumentsListProps extends Omit<ComponentProps<typeof CardList>, 'items'> {
  documents: readonly Document[]
  /** Shows the tenant's own fields and the verification too. */
  detailed?: boolean
  /**
   * Without this callback the cards have no edit button; `onDelete` works the same way.
   */
  onEdit?: (document: Document) => unknown
  onDelete?: (document: Document) => unknown
}

/**
 * Names the key on the document and the resource that `type` is looked up in. Defined outside the
 * component, it stays the same object between renders.
 */
const relations = { type: ['document_type_id', 'documentTypes'] } as const

/** Documents as cards, by title, with their files to download. */
export function DocumentsList({ documents, detailed, onEdit, onDelete, ...list }: DocumentsListProps) {
  const i18n = useI18n('modules.documents.list')
  const { locale } = useLocale()
  const openFile = useOpenFile()
  const userType = useAuthContext()?.user?.type
  const knowsWorker = useKnowsWorker()
  const joined = useEnrichedModels(documents, relations, false)
  // A caller that passes a new `onEdit` or `onDelete` on each render has the cards built again
  // each time.
  const items = useMemo(() => {
    const { word } = i18n
    // `map` makes a new array, so the sort at the end doesn't reorder `joined`.
    return joined
      .map(({ type, ...rest }) => {
        const document: Document = { ...rest, type: type ?? undefined }
        const isOfWorker = getModelTypeFromClass(document.model_type) === 'Worker'
        // Only a document of a worker can have a stranger as its reader; for one of a client or
        // location this is false.
        const reader = { locale, userType, isStranger: isOfWorker && !knowsWorker(document.model_id) }
        // A single file is labelled with the word for downloading, while two or more show their
        // own names to tell them apart.
        return {
          id: document.id,
          title: documentTitle(document, i18n, reader),
          icon: toIconName(documentIcon(document)),
          color: DocumentCategory.enum[type?.category ?? 'Other'].color,
          meta: describeDocument(document, i18n, { ...reader, detailed }),
          actions: document.files.map((file) => ({
            key: `download-${file.id}`,
            icon: 'download' as const,
            label: document.files.length > 1 ? toReadableName(file.name) : word('download'),
            onAction: () => openFile(file, true),
          })),
          buttonActions: compact([
            onEdit && {
              key: 'edit',
              icon: 'pencil' as const,
              label: word('edit'),
              onAction: () => onEdit(document),
            },
            onDelete && {
              key: 'delete',
              icon: 'trash' as const,
              variant: 'danger' as const,
              label: word('delete'),
              onAction: () => onDelete(document),
            },
          ]),
        }
      })
      .sort((one, other) => one.title.localeCompare(other.title, 'nl'))
  }, [joined, userType, knowsWorker, detailed, onEdit, onDelete, openFile, i18n, locale])
  return <CardList {...list} items={items} />
}
