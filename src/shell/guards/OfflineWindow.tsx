import { Paragraph } from '@/ui/primitives/text/Text'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

/** Tells that the device has no network; the app stays underneath. */
export const OfflineWindow = ({ onClose }: { onClose: () => void }) => (
  <Modal onClose={onClose}>
    <Window size="md" title="Je bent offline" icon="wifi-slash">
      <WindowSection>
        <Paragraph>
          Je hebt op dit moment geen werkende internetverbinding. Daardoor kun je de app niet gebruiken.
        </Paragraph>
      </WindowSection>
    </Window>
  </Modal>
)
