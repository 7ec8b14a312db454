/*
 * Edits a single text of a surrounding form in a small form of its own, shown in a window. The
 * text is read from the outer field, copied into the inner form and written back only on submit,
 * so cancelling leaves the outer field as it was. The submit handler does no more than set that
 * field and close the window.
 */
import { useMemo } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import type { ApiDate } from '@/domain/records/values'
import { Button } from '@/ui/buttons/Button'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { ReadOnlyValue } from '@/ui/inputs/ReadOnlyValue'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { Modal, type ModalProps } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'

interface ShiftCommentsDialogProps extends Omit<ModalProps, 'children'> {
  /** Of the comments in the form. */
  name: string
  date: ApiDate
  onClose: () => void
}

/** Edits what is said about the shifts of a date. */
export function ShiftCommentsDialog({ name, date, onClose, ...modal }: ShiftCommentsDialogProps) {
  const { t, word, attr } = useI18n('modules.shifts.comments')
  const { formatDate } = useLocale()
  // Called outside the inner `Form`, so the name belongs to the enclosing form. The `comments`
  // field further down belongs to the inner one.
  const [comments, setComments] = useFieldValue<string | null | undefined>(name)
  // as it is now: a colleague may change it meanwhile
  const initialData = useMemo(() => ({ comments: comments ?? '' }), [comments])
  const form = useForm<{ comments: string }>({
    initialData,
    staysInApp: true,
    onSubmit({ comments: text }) {
      // Text of nothing but white space is stored as null, while other text keeps its outer
      // spaces: "  " becomes null, " late " stays " late ".
      setComments(text.trim() ? text : null)
      onClose()
    },
  })
  return (
    <Modal {...modal} onClose={onClose}>
      <Window size="md" title={t('title')} icon="comments">
        <Form form={form} hideDebugSection>
          <FormSection transparent>
            <FieldLayout label={attr('date')}>
              <ReadOnlyValue icon="calendar-day" label={formatDate(date)} />
            </FieldLayout>
            <FormField name="comments" info={t('info')} autoFocus>
              <TextArea />
            </FormField>
          </FormSection>
          <FormActions submit={{ icon: 'comment', label: t('ok') }}>
            <Button plain variant="muted" icon="close" label={word('cancel')} onClick={onClose} />
          </FormActions>
        </Form>
      </Window>
    </Modal>
  )
}
