/*
 * Takes the documents of one record, keeps those of the wanted categories and shows them as a
 * detailed list in a dashboard card, with any children below.
 */
import type { ReactNode } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import type { DocumentCategory } from '@/domain/enums/documents'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { DocumentsList } from './DocumentsList'
import { type ModelDocumentSearch, useModelDocuments } from './useModelDocuments'

interface DocumentsSummaryProps extends Required<Pick<ModelDocumentSearch, 'model'>> {
  /** Only documents of these. */
  showCategories?: readonly DocumentCategory[]
  children?: ReactNode
}

/** The documents of a record, as a card of a dashboard. */
export function DocumentsSummary({ model, showCategories, children }: DocumentsSummaryProps) {
  const { t } = useI18n('components.documents.summary')
  const userType = useAuthContext()?.user?.type
  // A document without a type or category counts as `Other`, so it disappears unless
  // `showCategories` has that one. Leaving the prop out keeps everything, but an empty list keeps
  // nothing.
  const documents = useModelDocuments({ model }).filter(
    ({ type }) => !showCategories || showCategories.includes(type?.category ?? 'Other'),
  )
  return (
    <DashboardGridItem title={t('title')} icon="folder" unpadded>
      <DocumentsList detailed documents={documents} noContentMessage={t(`no-content.${userType}`)} />
      {children}
    </DashboardGridItem>
  )
}
