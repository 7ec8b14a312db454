/*
 * Shows the cancel form for a single shift in a modal window. The shift goes to the form as a list
 * of one, and what happens after success is settled here, not by a redirect.
 */
import { useI18n } from '@/core/i18n/useI18n'
import type { Shift } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Modal, type ModalProps } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { CancelShiftsForm } from './CancelShiftsForm'

interface CancelShiftModalProps extends ModalProps {
  shift: Shift
  onSuccess?: () => void
}

/** Calls off one shift, over the page. */
export function CancelShiftModal({ shift, onSuccess, ...modal }: CancelShiftModalProps) {
  const { t } = useI18n('components.shifts.cancel')

  // The caller's callback runs first and the modal closes after it. Either may be missing.
  function handleSuccess() {
    onSuccess?.()
    modal.onClose?.()
  }

  return (
    <Modal {...modal}>
      <Window size="xl" title={t('title')} icon={modelIcons.cancellation.icon}>
        <WindowSection scroll padding={0}>
          <CancelShiftsForm shifts={[shift]} redirectTo={null} onSuccess={handleSuccess} />
        </WindowSection>
      </Window>
    </Modal>
  )
}
