/*
 * Fills in the defaults for an icon whose tooltip holds a heading and a message. The same title
 * serves as that heading and as the icon's name, which makes it a button that the keyboard
 * reaches.
 */
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { Markdown } from '@/ui/primitives/text/Markdown'
import type { IconName } from '../icons/iconNames'
import { IconWithTooltip } from './IconWithTooltip'

export interface HelpIconProps {
  /** A text is read as markdown. */
  message?: ReactNode
  title?: string
  icon?: IconName
  color?: ThemeColorName
}

/** An icon that explains what it stands beside. */
export function HelpIcon({ message, title, icon = 'info-circle', color = 'secondary' }: HelpIconProps) {
  const { t } = useI18n('modules.help.icon')
  // Only a title that is null or undefined gives way to the translated one; an empty string stays.
  const shownTitle = title ?? t('title')
  return (
    <IconWithTooltip
      icon={icon}
      color={color}
      name={shownTitle}
      tooltip={{
        wide: true,
        placement: 'top-center',
        icon,
        color,
        title: shownTitle,
        label: <Markdown source={message} />,
      }}
    />
  )
}
