import { Paragraph, Text } from '@/ui/primitives/Text'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { maintenanceMessage } from './MaintenanceScreen'

/** Holds the app while the platform is being updated; what was being done stays underneath. */
export const MaintenanceWindow = () => (
  <Modal>
    <Window size="md" title="Werk in uitvoering" icon="shovel">
      <WindowSection>
        <Paragraph>{maintenanceMessage}</Paragraph>
        <Text muted>Zodra het kan, ga je vanzelf verder waar je was.</Text>
      </WindowSection>
    </Window>
  </Modal>
)
