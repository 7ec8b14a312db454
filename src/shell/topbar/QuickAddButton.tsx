/*
 * Ties an icon button to a popover through one state: it decides whether the menu shows and
 * whether the button looks active, and the popover reports each toggle back to it.
 */
import { useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'
import { Popover } from '@/ui/overlays/Popover'
import { QuickAddMenu } from './QuickAddMenu'

/** Opens the menu of what staff can make. */
export function QuickAddButton() {
  const t = useBundleTranslator('components.quick-add')
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Popover
      isOpen={isOpen}
      onToggle={setIsOpen}
      placement="bottom-end"
      trigger={<IconButton icon="plus-square" size="large" title={t('title')} isActive={isOpen} />}
    >
      <QuickAddMenu />
    </Popover>
  )
}
