/*
 * Shows windows on the page, windows inside modals, and the progress bar. The window exhibit works
 * as a pair: buttons in the small window change the size and the error of the large one. The modal
 * exhibit opens one of three modals from a single state. The actions are shared constants whose
 * handler just waits, so pressing one gives a promise that stays pending for a while.
 */
import { useState } from 'react'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Paragraph } from '@/ui/primitives/text/Text'
import { ActionFooter } from '../../actions/ActionFooter'
import type { Action } from '../../actions/action'
import { Button } from '../../buttons/Button'
import { Modal } from '../../windows/Modal'
import { ProgressBar } from '../../windows/ProgressBar'
import { Window } from '../../windows/Window'
import { WindowBanner } from '../../windows/WindowBanner'
import { WindowSection } from '../../windows/WindowSection'
import type { Exhibit } from '../exhibit'

/**
 * Resolves after 1.5 seconds and never rejects, so the actions below go through waiting and
 * success but not through failure.
 */
const wait = () => new Promise<void>((resolve) => setTimeout(resolve, 1500))

const save: Action = { key: 'save', label: 'Opslaan', icon: 'check', onAction: wait }
const cancel: Action = { key: 'cancel', label: 'Annuleren', onAction: wait }
/**
 * Has a title where the two above have a label: it goes into the actions of a window, the others
 * into the footer.
 */
const edit: Action = { key: 'edit', title: 'Bewerken', icon: 'pencil', onAction: wait }

function Windows() {
  const [isWide, setIsWide] = useState(false)
  // Undefined means no error. The button sets the message when there is none and clears it
  // otherwise, so a second click undoes the first.
  const [error, setError] = useState<string>()
  return (
    <Flex wrap gap={4} alignItems="flex-start">
      <Window
        title="Dienst bewerken"
        icon="calendar-alt"
        size={isWide ? 'lg' : 'md'}
        actions={[edit]}
        info="Wijzigingen zijn meteen zichtbaar voor de medewerker."
        isLoading
        error={error}
      >
        <WindowSection>
          <Paragraph>Vrijdag 6 maart, 08:00 - 16:30 bij Bakkerij Bos.</Paragraph>
          <Paragraph>Anna de Vries krijgt een bericht zodra je de dienst opslaat.</Paragraph>
        </WindowSection>
        <WindowSection title="Opmerkingen" collapsible>
          <Paragraph>Neem veiligheidsschoenen mee.</Paragraph>
        </WindowSection>
        <WindowSection title="Geschiedenis" collapsible startCollapsed>
          <Paragraph>Aangemaakt door Sanne.</Paragraph>
        </WindowSection>
        <ActionFooter action={save} secondaryActions={[cancel]} />
      </Window>
      <Window size="sm">
        <WindowSection>
          <Flex vertical gap={2}>
            <Button label="Andere breedte" onClick={() => setIsWide(!isWide)} />
            <Button
              label="Foutmelding"
              onClick={() =>
                setError(error ? undefined : 'De dienst is intussen door iemand anders gewijzigd.')
              }
            />
          </Flex>
        </WindowSection>
        <WindowBanner
          icon="info-circle"
          title="Let op"
          message="Deze week werken we met een nieuw rooster."
        />
      </Window>
    </Flex>
  )
}

function Modals() {
  // One state for three modals, so at most one is open. A modal is mounted just while its name is
  // in here; closing it drops what was typed into the form.
  const [open, setOpen] = useState<'form' | 'long' | 'bare'>()
  // Each modal gets this, but they differ in what may call it: the form doesn't enable closing by
  // a click beside it, the other two do, and the untitled one also asks for a close button.
  const close = () => setOpen(undefined)
  return (
    <Flex gap={2} wrap>
      <Button label="Venster" onClick={() => setOpen('form')} />
      <Button label="Lang venster" onClick={() => setOpen('long')} />
      <Button label="Zonder titel" onClick={() => setOpen('bare')} />
      {open === 'form' && (
        <Modal onClose={close}>
          <Window title="Dienst bewerken" icon="calendar-alt" size="md" actions={[edit]}>
            <WindowSection>
              <input aria-label="Naam" placeholder="Naam" />
            </WindowSection>
            <ActionFooter action={save} secondaryActions={[cancel]} />
          </Window>
        </Modal>
      )}
      {open === 'long' && (
        <Modal onClose={close} enableClickOnBlockerToClose>
          <Window title="Voorwaarden" size="lg">
            <WindowSection scroll>
              {Array.from({ length: 40 }, (_, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the lines never change
                <Paragraph key={index}>
                  {index + 1}. Op deze afspraak zijn onze voorwaarden van toepassing.
                </Paragraph>
              ))}
            </WindowSection>
            <ActionFooter action={{ ...save, label: 'Akkoord' }} />
          </Window>
        </Modal>
      )}
      {open === 'bare' && (
        <Modal onClose={close} showCloseButton enableClickOnBlockerToClose>
          <Window size="xs">
            <WindowSection>Klik ernaast om te sluiten.</WindowSection>
          </Window>
        </Modal>
      )}
    </Flex>
  )
}

/**
 * The first two leave `indefinite` at its default; the third turns it off and gives a measure
 * instead, 5 of 10, so half.
 */
const ProgressBars = () => (
  <Flex vertical gap={4}>
    <ProgressBar />
    <ProgressBar color="secondary" expectedDuration={5} />
    <ProgressBar color="success" indefinite={false} max={10} value={5} />
  </Flex>
)

export const exhibits: Exhibit[] = [
  { name: 'Window', Component: Windows },
  { name: 'Modal', Component: Modals },
  { name: 'ProgressBar', Component: ProgressBars },
]
