/*
 * Looks up an enum key's icon and colour in its definition and its title through `useEnumLabel`,
 * and shows the fallback when there is no value.
 */
import type { ReactNode } from 'react'
import type { EnumDefinition } from '@/core/enums/registry'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'

interface EnumValueLabelProps {
  enumeration: EnumDefinition
  value: string | null | undefined
  /** Shows without a value. */
  fallback?: ReactNode
}

/** The icon and the title of an enum's key. */
export function EnumValueLabel({ enumeration, value, fallback = '-' }: EnumValueLabelProps) {
  const title = useEnumLabel(enumeration)(value)
  if (!value) return fallback
  // A key that the enum doesn't know has no icon, so what `useEnumLabel` gives for it stands
  // alone.
  const { icon, color } = enumeration.enum[value] ?? {}
  return icon ? <IconLabel icon={toIconName(icon)} color={color} label={title} /> : title
}
