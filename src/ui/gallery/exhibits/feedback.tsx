/*
 * Shows toasts, error messages and context menus. Messages fires its samples through the feedback
 * context and so needs the provider that `withFeedback` puts around it; Menus gets the same
 * provider for its actions, while Errors renders without one. Timers stand in the place where
 * requests would take time, so busy and loading states last long enough to be seen.
 */
import { type ReactNode, useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { Flex } from '@/ui/primitives/layout/Flex'
import type { Action } from '../../actions/action'
import { Button } from '../../buttons/Button'
import { ErrorMessage } from '../../errors/ErrorMessage'
import { FeedbackProvider } from '../../feedback/FeedbackProvider'
import { ContextMenuPanel } from '../../menus/ContextMenuPanel'
import type { MenuEntry } from '../../menus/menuEntries'
import { Popover } from '../../overlays/Popover'
import type { Exhibit } from '../exhibit'

/**
 * Gives back a component, not an element, as an exhibit asks for. Call it at module level: a call
 * during a render would make a new component type each time, and its content would lose its state.
 */
const withFeedback = (content: ReactNode) => () => <FeedbackProvider>{content}</FeedbackProvider>

const wait = (milliseconds: number) => new Promise<void>((resolve) => setTimeout(resolve, milliseconds))

/**
 * The message stands both at the top and under `requestFailure`, with the same text. The typed
 * error beside it carries the shift, with its times, that the failure is about.
 */
const failure = {
  requestFailure: { message: 'De medewerker heeft op dit moment al een dienst.' },
  error: {
    type: 'ShiftValidation:Overlap',
    shift: { id: 12, date: '2026-03-06', starts_at: '2026-03-06 08:00:00', ends_at: '2026-03-06 16:30:00' },
  },
  message: 'De medewerker heeft op dit moment al een dienst.',
}

/**
 * Without a provider there is no feedback, and nothing is shown. The busy button makes a new
 * three-second promise per click, so quick clicks leave several pending at once.
 */
function Messages() {
  const feedback = useFeedback()
  if (!feedback) return null
  const { toast, showError, addPromise } = feedback
  return (
    <Flex gap={2} wrap>
      <Button label="Gelukt" onClick={() => toast.success('De dienst is opgeslagen')} />
      <Button label="Informatie" onClick={() => toast.info('Er staan drie nieuwe diensten open')} />
      <Button
        label="Waarschuwing"
        onClick={() => toast.warn('Je hebt nog geen uren ingevuld voor de diensten van vorige week')}
      />
      <Button label="Fout" onClick={() => toast.error('Het opslaan is niet gelukt')} />
      <Button label="Bezig" onClick={() => addPromise(wait(3000))} />
      <Button label="Foutmelding met dienst" onClick={() => showError(failure)} />
    </Flex>
  )
}

/**
 * The errors sit under `error.meta.errors`, one for each failed row. Their details differ on
 * purpose of display: all have a row number, one adds tags and another a date.
 */
const importErrors = {
  error: {
    meta: {
      errors: [
        { message: 'De postcode klopt niet.', meta: { row_number: 12 } },
        { message: 'Deze persoon bestaat al.', meta: { row_number: 15 }, tags: ['Anna de Vries'] },
        { message: 'De geboortedatum ontbreekt.', meta: { row_number: 21, date: '2026-03-06' } },
      ],
    },
  },
}

const Errors = () => (
  <Flex vertical gap={3}>
    <ErrorMessage error="De planning kon **niet** worden geladen." onRetry={() => {}} />
    <ErrorMessage title="Dienst niet gevonden" error="Misschien is hij verwijderd." showBackButton />
    <ErrorMessage error={importErrors} title="Importeren mislukt" />
  </Flex>
)

const show: Action = { key: 'show', label: 'Bekijk dienst', icon: 'eye', uri: '/diensten/12' }

/**
 * Covers the kinds of entry in one list: a link with an extra line of meta, a slow action, the
 * bare '-' string, a disabled action and one that asks for confirmation first.
 */
const entries: MenuEntry[] = [
  { ...show, meta: [{ key: 'client', icon: 'building', label: 'Bakkerij Bos' }] },
  { key: 'copy', label: 'Kopiëren', icon: 'copy', rightIcon: 'chevron-right', onAction: () => wait(1500) },
  '-',
  { key: 'share', label: 'Delen met de pool', icon: 'users', isDisabled: true, onAction: () => {} },
  {
    key: 'delete',
    label: 'Verwijderen',
    icon: 'trash',
    variant: 'danger',
    confirmMessage: 'Weet je zeker dat je deze dienst wilt verwijderen?',
    onAction: () => wait(500),
  },
]

/**
 * Passed as a function, so the panel itself starts the loading. Each call waits a second and then
 * gives the same list that the other panels get at once.
 */
const loadEntries = () => wait(1000).then(() => entries)

/**
 * The first two panels always stand open. The third is inside a Popover whose open state is held
 * here, so choosing an item has to close it through `onSelectItem`.
 */
function Menus() {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Flex gap={4} alignItems="flex-start" wrap>
      <ContextMenuPanel items={entries} />
      <ContextMenuPanel items={loadEntries} wide />
      <Popover trigger={<Button label="Menu" />} isOpen={isOpen} onToggle={setIsOpen}>
        <ContextMenuPanel items={entries} onSelectItem={() => setIsOpen(false)} />
      </Popover>
    </Flex>
  )
}

export const exhibits: Exhibit[] = [
  { name: 'Toasts en fouten', Component: withFeedback(<Messages />) },
  { name: 'ErrorMessage', Component: Errors },
  { name: 'ContextMenuPanel', Component: withFeedback(<Menus />) },
]
