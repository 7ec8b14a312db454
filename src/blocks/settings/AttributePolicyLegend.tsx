/*
 * Draws a muted label and then, in one wrapping row, the given icons with their texts, a value
 * label for each key of the enumeration, and the children.
 */
import type { ReactNode } from 'react'
import type { EnumDefinition } from '@/core/enums/registry'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { IconLabel, type IconLabelProps } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'

interface AttributePolicyLegendProps {
  label: ReactNode
  /** Its keys are explained, after the items. */
  enumeration?: EnumDefinition
  /**
   * The key is split off before the rest is spread, as React wants it passed by itself; it has to
   * be unique among these items only.
   */
  items?: readonly (IconLabelProps & { key: string })[]
  children?: ReactNode
}

/** What the icons of a list mean. */
export const AttributePolicyLegend = ({
  label,
  enumeration,
  items = [],
  children,
}: AttributePolicyLegendProps) => (
  <Flex wrap gap={[1, 3]} fontSize={1}>
    <Text color="muted">{label}</Text>
    {items.map(({ key, ...item }) => (
      <IconLabel key={key} {...item} />
    ))}
    {enumeration?.keys.map((key) => (
      <EnumValueLabel key={key} enumeration={enumeration} value={key} />
    ))}
    {children}
  </Flex>
)
