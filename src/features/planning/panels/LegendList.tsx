/*
 * Renders a column of coloured marks, each with a label and, where given, a second icon and a
 * count in brackets. Callers pass plain items; children follow them in the same column, at the
 * same spacing.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { Text } from '@/ui/primitives/text/Text'
import { space } from '@/ui/theme/styles'

interface LegendItemProps {
  /** A CSS colour. */
  color: string
  label: ReactNode
  /**
   * Left out, no brackets appear; a count of 0 does show, as (0), because the check is against
   * undefined.
   */
  count?: number
  /** The mark that has the colour. */
  itemIcon?: IconName
  icon?: IconName
}

/**
 * The key is taken off before the rest is spread, as React keeps it apart from the props.
 */
export type LegendListItem = LegendItemProps & { key: string | number }

/** What the coloured marks on a board stand for. */
export const LegendList = ({ items, children }: { items: LegendListItem[]; children?: ReactNode }) => (
  <Column>
    {items.map(({ key, ...item }) => (
      <LegendItem key={key} {...item} />
    ))}
    {children}
  </Column>
)

const LegendItem = ({ color, label, count, itemIcon = 'square', icon }: LegendItemProps) => (
  <Line>
    <IconGlyph icon={itemIcon} style={{ color }} fixedWidth />
    <Label>
      {icon && (
        <>
          <IconGlyph icon={icon} color="muted" />{' '}
        </>
      )}
      {label}
    </Label>
    {count !== undefined && <Text muted>({count})</Text>}
  </Line>
)

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
`

const Line = styled.div`
  display: flex;
  align-items: baseline;
  gap: ${space(2)};
`

/**
 * Takes the free width, which puts the counts at the end of the line.
 */
const Label = styled.span`
  flex: 1;
  min-width: 0;
`
