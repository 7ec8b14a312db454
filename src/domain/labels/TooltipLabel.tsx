/*
 * Puts an icon label inside a tooltip as its trigger, and the children into the tooltip. The
 * trigger is a link when there is somewhere to go and otherwise a button, so the keyboard can
 * reach it either way.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { Tooltip, type TooltipProps } from '@/ui/overlays/Tooltip'
import { IconLabel, type IconLabelProps } from '@/ui/primitives/IconLabel'
import { LabelLink } from './LabelLink'

export interface TooltipLabelProps extends Omit<IconLabelProps, 'children'> {
  tooltip?: Omit<TooltipProps, 'trigger'>
  tooltipColor?: ThemeColorName
  linkTo?: string
  /** In the tooltip. */
  children?: ReactNode
}

/** A label that says more on hover and focus. */
export function TooltipLabel({ tooltip, tooltipColor, linkTo, children, ...label }: TooltipLabelProps) {
  // The colour of the tooltip follows the label's unless `tooltipColor` is set, but a colour
  // within `tooltip` beats both because it is spread later.
  return (
    <Tooltip
      color={tooltipColor ?? label.color ?? 'primary'}
      {...tooltip}
      trigger={
        linkTo ? (
          <LabelLink to={linkTo}>
            <IconLabel {...label} />
          </LabelLink>
        ) : (
          <Trigger type="button">
            <IconLabel {...label} />
          </Trigger>
        )
      }
    >
      {children}
    </Tooltip>
  )
}

/** High enough to click, in a line that gets no higher. */
const Trigger = styled.button`
  min-height: 24px;
  margin-block: -2px;
  font: inherit;
  text-align: left;
  cursor: help;
`
