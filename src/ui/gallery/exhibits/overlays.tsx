/*
 * Shows tooltips in their possible positions and popovers that are nested or controlled from
 * outside. Tooltips goes through the placements list and adds the ready-made icon variants and a
 * tooltip that opens on a click. Popovers keeps the state of one popover itself and leaves the
 * others to manage their own.
 */
import styled from '@emotion/styled'
import { useState } from 'react'
import { Box } from '@/ui/primitives/layout/Box'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import { Button } from '../../buttons/Button'
import { IconButton } from '../../buttons/IconButton'
import { HelpIcon } from '../../overlays/HelpIcon'
import { IconWithTooltip } from '../../overlays/IconWithTooltip'
import { Popover } from '../../overlays/Popover'
import type { TooltipPlacement } from '../../overlays/placement'
import { Tooltip } from '../../overlays/Tooltip'
import { surfaceBackground } from '../../theme/styles'
import type { Exhibit } from '../exhibit'

/**
 * The type checks that these names exist, not that the list is complete, so a new placement has to
 * be added here by hand to be shown.
 */
const placements: TooltipPlacement[] = [
  'top-start',
  'top-center',
  'top-end',
  'left-center',
  'right-center',
  'bottom-start',
  'bottom-center',
  'bottom-end',
]

/**
 * The placement doubles as React key and button label, so you can read on the trigger where its
 * tooltip should appear. The outer padding and centring leave some room for tooltips that open
 * sideways or upwards.
 */
const Tooltips = () => (
  <Flex vertical gap={4} padding={5} alignItems="center">
    <Flex gap={4} wrap justifyContent="center">
      {placements.map((placement) => (
        <Tooltip
          key={placement}
          placement={placement}
          title="Heftruckcertificaat"
          icon="id-card"
          label="Verloopt over drie weken."
          trigger={<Button plain label={placement} />}
        />
      ))}
    </Flex>
    <Flex gap={4}>
      <Text>
        Uurtarief <HelpIcon message="Wat de klant **per uur** betaalt, zonder btw." />
      </Text>
      <IconWithTooltip icon="exclamation-triangle" color="warning" tooltip={{ label: 'Dubbel ingepland' }} />
      <Tooltip
        triggerType="click"
        trigger={<Button plain label="Op een klik" />}
        label="Hier kun je in klikken"
      />
    </Flex>
  </Flex>
)

/**
 * The search popover is controlled: isOpen and onToggle must be passed together, or it could not
 * open and close. The second popover is a plain menu without outside state. The nested one sits in
 * the content of the first, so clicking inside the inner panel should leave both layers open.
 */
const Popovers = () => {
  // Kept here because the trigger needs it as well: the icon button is drawn as active while its
  // popover is open.
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Flex gap={4} padding={4} wrap>
      <Popover
        isOpen={isOpen}
        onToggle={setIsOpen}
        showArrow
        trigger={<IconButton icon="search" title="Zoeken" isActive={isOpen} size="large" />}
      >
        <Panel padding={3} flex="column" gap={2} alignItems="stretch">
          <input aria-label="Zoeken" placeholder="Zoeken…" />
          <Popover placement="bottom-start" trigger={<Button plain label="Nog een laag" />}>
            <Panel padding={3}>
              <Button label="Hierin blijft alles open" />
            </Panel>
          </Popover>
        </Panel>
      </Popover>
      <Popover trigger={<Button label="Menu" rightIcon="chevron-down" />} placement="bottom-start">
        <Panel padding={2} flex="column" alignItems="stretch" gap={1}>
          <Button transparent label="Kopiëren" icon="copy" />
          <Button transparent label="Delen" icon="share" />
        </Panel>
      </Popover>
    </Flex>
  )
}

/**
 * Popover content brings its own surface, so background, corners and shadow are set here. Popovers
 * can use this constant from above its definition because it is read on rendering, after the whole
 * module has run.
 */
const Panel = styled(Box)`
  min-width: 220px;
  border-radius: 0.5rem;
  background: ${surfaceBackground('Window')};
  box-shadow: 0 4px 24px rgb(0 0 0 / 0.2);
`

export const exhibits: Exhibit[] = [
  { name: 'Tooltips', Component: Tooltips },
  { name: 'Popovers', Component: Popovers },
]
