/*
 * Lets someone write a note about a record and saves it. The form holds a single message, and the
 * row with the submit button exists only while that message is not empty. Emptying the form after
 * a save therefore removes the row, and a ref on the row then hands the focus back to the text
 * area.
 */
import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { z } from 'zod/v3'
import { useSaveResource } from '@/core/actions/useSaveResource'
import { useI18n } from '@/core/i18n/useI18n'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { useFormData } from '@/ui/forms/useFormData'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { space } from '@/ui/theme/styles'
import { type AnnotatedRecord, toNoteSubject } from './annotatedRecord'

/**
 * Trimmed before its length is checked, so a message of nothing but spaces is refused.
 */
const noteSchema = z.object({ message: z.string().trim().min(1) })

type NewNote = z.infer<typeof noteSchema>

interface CreateNoteFormProps {
  /** What the note is about. */
  model: AnnotatedRecord
  onCreated: () => unknown
}

export function CreateNoteForm({ model, onCreated }: CreateNoteFormProps) {
  const { t } = useI18n('components.notes.create')
  const save = useSaveResource<NewNote>({
    resource: 'notes',
    prepareData: (data) => ({ category: 'Simple', ...toNoteSubject(model), ...data }),
    // the store holds no notes
    sync: false,
    refetch: onCreated,
    toastMessage: t('created'),
    redirectTo: null,
  })
  const form = useForm<NewNote>({
    initialData: { message: '' },
    validation: noteSchema,
    autoResetAfterSubmit: true,
    onSubmit: save,
  })
  return (
    <NoteFormBox>
      <Form form={form}>
        <TextArea
          name="message"
          icon="plus-circle"
          iconColor="muted"
          aria-label={t('message.placeholder')}
          placeholder={t('message.placeholder')}
        />
        <SubmitRow />
      </Form>
    </NoteFormBox>
  )
}

/** A ref for what goes away once a note is added: who did that by key is back where the next one is written. */
function goOnWriting(row: HTMLElement | null) {
  // Looked up while the row is still in the form, since a detached row has no form around it.
  // React runs the returned function when the row goes; the microtask puts off the focus until
  // that update is done.
  const text = row?.closest('form')?.querySelector('textarea')
  return () => {
    if (row?.querySelector(':focus-visible')) queueMicrotask(() => text?.focus())
  }
}

/** Shows up once there is something to add. */
function SubmitRow() {
  const { t } = useI18n('components.notes.create')
  const message = useFormData<string | undefined>('message')
  if (!message) return null
  return (
    <Appearing ref={goOnWriting}>
      <FormActions padding={0} submit={{ label: t('submit'), icon: 'plus-circle' }} />
    </Appearing>
  )
}

const NoteFormBox = styled.div`
  padding: ${space(0, 3, 3)};
`

/**
 * There is no end state, so the row moves to its own normal style.
 */
const appear = keyframes`
  from {
    opacity: 0;
    transform: translateY(-10px);
  }
`

const Appearing = styled.div`
  animation: ${appear} 200ms ease-out;
`
