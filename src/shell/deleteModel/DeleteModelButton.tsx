/*
 * A click sets a local flag that mounts the delete dialog, and closing the dialog clears it, so
 * every opening starts with a fresh form.
 */
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Button, type ButtonProps } from '@/ui/buttons/Button'
import type { DeleteModelFormProps } from './DeleteModelForm'
import { DeleteModelModal } from './DeleteModelModal'

/**
 * `onClick` is left out because the button needs its own to open the dialog; icon, variant and
 * label are mere defaults that a caller's props replace.
 */
interface DeleteModelButtonProps
  extends Omit<ButtonProps, 'onClick'>,
    Pick<DeleteModelFormProps, 'model' | 'onDeleted'> {}

/** Deletes a record, after a question. */
export function DeleteModelButton({ model, onDeleted, ...button }: DeleteModelButtonProps) {
  const word = useBundleTranslator('words')
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <Button
        icon="trash"
        variant="danger"
        label={word('delete')}
        {...button}
        onClick={() => setIsOpen(true)}
      />
      {isOpen && (
        <DeleteModelModal model={model} onDeleted={onDeleted} modal={{ onClose: () => setIsOpen(false) }} />
      )}
    </>
  )
}
