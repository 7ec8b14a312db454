/*
 * Puts a list of labelled items, one below the other, inside a TooltipLabel; the other props go to
 * that label unchanged.
 */
import type { ReactNode } from 'react'
import type { IconName } from '@/ui/icons/iconNames'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { TooltipLabel, type TooltipLabelProps } from './TooltipLabel'

/**
 * The key has to be unique within the list. It is taken out before the spread, as React wants it
 * passed directly.
 */
interface ListTooltipLabelProps extends Omit<TooltipLabelProps, 'children'> {
  items: readonly { key: number; label: ReactNode; icon?: IconName }[]
}

/** A number of things, which are listed on hover. */
export const ListTooltipLabel = ({ items, ...label }: ListTooltipLabelProps) => (
  <TooltipLabel {...label}>
    <Flex vertical gap={1}>
      {items.map(({ key, ...item }) => (
        <IconLabel key={key} {...item} />
      ))}
    </Flex>
  </TooltipLabel>
)
