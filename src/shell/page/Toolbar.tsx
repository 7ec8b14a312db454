import type { ComponentProps } from 'react'
import { useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '@/ui/icons/iconNames'
import { useWindowSize } from '@/ui/layout/breakpoints'
import { ToolbarFrame } from '@/ui/page/ToolbarFrame'
import { usePageAction } from './headerActions'

interface ToolbarProps extends ComponentProps<typeof ToolbarFrame> {
  /** The header's action that shows and hides the toolbar where the window is low. */
  toggle?: { label: string; icon: IconName; variant?: ThemeColorName; startsVisible?: boolean }
}

/** The height from which a window has room for everything, in pixels. */
const roomyHeight = 720

/** A row of controls above a page's content. */
export function Toolbar({ toggle, ...frame }: ToolbarProps) {
  const { t } = useI18n('components.gui.toolbar.toggle')
  const isLow = useWindowSize().height < roomyHeight
  const [isVisible, setIsVisible] = useState(toggle?.startsVisible ?? true)
  usePageAction(
    toggle &&
      isLow && {
        key: `toggle-toolbar-${toggle.label}`,
        label: t(isVisible ? 'hide' : 'show', { label: toggle.label }),
        icon: toggle.icon,
        variant: toggle.variant ?? 'primary',
        plain: !isVisible,
        onAction: () => setIsVisible(!isVisible),
      },
  )
  return isVisible || !isLow ? <ToolbarFrame {...frame} /> : null
}
