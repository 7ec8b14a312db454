import { ActionFooter } from '@/ui/actions/ActionFooter'
import { SmallText } from '@/ui/primitives/SmallText'
import { Paragraph } from '@/ui/primitives/Text'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

/** Leaves it to the user when to go on with the new version. */
export const NewVersionWindow = ({ onClose }: { onClose: () => void }) => (
  <Modal onClose={onClose}>
    <Window size="md" title="Nieuwe versie" icon="paper-plane">
      <WindowSection>
        <Paragraph>
          Er is een nieuwe versie van de applicatie beschikbaar. Ververs de pagina om de nieuwe versie in te
          laden.
        </Paragraph>
        <SmallText>
          Wil je eerst afmaken waar je mee bezig was? Dan kun je deze popup sluiten, maar het is mogelijk dat
          sommige dingen dan niet meer naar behoren werken.
        </SmallText>
      </WindowSection>
      <ActionFooter
        action={{
          key: 'reload',
          label: 'Ververs de pagina',
          icon: 'refresh',
          onAction: () => window.location.reload(),
        }}
        secondaryActions={[{ key: 'close', label: 'Sluiten', icon: 'close', onAction: () => onClose() }]}
      />
    </Window>
  </Modal>
)
