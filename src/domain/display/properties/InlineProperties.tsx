/*
 * Lays out short facts in a wrapping row, each with an optional icon and label before a bold
 * value. The list component renders its `items` first and then its `children`, so single facts can
 * be added by hand after the listed ones.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Text } from '@/ui/primitives/text/Text'
import { fontWeight, type SpaceProps } from '@/ui/theme/styles'

interface InlinePropertyItem {
  /**
   * Serves as React's key and is taken off before the other fields are passed on, so it must be
   * unique within `items`.
   */
  key: string
  label?: ReactNode
  value?: ReactNode
  icon?: IconName
}

interface InlinePropertiesProps extends SpaceProps {
  items?: readonly InlinePropertyItem[]
  children?: ReactNode
}

/** A few facts after each other. */
export const InlineProperties = ({ items = [], children, gap = [1, 3], ...box }: InlinePropertiesProps) => (
  <Flex wrap gap={gap} {...box}>
    {items.map(({ key, ...item }) => (
      <InlineProperty key={key} {...item} />
    ))}
    {children}
  </Flex>
)

export const InlineProperty = ({ label, value, icon }: Omit<InlinePropertyItem, 'key'>) => (
  <Item>
    {icon && <IconGlyph icon={icon} color="muted" />}
    {label && <Text muted>{label}</Text>}
    <Value>{value}</Value>
  </Item>
)

const Item = styled.span`
  display: inline-flex;
  align-items: baseline;
  gap: 0.4em;
`

const Value = styled.strong`
  font-weight: ${fontWeight('bold')};
`
