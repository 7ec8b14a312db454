import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { PageSidebarItem } from '../page/PageSidebarItem'
import type { AnnotatedRecord } from './annotatedRecord'
import { NotesList } from './NotesList'

interface NotesSidebarProps {
  /** What the notes are about. */
  model: AnnotatedRecord
  disableDelete?: boolean
}

/** The notes about a record, as a panel of its page. */
export function NotesSidebar({ model, disableDelete }: NotesSidebarProps) {
  const { t } = useI18n('components.notes')
  const [count, setCount] = useState<number>()
  return (
    <PageSidebarItem
      id="notes"
      icon="note"
      title={t('sidebar')}
      count={count}
      isLoading={count === undefined}
      alwaysRender
    >
      <NotesList model={model} disableDelete={disableDelete} onCount={setCount} />
    </PageSidebarItem>
  )
}
