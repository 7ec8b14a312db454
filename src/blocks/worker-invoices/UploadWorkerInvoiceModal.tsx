import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { UploadWorkerInvoiceForm, type UploadWorkerInvoiceFormProps } from './UploadWorkerInvoiceForm'

interface UploadWorkerInvoiceModalProps extends UploadWorkerInvoiceFormProps {
  onClose: () => void
}

export function UploadWorkerInvoiceModal({ worker, onComplete, onClose }: UploadWorkerInvoiceModalProps) {
  const t = useBundleTranslator('modules.self-billing.upload')

  function handleComplete() {
    // what is behind the window may take long to be read again, and the form could be sent twice
    void onComplete()
    onClose()
  }

  return (
    <Modal onClose={onClose}>
      <Window size="xl" title={t('modal-title')} icon="file-upload">
        <WindowSection scroll padding={0}>
          <UploadWorkerInvoiceForm worker={worker} onComplete={handleComplete} />
        </WindowSection>
      </Window>
    </Modal>
  )
}
