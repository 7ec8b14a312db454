/*
 * Shows the form that asks for availability in a window, and closes that window once the request
 * is sent. The fields of the form pass through untouched, but onSuccess is held back so that
 * closing can be added to it.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import {
  CreateAvailabilityRequestForm,
  type CreateAvailabilityRequestFormProps,
} from './CreateAvailabilityRequestForm'

interface AvailabilityRequestModalProps extends CreateAvailabilityRequestFormProps {
  onClose: () => void
}

export function AvailabilityRequestModal({ onClose, onSuccess, ...form }: AvailabilityRequestModalProps) {
  const t = useBundleTranslator('modules.availability-requests.create')

  function handleSuccess() {
    // The caller hears of the success first, while the modal is still there; closing comes second.
    onSuccess?.()
    onClose()
  }

  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t('title')} icon={modelIcons.availabilityRequest.icon}>
        <CreateAvailabilityRequestForm {...form} onSuccess={handleSuccess} />
      </Window>
    </Modal>
  )
}
