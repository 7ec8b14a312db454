import { type ReactNode, useState } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconButton } from '@/ui/buttons/IconButton'
import type { IconName } from '@/ui/icons/iconNames'
import type { KeyboardShortcuts } from '@/ui/keyboard/shortcuts'
import { Popover } from '@/ui/overlays/Popover'
import { Window, type WindowSize } from '@/ui/windows/Window'

interface ToolPopoverProps {
  title: string
  icon: IconName
  /** Of the window, when it isn't the button's. */
  windowIcon?: IconName
  color?: ThemeColorName
  openOnKey: KeyboardShortcuts
  size: WindowSize
  /** The window's content; a function gets what closes it. */
  children: ReactNode | ((close: () => void) => ReactNode)
}

/** A tool of the top bar: a button, and the window that it opens below itself. */
export function ToolPopover({
  title,
  icon,
  windowIcon = icon,
  color = 'primary',
  openOnKey,
  size,
  children,
}: ToolPopoverProps) {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <Popover
      isOpen={isOpen}
      onToggle={setIsOpen}
      openOnKey={openOnKey}
      placement="bottom-end"
      trigger={<IconButton icon={icon} size="large" variant={color} title={title} isActive={isOpen} />}
    >
      <Window
        title={title}
        titleColor={color}
        icon={windowIcon}
        size={size}
        style={{ maxHeight: 'min(600px, var(--available-height, 100vh))' }}
      >
        {typeof children === 'function' ? children(() => setIsOpen(false)) : children}
      </Window>
    </Popover>
  )
}
