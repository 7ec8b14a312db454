/*
 * Joins a button, a window and the export form. The table's props pass straight through to the
 * form, while its `onComplete` is filled with the window's close. The form is rendered only while
 * the window is open, so its work and its choices begin anew at each opening.
 */
import { type ReactNode, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { Modal } from '@/ui/windows/Modal'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'
import { TableExportForm, type TableExportFormProps } from './TableExportForm'

/** Opens the export of the table around it. */
export const TableExportButton = <Row extends object>(
  props: Omit<TableExportFormProps<Row>, 'onComplete'>,
) => <ExportButton renderForm={(onComplete) => <TableExportForm {...props} onComplete={onComplete} />} />

interface ExportButtonProps {
  /** What only the export needs is best worked out in it, when someone asks for one. */
  renderForm: (onComplete: () => void) => ReactNode
}

export function ExportButton({ renderForm }: ExportButtonProps) {
  const { t } = useI18n('components.table.export')
  const [isOpen, setIsOpen] = useState(false)
  // The form calls this after the file is saved; an export that throws doesn't get that far and
  // leaves the window open.
  const close = useOwnClose(isOpen, () => setIsOpen(false))
  return (
    <>
      <Button plain icon="file-export" label={t('button')} onClick={() => setIsOpen(true)} />
      {isOpen && (
        <Modal onClose={close}>
          <Window size="md" title={t('modal.title')} icon="file-export">
            {renderForm(close)}
          </Window>
        </Modal>
      )}
    </>
  )
}
