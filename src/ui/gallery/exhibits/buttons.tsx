/*
 * Shows buttons, links and menus side by side in the looks that their props give. Buttons, Links
 * and IconButtons hold no state and only pass props. Actions works differently: its controls take
 * an `Action`, whose `onAction` returns a promise, so a slow, a confirmed and a failing run can be
 * tried. The same action objects go to the text buttons, the icon buttons and the menu.
 */
import { Flex } from '@/ui/primitives/layout/Flex'
import { Paragraph } from '@/ui/primitives/text/Text'
import { ActionButton } from '../../actions/ActionButton'
import { ActionIconButton } from '../../actions/ActionIconButton'
import type { Action } from '../../actions/action'
import { Button } from '../../buttons/Button'
import { IconButton } from '../../buttons/IconButton'
import { LinkBar } from '../../buttons/LinkBar'
import { LinkButton } from '../../buttons/LinkButton'
import { PlainIconButton } from '../../buttons/PlainIconButton'
import { TabButton } from '../../buttons/TabButton'
import { FeedbackProvider } from '../../feedback/FeedbackProvider'
import { MoreActionsButton } from '../../menus/MoreActionsButton'
import { Badge } from '../../primitives/Badge'
import type { Exhibit } from '../exhibit'

/**
 * Three sizes times seven looks make 21 buttons; the last row adds five variants and two single
 * cases without a size. `as const` keeps the sizes and variants as literal types, where a plain
 * array would widen them to string.
 */
const Buttons = () => (
  <Flex vertical gap={3}>
    {(['small', 'medium', 'large'] as const).map((size) => (
      <Flex key={size} gap={2} wrap>
        <Button size={size} label="Opslaan" icon="save" />
        <Button size={size} label="Boeken" count={3} variant="secondary" rightIcon="chevron-right" />
        <Button size={size} label="Verwijderen" variant="danger" />
        <Button size={size} label="Plat" plain badge={2} />
        <Button size={size} label="Doorzichtig" transparent />
        <Button size={size} label="Bezig" isLoading />
        <Button size={size} label="Uit" disabled />
      </Flex>
    ))}
    <Flex gap={2} wrap>
      {(['tertiary', 'success', 'warning', 'info', 'muted'] as const).map((variant) => (
        <Button key={variant} label={variant} variant={variant} />
      ))}
      <Button label="Zoeken" keyboardShortcut="meta.k" onClick={() => {}} plain />
      <Button label="Recht" square />
    </Flex>
  </Flex>
)

/**
 * The sentence with the inline link has to stay on one line of code: JSX drops the white space
 * around a line break, and the words would then stick to the link.
 */
const Links = () => (
  <Flex vertical gap={2} alignItems="flex-start">
    <LinkButton label="Alle diensten" icon="list" />
    <LinkButton label="Groot" size="large" rightIcon="chevron-right" color="secondary" />
    <LinkButton label="Bezig" isLoading muted />
    <LinkButton label="Uit" disabled />
    <Paragraph>
      Ben je het <LinkButton inline label="wachtwoord" /> vergeten?
    </Paragraph>
    <LinkBar links={[{ label: 'Voorwaarden' }, { label: 'Privacy' }, { label: 'Contact' }]} />
  </Flex>
)

/**
 * A number gets onto an icon button in two ways here: through `count`, or as a Badge child that
 * sets its own size and colour.
 */
const IconButtons = () => (
  <Flex vertical gap={2} alignItems="flex-start">
    {(['mini', 'small', 'medium', 'large'] as const).map((size) => (
      <Flex key={size} gap={1}>
        <IconButton size={size} icon="pencil" title="Bewerken" />
        <IconButton size={size} icon="filter" title="Filteren" isActive count={2} />
        <IconButton size={size} icon="trash" title="Verwijderen" variant="danger" muted />
        <IconButton size={size} icon="sync" title="Verversen" isLoading />
        <IconButton size={size} icon="lock" title="Alleen voor beheerders" disabled />
        <IconButton size={size} icon="bell" title="Berichten">
          <Badge value={4} size="small" color="danger" />
        </IconButton>
      </Flex>
    ))}
    <Flex>
      <TabButton icon="list" label="Lijst" isActive />
      <TabButton icon="calendar" label="Kalender" />
    </Flex>
    <PlainIconButton icon="times" title="Sluiten" />
  </Flex>
)

const save: Action = {
  key: 'save',
  label: 'Opslaan',
  icon: 'save',
  // Each run makes a new promise that resolves after 1.5 seconds, which leaves time to see the
  // busy state.
  onAction: () => new Promise<void>((resolve) => setTimeout(resolve, 1500)),
}
/**
 * The spread comes first so that the fields after it win. Only `onAction` is still the one from
 * `save`, so a run of this action takes 1.5 seconds too.
 */
const remove: Action = {
  ...save,
  key: 'delete',
  label: 'Verwijderen',
  icon: 'trash',
  variant: 'danger',
  confirmMessage: 'Weet je zeker dat je deze dienst wilt verwijderen?',
}
const fail: Action = {
  key: 'fail',
  label: 'Mislukken',
  icon: 'bug',
  // The rejected promise is made when the action runs. Made at module load, it would have no
  // handler yet and count as an unhandled rejection.
  onAction: () => Promise.reject(new Error('Dat ging niet.')),
}

/** One description runs in each of them; a busy one keeps the focus. */
const Actions = () => (
  <FeedbackProvider>
    <Flex gap={2} wrap>
      {[save, remove, fail].map((action) => (
        <ActionButton key={action.key} action={action} />
      ))}
      {[save, remove].map((action) => (
        <ActionIconButton key={action.key} action={action} />
      ))}
      <MoreActionsButton actions={[save, remove, fail]} />
    </Flex>
  </FeedbackProvider>
)

/**
 * These hold component types, not elements, so nothing renders until the page picks one. Renaming
 * an entry also changes its address.
 */
export const exhibits: Exhibit[] = [
  { name: 'Knoppen', Component: Buttons },
  { name: 'Links', Component: Links },
  { name: 'Icoonknoppen', Component: IconButtons },
  { name: 'Acties', Component: Actions },
]
