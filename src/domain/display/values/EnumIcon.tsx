import type { EnumDefinition } from '@/core/enums/registry'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { toIconName } from '@/ui/icons/toIconName'
import { IconWithTooltip, type IconWithTooltipProps } from '@/ui/overlays/IconWithTooltip'

interface EnumIconProps extends Omit<IconWithTooltipProps, 'icon'> {
  enumeration: EnumDefinition
  value: string | null | undefined
}

/** The icon of an enum's key, which tells its title on hover; nothing for a key without one. */
export function EnumIcon({ enumeration, value, tooltip, ...icon }: EnumIconProps) {
  const title = useEnumLabel(enumeration)(value)
  const { icon: name, color } = (value && enumeration.enum[value]) || {}
  const drawing = toIconName(name)
  if (!drawing) return null
  return (
    <IconWithTooltip
      color={color}
      role="img"
      aria-label={title}
      aria-hidden={false}
      {...icon}
      icon={drawing}
      tooltip={{ title, icon: drawing, ...tooltip }}
    />
  )
}
