/*
 * Ties a popover to a menu panel through one open flag. Clicks on the trigger and the ways of
 * closing the layer reach the flag through `onToggle`. A chosen entry sets it to false here, and
 * the popover follows that change.
 */
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconButton, type IconButtonProps } from '../buttons/IconButton'
import { Popover } from '../overlays/Popover'
import { ContextMenuPanel } from './ContextMenuPanel'
import type { MenuEntry } from './menuEntries'

interface MoreActionsButtonProps extends Pick<IconButtonProps, 'icon' | 'size'> {
  actions?: readonly MenuEntry[]
  tooltip?: string
}

/** Opens a menu of further actions for a row or a card; without any it isn't there. */
export function MoreActionsButton({
  actions = [],
  tooltip,
  icon = 'ellipsis-v',
  size = 'large',
}: MoreActionsButtonProps) {
  const t = useBundleTranslator('components.actions.more-actions')
  const [isOpen, setIsOpen] = useState(false)
  // Stands after both hooks, because React needs the same hooks in the same order on each render,
  // also when the list becomes empty or is filled later.
  if (!actions.length) return null
  return (
    <Popover
      isOpen={isOpen}
      onToggle={setIsOpen}
      placement="bottom-end"
      trigger={<IconButton icon={icon} size={size} variant="body" title={tooltip ?? t('tooltip')} />}
    >
      <ContextMenuPanel items={actions} onSelectItem={() => setIsOpen(false)} />
    </Popover>
  )
}
