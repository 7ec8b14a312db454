import type { EnumDefinition } from '@/core/enums/registry'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { toIconName } from '../icons/toIconName'
import { indexColor } from '../theme/palettes'
import { IconLabel, type IconLabelProps } from './IconLabel'

interface EnumValueIconProps extends Omit<IconLabelProps, 'icon' | 'color' | 'label'> {
  enumeration: EnumDefinition
  value: string | null | undefined
  withLabel?: boolean
}

/** The colour of a numbered category, where an entry has no colour of its own. */
function readIndexColor(entry: object): string | undefined {
  return 'colorIndex' in entry && typeof entry.colorIndex === 'number'
    ? indexColor(entry.colorIndex)
    : undefined
}

/** The icon of an enum's key; nothing for a key without one. */
export function EnumValueIcon({ enumeration, value, withLabel, ...icon }: EnumValueIconProps) {
  const label = useEnumLabel(enumeration)(value)
  const entry = value ? enumeration.enum[value] : undefined
  if (!entry?.icon) return null
  const drawing = toIconName(entry.icon)
  if (withLabel) return <IconLabel {...icon} icon={drawing} color={entry.color} label={label} />
  return (
    <IconGlyph
      {...icon}
      icon={drawing}
      color={entry.color}
      style={entry.color ? icon.style : { color: readIndexColor(entry), ...icon.style }}
      title={label}
    />
  )
}

/** The icon of an enum's key, or a question mark. */
export const getEnumIcon = (enumeration: EnumDefinition, key: string | null | undefined): IconName =>
  toIconName(key ? enumeration.enum[key]?.icon : undefined) ?? 'question'
