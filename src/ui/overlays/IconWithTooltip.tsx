import styled from '@emotion/styled'
import type { ComponentProps, MouseEvent, ReactNode } from 'react'
import { useHistory } from '@/core/router/context'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph, type IconGlyphProps } from '../icons/IconGlyph'
import { Tooltip, type TooltipProps } from './Tooltip'

export interface IconWithTooltipProps extends IconGlyphProps {
  tooltip?: Omit<TooltipProps, 'trigger'>
  tooltipColor?: ThemeColorName
  linkTo?: string
  /** Makes the icon a button that the keyboard reaches, under this name. */
  name?: string
  /** Of the button. */
  tabIndex?: number
  /** More in the tooltip. */
  children?: ReactNode
}

export function IconWithTooltip({
  tooltip,
  tooltipColor,
  linkTo,
  name = linkTo && readText(tooltip),
  tabIndex,
  children,
  ...icon
}: IconWithTooltipProps) {
  const history = useHistory()
  const Trigger = linkTo || name ? IconTrigger : Pointer

  function handleClick(event: MouseEvent) {
    if (!linkTo) return
    event.preventDefault()
    event.stopPropagation()
    history.push(linkTo)
  }

  return (
    <Tooltip
      color={tooltipColor ?? icon.color ?? 'primary'}
      {...tooltip}
      trigger={
        <Trigger onClick={handleClick} aria-label={name} tabIndex={tabIndex}>
          <IconGlyph {...icon} />
        </Trigger>
      }
    >
      {tooltip?.children}
      {children}
    </Tooltip>
  )
}

/** A name for the icon out of what its tooltip says. */
const readText = (tooltip: IconWithTooltipProps['tooltip']) =>
  [tooltip?.title, tooltip?.label].find((text) => typeof text === 'string')

const Pointer = styled.span`
  cursor: pointer;
`

/** Large enough to click, in a line that gets no higher. */
const BareButton = styled.button`
  display: inline-flex;
  align-items: center;
  justify-content: center;
  min-width: 24px;
  min-height: 24px;
  margin-block: -4px;
  border: none;
  background: none;
  font: inherit;
  color: inherit;
  cursor: pointer;
`

const IconTrigger = (props: ComponentProps<'button'>) => <BareButton type="button" {...props} />
