/*
 * Keeps whether the window is open and mounts its content only meanwhile, so state inside the
 * content starts afresh at each opening. The caller's `children` function gets `close`, the same
 * one that the modal uses, to end the window from within.
 */
import { type ReactNode, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'

interface ExportButtonProps {
  /** What the window holds. */
  children: (close: () => void) => ReactNode
}

/** Opens a window to export a table from. */
export function ExportButton({ children }: ExportButtonProps) {
  const { t } = useI18n('components.table.export')
  const [isOpen, setIsOpen] = useState(false)
  const close = () => setIsOpen(false)
  return (
    <>
      <Button plain icon="file-export" label={t('button')} onClick={() => setIsOpen(true)} />
      {isOpen && (
        <Modal onClose={close}>
          <Window size="md" title={t('modal.title')} icon="file-export">
            {children(close)}
          </Window>
        </Modal>
      )}
    </>
  )
}
