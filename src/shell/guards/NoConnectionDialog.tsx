import { ActionFooter } from '@/ui/actions/ActionFooter'
import { Paragraph } from '@/ui/primitives/text/Text'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { unreachableMessage } from './networkError'

/** Tells that the connection is lost; the app stays underneath. */
export const NoConnectionDialog = ({ onClose }: { onClose: () => void }) => (
  <Modal onClose={onClose}>
    <Window size="md" title="Geen verbinding" icon="wifi-slash" withApiUrlEasterEgg>
      <WindowSection>
        <Paragraph>{unreachableMessage}</Paragraph>
      </WindowSection>
      <ActionFooter action={{ key: 'close', label: 'Sluiten', icon: 'times', onAction: () => onClose() }} />
    </Window>
  </Modal>
)
