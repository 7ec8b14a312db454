/*
 * Opens dialogs along two routes and prints what they resolve to. The named questions go through
 * the dialog of the surrounding FeedbackProvider, the last button through one that the component
 * owns by `useDialog`. Both return a promise, so a click handler waits for the answer before it
 * stores it.
 */
import { useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import type { DialogProps } from '../../actions/action'
import { Button } from '../../buttons/Button'
import { useDialog } from '../../dialogs/useDialog'
import { FeedbackProvider } from '../../feedback/FeedbackProvider'
import type { Exhibit } from '../exhibit'

/**
 * Each key is the label of the button that opens the question. `buttons` takes names of standard
 * buttons and objects with their own label and value, also mixed in one list.
 */
const questions: Record<string, DialogProps> = {
  Bericht: { message: 'Je uren zijn ingediend.' },
  Vraag: {
    title: 'Dienst annuleren',
    message: 'Wil je de dienst van **vrijdag 6 maart** annuleren?',
    buttons: ['Yes', 'No'],
  },
  Verwijderen: {
    message: 'Weet je zeker dat je dit document wilt verwijderen?',
    buttons: ['Delete', 'CancelDelete'],
  },
  Fout: { message: 'De dienst is al geboekt.', isError: true },
  'Eigen knoppen': {
    title: 'Rooster delen',
    message: 'Met wie wil je het rooster delen?',
    buttons: [
      { key: 'all', label: 'Iedereen', icon: 'users', value: 'all' },
      { key: 'pool', label: 'Alleen de pool', value: 'pool' },
      'Cancel',
    ],
  },
}

/**
 * Has to render below FeedbackProvider: without it `feedback` is empty and the answer stays
 * undefined. `dialogPortal` must be part of the output, as it holds the dialog that `showDialog`
 * opens.
 */
function Questions() {
  const feedback = useFeedback()
  const { showDialog, dialogPortal } = useDialog()
  // Unknown because the answer depends on the question. `String` makes it printable, so before the
  // first answer the text reads undefined.
  const [answer, setAnswer] = useState<unknown>()
  return (
    <Flex gap={2} wrap>
      {Object.entries(questions).map(([name, props]) => (
        <Button key={name} label={name} onClick={async () => setAnswer(await feedback?.showDialog(props))} />
      ))}
      <Button label="Van het onderdeel zelf" onClick={async () => setAnswer(await showDialog())} />
      <Text>Antwoord: {String(answer)}</Text>
      {dialogPortal}
    </Flex>
  )
}

export const exhibits: Exhibit[] = [
  {
    name: 'Dialog',
    Component: () => (
      <FeedbackProvider>
        <Questions />
      </FeedbackProvider>
    ),
  },
]
