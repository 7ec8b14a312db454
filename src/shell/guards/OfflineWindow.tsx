/*
 * Draws a modal notice with no footer of its own, so closing goes through the modal. The caller
 * remembers that it has been told, and shows it again after a new loss of the network.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { Paragraph } from '@/ui/primitives/text/Text'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

/** Tells that the device has no network; the app stays underneath. */
export function OfflineWindow({ onClose }: { onClose: () => void }) {
  const { t } = useI18n('errors.offline')
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t('title')} icon="wifi-slash">
        <WindowSection>
          <Paragraph>{t('message')}</Paragraph>
        </WindowSection>
      </Window>
    </Modal>
  )
}
