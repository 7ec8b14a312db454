/*
 * Shows the notes it is given in steps, in the order they come in, each with its author, date and,
 * if allowed, a delete action. It keeps only the number of steps; the notes and the deleting
 * belong to the parent, which passes a new list after a change.
 */
import { useState } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { escapeMarks } from '@/core/i18n/plainValues'
import { useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import type { Note } from '@/domain/records/messages'
import type { Action } from '@/ui/actions/action'
import { Button } from '@/ui/buttons/Button'
import { List } from '@/ui/lists/List'
import { TextLines } from '@/ui/primitives/text/TextLines'

/** How many notes each step shows. */
const notesPageSize = 10

interface NotesListItemsProps {
  notes: readonly Note[]
  /** Without it notes stay. */
  onDelete?: (note: Note) => Promise<void>
}

/** A page of notes, and more when asked. */
export function NotesListItems({ notes, onDelete }: NotesListItemsProps) {
  const { t, word } = useI18n('components.notes')
  const { formatDateTime } = useLocale()
  // Stays as it is when new notes come in, so a list that was unfolded does not fold up after a
  // delete.
  const [pageCount, setPageCount] = useState(1)
  // With 23 notes the steps show 10, 20 and then all; at the third the limit is 30 and the button
  // goes.
  const shownCount = pageCount * notesPageSize
  // One set of actions serves all rows; each row passes its own note as the context.
  const actions: Action<Note>[] | undefined = onDelete && [
    {
      key: 'delete',
      icon: 'trash',
      title: word('delete'),
      variant: 'danger',
      // a new one may have moved the others under the finger
      confirmMessage: ({ message }) => [t('delete.are-you-sure'), escapeMarks(message)].join('\n\n'),
      confirmDialogOptions: { buttons: ['Delete', 'CancelDelete'] },
      onAction: onDelete,
    },
  ]
  return (
    <>
      <List
        items={notes.slice(0, shownCount).map((note) => ({
          key: note.id,
          body: <TextLines>{note.message}</TextLines>,
          avatar: note.created_by_user,
          tags: [
            note.created_by_user && { key: 'author', label: formatPersonName(note.created_by_user) },
            { key: 'date', icon: 'calendar', label: formatDateTime(note.created_at) },
          ],
          actions,
          actionContext: note,
        }))}
      />
      {notes.length > shownCount && (
        <Button
          plain
          icon="ellipsis-h"
          label={word('show-more')}
          onClick={() => setPageCount(pageCount + 1)}
        />
      )}
    </>
  )
}
