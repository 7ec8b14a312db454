import { List, type ListRow } from '@/ui/lists/List'
import type { IconLabelProps } from '@/ui/primitives/IconLabel'
import { TooltipLabel } from './TooltipLabel'

interface ListTooltipLabelProps extends Omit<IconLabelProps, 'children'> {
  items: readonly ListRow[]
}

/** A number of things, which are listed on hover. */
export const ListTooltipLabel = ({ items, ...label }: ListTooltipLabelProps) => (
  <TooltipLabel tooltip={noPadding} {...label}>
    <List items={items} rounded />
  </TooltipLabel>
)

const noPadding = { padding: 0 }
