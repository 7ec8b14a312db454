import { Paragraph } from '@/ui/primitives/text/Text'
import { Modal } from '@/ui/windows/Modal'
import { ModalCloseContext } from '@/ui/windows/modalClose'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { maintenanceMessage } from './MaintenanceScreen'

/** Holds the app while the platform is being updated; what was being done stays underneath. */
export const MaintenanceWindow = () => (
  <Modal>
    {/* there is nothing to do meanwhile: the window can't be closed */}
    <ModalCloseContext value={null}>
      <Window size="md" title="Werk in uitvoering" icon="shovel">
        <WindowSection>
          <Paragraph>{maintenanceMessage}</Paragraph>
          <Paragraph>Zodra het kan, ga je vanzelf verder waar je was.</Paragraph>
        </WindowSection>
      </Window>
    </ModalCloseContext>
  </Modal>
)
