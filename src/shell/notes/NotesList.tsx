import styled from '@emotion/styled'
import { useEffect, useMemo } from 'react'
import { useWrite } from '@/core/actions/useWrite'
import { apiDelete } from '@/core/api/request'
import { useThisMinute } from '@/core/dates/useToday'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import type { Note } from '@/domain/records/messages'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { space } from '@/ui/theme/styles'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { useUpToDateApiQuery } from '../dataviews/useUpToDateApiQuery'
import { type AnnotatedRecord, toNoteSubject } from './annotatedRecord'
import { CreateNoteForm } from './CreateNoteForm'
import { NotesListItems } from './NotesListItems'

interface NotesListProps {
  /** What the notes are about. */
  model: AnnotatedRecord
  disableDelete?: boolean
  /** Told how many notes there are, once that is known. */
  onCount?: (count: number) => void
}

const newestFirst = (one: Note, other: Note) => (other.created_at ?? '').localeCompare(one.created_at ?? '')

/** The notes about a record, with a form to add one. */
export function NotesList({ model, disableDelete = false, onCount }: NotesListProps) {
  const { t } = useI18n('components.notes')
  const { records, error, isFetching, isFetched, refetch } = useUpToDateApiQuery<Note>(
    '/resources/notes',
    { filter: filterFromObject(toNoteSubject(model)), include: ['createdByUser'] },
    ['notes'],
    // nobody tells of what colleagues write
    { moment: useThisMinute() },
  )
  const notes = useMemo(() => records?.toSorted(newestFirst), [records])

  const count = notes?.length
  useEffect(() => {
    if (count !== undefined) onCount?.(count)
  }, [count, onCount])

  const handleDelete = useWrite(
    ({ id }: Note) =>
      apiDelete(`/resources/notes/${id}`, { isToldBySender: true }).catch((failure) => {
        // a colleague may have deleted it already
        void refetch()
        throw failure
      }),
    // the store holds no notes
    { sync: false, refetch, toastMessage: t('delete.deleted'), redirectTo: null },
  )

  // a note that is being typed stays when a list that didn't come is read again
  if (!isFetched) {
    return (
      <NotesPanelBox>
        <LoadingIndicator message={t('loading')} variant="muted" padding={3} />
      </NotesPanelBox>
    )
  }
  return (
    <NotesPanelBox>
      {isFetching && <ProgressBar positionAbsolute />}
      {notes?.length ? (
        <NotesListItems notes={notes} onDelete={disableDelete ? undefined : handleDelete} />
      ) : error ? (
        <ErrorMessage error={error} onRetry={refetch} />
      ) : (
        notes && <NoContent icon="sticky-note" message={t('no-notes-yet')} margin={[0, 3]} />
      )}
      <CreateNoteForm model={model} onCreated={refetch} />
    </NotesPanelBox>
  )
}

const NotesPanelBox = styled.div`
  position: relative;
  display: flex;
  flex-direction: column;
  gap: ${space(3)};
  min-height: 240px;
`
