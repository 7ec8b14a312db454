/*
 * Wraps the form for several shifts in a modal window and gives it a list of one. Saving leaves
 * the page where it is, as there is no redirect.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { Modal, type ModalProps } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { EditShiftsForm } from './EditShiftsForm'

interface EditShiftDialogProps extends ModalProps {
  shift: Shift
  onSuccess?: () => void
}

/** Changes one shift, over the page. */
export function EditShiftDialog({ shift, onSuccess, ...modal }: EditShiftDialogProps) {
  const { t } = useI18n('components.shifts.edit')

  // Tells the caller first and closes after that; either callback may be absent.
  function handleSuccess() {
    onSuccess?.()
    modal.onClose?.()
  }

  return (
    <Modal {...modal}>
      <Window size="xl" title={t('title')} icon="calendar-pen">
        <WindowSection scroll padding={0}>
          <EditShiftsForm shifts={[shift]} redirectTo={null} onSuccess={handleSuccess} />
        </WindowSection>
      </Window>
    </Modal>
  )
}
