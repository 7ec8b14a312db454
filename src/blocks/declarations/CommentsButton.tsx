/*
 * Shows a button for the comment in one form field, and the dialog for it while that is open. The
 * button reads the field for its look and tooltip; the dialog gets just the field's name.
 */
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { DeclarationCommentsDialog } from './dialogs/DeclarationCommentsDialog'

/** Opens the comment that the field of this name holds. */
export function CommentsButton({ name }: { name: string }) {
  const t = useBundleTranslator('components.declarations.declare-shifts')
  const [comments] = useFieldValue<string | null | undefined>(name)
  const [isOpen, setIsOpen] = useState(false)
  // Spaces alone count as no comment, as do null and undefined: the button is then muted and
  // offers to add one.
  const hasComments = Boolean(comments?.trim())
  return (
    <>
      <Button
        size="small"
        transparent
        variant={hasComments ? 'primary' : 'muted'}
        icon="comments"
        label={t(hasComments ? 'edit-comment' : 'add-comment')}
        title={comments ?? undefined}
        onClick={() => setIsOpen(true)}
      />
      {isOpen && <DeclarationCommentsDialog names={[name]} onClose={() => setIsOpen(false)} />}
    </>
  )
}
