/*
 * Wraps the delete form in a modal window, and puts the closing of that modal in front of whatever
 * the caller wants done after a delete.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Modal, type ModalProps } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { DeleteModelForm, type DeleteModelFormProps } from './DeleteModelForm'

interface DeleteModelModalProps extends Omit<DeleteModelFormProps, 'onNo'> {
  modal?: ModalProps
}

/** Asks over the page whether a record is to be deleted; it closes once that is done. */
export function DeleteModelModal({ modal, onDeleted, ...form }: DeleteModelModalProps) {
  const word = useBundleTranslator('words')

  // Closes first, then passes on what the caller returns: the form goes to a returned path, so
  // without the `return` that redirect would be lost.
  function handleDeleted() {
    modal?.onClose?.()
    return onDeleted?.()
  }

  return (
    <Modal {...modal}>
      <Window size="md" title={word('delete')} titleColor="danger" icon="trash">
        <WindowSection padding={0}>
          <DeleteModelForm {...form} onNo={modal?.onClose} onDeleted={handleDeleted} />
        </WindowSection>
      </Window>
    </Modal>
  )
}
