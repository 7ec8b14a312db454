/*
 * Asks for one comment in a modal and writes it into fields of the form that surrounds the dialog.
 * The text lives in a form of its own, so the surrounding form keeps its values until this one is
 * submitted. On submit every field in `names` gets the same text, after which either `onSubmit` or
 * `onClose` is called.
 */
import { useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { Modal, type ModalProps } from '@/ui/windows/Modal'
import { ModalMessage } from '@/ui/windows/ModalMessage'
import { Window } from '@/ui/windows/Window'

export interface DeclarationCommentsDialogProps extends Omit<ModalProps, 'children'> {
  /** The fields of the form around it that get the comment. */
  names: readonly string[]
  /** Markdown. */
  message?: string
  required?: boolean
  /** After the comment was written; without it the dialog closes. */
  onSubmit?: () => void
  onClose: () => void
}

/** Asks a comment, for one shift or several at once. */
export function DeclarationCommentsDialog(props: DeclarationCommentsDialogProps) {
  const { names, message, required = false, onSubmit, onClose, ...modal } = props
  const { t, word } = useI18n('components.declarations.comments')
  const { getFieldAtom, register, setValue } = useEnclosingForm('DeclarationCommentsDialog')
  // Only the first field supplies the starting text. With names for three shifts, the other two
  // are overwritten on submit, whatever they held.
  const [first = ''] = names
  // as it is now: a colleague may change it meanwhile
  const { value } = useAtomValue(getFieldAtom(first))
  // Memoised on the value, so that typing in the dialog doesn't hand the form a new initial object
  // on each render. A value that isn't a string, such as null, starts as an empty text.
  const initialData = useMemo(() => ({ comments: typeof value === 'string' ? value : '' }), [value])
  const form = useForm<{ comments: string }>({
    initialData,
    staysInApp: true,
    onSubmit({ comments }) {
      // Repeats the condition that disables the button, for a submit that doesn't go through it. A
      // comment of only spaces counts as none.
      if (required && !comments?.trim()) return
      register(names)
      // `onSubmit` takes the place of `onClose` below, so a caller that passes it has to close the
      // dialog itself.
      for (const name of names) setValue(name, comments)
      ;(onSubmit ?? onClose)()
    },
  })
  const comments = useFormData<string | null>('comments', form)
  return (
    <Modal {...modal} onClose={onClose}>
      <Window size="md" title={t('title', { count: names.length })} icon="comments">
        <Form form={form} hideDebugSection>
          <FormSection transparent>
            {message && <ModalMessage source={message} />}
            <FormField name="comments" info={t('info')} autoFocus>
              <TextArea />
            </FormField>
          </FormSection>
          <FormActions submit={{ icon: 'comment', label: t('ok'), disabled: required && !comments?.trim() }}>
            <Button plain variant="muted" icon="close" label={word('cancel')} onClick={onClose} />
          </FormActions>
        </Form>
      </Window>
    </Modal>
  )
}
