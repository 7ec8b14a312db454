import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { TableExportForm, type TableExportFormProps } from './TableExportForm'

/** Opens the export of the table around it. */
export function TableExportButton<Row extends object>(props: Omit<TableExportFormProps<Row>, 'onComplete'>) {
  const { t } = useI18n('components.table.export')
  const [isOpen, setIsOpen] = useState(false)
  const close = () => setIsOpen(false)
  return (
    <>
      <Button plain icon="file-export" label={t('button')} onClick={() => setIsOpen(true)} />
      {isOpen && (
        <Modal onClose={close}>
          <Window size="md" title={t('modal.title')} icon="file-export">
            <TableExportForm {...props} onComplete={close} />
          </Window>
        </Modal>
      )}
    </>
  )
}
