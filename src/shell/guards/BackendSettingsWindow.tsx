/*
 * Offers the back-ends that listBackends derives from the page's location as a group of radio
 * buttons. The choice lives in the state of this window until OK hands it to setDebugApiUrl;
 * closing the window drops it. The texts are Dutch literals and don't go through the translations.
 */
import styled from '@emotion/styled'
import { useId, useState } from 'react'
import { appConfig } from '@/core/api/config'
import { ActionFooter } from '@/ui/actions/ActionFooter'
import { Code } from '@/ui/primitives/text/Code'
import { Paragraph } from '@/ui/primitives/text/Text'
import { borderLine, radius, space, themeColor } from '@/ui/theme/styles'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { listBackends, setDebugApiUrl } from './backends'

/** Points this copy of the app at another back-end. */
export default function BackendSettingsWindow({ onClose }: { onClose: () => void }) {
  // Starts at the URL in use, so the card of the current back-end is checked at first. The
  // comparison is exact: when no listed URL equals it, no card is checked, and OK passes on the
  // URL that was already in use.
  const [chosenUrl, setChosenUrl] = useState(appConfig.apiUrl)
  // One name for all the inputs makes them a single group, in which the browser allows one choice
  // and moves with the arrow keys. The id also ties the label to the group, and keeps both apart
  // from other elements on the page.
  const name = useId()
  return (
    <Modal onClose={onClose}>
      <Window size="sm" title="Back-end instellingen" icon="robot">
        <WindowSection>
          <Paragraph>De app is op dit moment verbonden met de volgende back-end:</Paragraph>
          <Code inline fontSize={1}>
            {appConfig.apiUrl}
          </Code>
        </WindowSection>
        <WindowSection>
          <Paragraph id={`${name}label`}>Selecteer de back-end waar je me wilt verbinden:</Paragraph>
          <Choice role="radiogroup" aria-labelledby={`${name}label`}>
            {listBackends(window.location).map(({ title, url }) => (
              <Card key={title}>
                <input
                  type="radio"
                  name={name}
                  checked={url === chosenUrl}
                  onChange={() => setChosenUrl(url)}
                />
                <span>
                  <strong>{title}</strong>
                  <Code inline fontSize={0} color="muted">
                    {url}
                  </Code>
                </span>
              </Card>
            ))}
          </Choice>
        </WindowSection>
        <ActionFooter action={{ key: 'ok', label: 'OK', onAction: () => setDebugApiUrl(chosenUrl) }} />
      </Window>
    </Modal>
  )
}

const Choice = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
`

/**
 * A label around its input, so a press anywhere on the card chooses it. The border follows the
 * input through :has(:checked) and needs no prop. The zero min-width lets the text shrink below
 * its natural width, and a long URL then breaks instead of pushing out of the card.
 */
const Card = styled.label`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(2)};
  border: ${borderLine};
  border-radius: ${radius()};
  cursor: pointer;

  &:has(:checked) {
    border-color: ${themeColor('primary')};
  }

  input {
    accent-color: ${themeColor('primary')};
  }

  span {
    display: flex;
    flex-direction: column;
    min-width: 0;
    overflow-wrap: anywhere;
  }
`
