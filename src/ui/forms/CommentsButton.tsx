import { type ReactNode, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Button } from '../buttons/Button'
import { useFieldValue } from './useFieldValue'

interface CommentsButtonProps {
  /** The field that holds the comment. */
  name: string
  /** Where the texts "add-comment" and "edit-comment" stand. */
  texts: string
  renderDialog: (close: () => void) => ReactNode
}

/** Opens the comment of a row, and tells whether there is one. */
export function CommentsButton({ name, texts, renderDialog }: CommentsButtonProps) {
  const t = useBundleTranslator(texts)
  const [comments] = useFieldValue<string | null | undefined>(name)
  const [isOpen, setIsOpen] = useState(false)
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
      {isOpen && renderDialog(() => setIsOpen(false))}
    </>
  )
}
