/*
 * Draws an icon as a button that may carry a count, children and a tooltip. The props are first
 * turned into a press handler, a tooltip hint and a spoken name, and these decide which attributes
 * the styled box gets. While loading, the button can keep the focus but ignores presses; a
 * disabled one with a title or tooltip is drawn as a span instead. The box is then returned alone
 * or as the trigger of a Tooltip.
 */
import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { HiddenText } from '@/ui/primitives/text/HiddenText'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { type ClickTarget, useClickHandler } from '../keyboard/useClickHandler'
import { hoverMedia, touchMedia, useIsTouchOrSmallScreen } from '../layout/breakpoints'
import { touchTarget } from '../layout/touchTarget'
import { Tooltip, type TooltipProps } from '../overlays/Tooltip'
import {
  colorAlpha,
  contrastColor,
  fontSize,
  headingFontStyle,
  ownProps,
  radius,
  readableColor,
  solidColor,
  space,
  type Themed,
} from '../theme/styles'
import { withoutBusyPress } from './busyPress'

interface IconButtonLook {
  size?: 'mini' | 'small' | 'medium' | 'large'
  variant?: ThemeColorName
  isActive?: boolean
  muted?: boolean
}

type Targets = Omit<ClickTarget, 'openLinkInNewTab' | 'keyboardShortcut'>

export interface IconButtonProps
  extends Targets,
    IconButtonLook,
    Omit<ComponentProps<'button'>, keyof ClickTarget | 'title'> {
  icon?: IconName
  isLoading?: boolean
  count?: number
  /** Its tooltip shows where there is a mouse and room; it always names the button. */
  title?: string
  /** Shows on every screen. */
  tooltip?: Omit<TooltipProps, 'trigger'>
  tooltipPlacement?: TooltipProps['placement']
}

/** A bare icon as a button. */
export function IconButton({
  icon,
  isLoading = false,
  count,
  title,
  tooltip,
  tooltipPlacement,
  type = 'button',
  onClick,
  href,
  linkTo,
  openLinkInNewWindow,
  disabled = false,
  children,
  ...props
}: IconButtonProps) {
  const handleClick = useClickHandler({
    onClick,
    href,
    linkTo,
    openLinkInNewWindow,
    disabled: disabled || isLoading,
  })
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // An empty tooltip object is enough to show the title on every screen, since {} is truthy; a
  // title alone gives a hint only away from touch and small screens.
  const hint = tooltip ?? (title && !isTouchOrSmall ? {} : undefined)
  // a disabled button would keep the pointer from its tooltip
  const isBox = disabled && !isLoading && Boolean(tooltip || title)
  const name = title ?? (typeof tooltip?.title === 'string' ? tooltip.title : undefined)
  // A count of 0 is text too. With text the name moves from aria-label into HiddenText, because an
  // aria-label would replace the count and children for a screen reader.
  const hasText = count !== undefined || Boolean(children)
  // The span gets no click handler, so a press on it does nothing. The caller's props are spread
  // after these attributes, which lets StepButton set its own aria-disabled.
  const behaviour = isBox
    ? ({ as: 'span', role: 'button', 'aria-disabled': true } as const)
    : { type, ...withoutBusyPress(isLoading, { disabled, onClick: handleClick }) }
  const button = (
    <IconButtonBox aria-label={hasText ? undefined : name} {...behaviour} {...props}>
      <IconGlyph icon={isLoading ? 'circle-notch' : icon} spin={isLoading} />
      {hasText && name && <HiddenText>{name}</HiddenText>}
      {children}
      {count !== undefined && <Count>{count}</Count>}
    </IconButtonBox>
  )
  // What the tooltip object holds wins over title and tooltipPlacement, as it is spread after
  // them; the trigger comes last and can't be replaced.
  return hint ? <Tooltip label={title} placement={tooltipPlacement} {...hint} trigger={button} /> : button
}

const sizeStyle = ({ size = 'medium', theme }: IconButtonLook & Themed) => {
  // Each pair is a font step and the second argument of space: large gives fontSize(4) and
  // space(1, 2).
  const [font, sides] = { mini: [0, 1], small: [1, 2], medium: [2, 2], large: [4, 2] }[size]
  return `font-size: ${fontSize(font!)({ theme })}; padding: ${space(1, sides)({ theme })};`
}

const colors = ({ isActive, variant = 'primary', theme }: IconButtonLook & Themed) =>
  isActive
    ? `color: ${contrastColor(variant)({ theme })}; background: ${solidColor(variant)({ theme })};`
    : `color: ${readableColor(variant)({ theme })}; background: none;`

/** Where no pointer brings it forward it must not look disabled. */
const mutedStyle = `
  opacity: 0.5;

  ${touchMedia} {
    opacity: 0.8;
  }
`

/**
 * The focus, hover and disabled selectors weigh the same, so their order decides: the disabled
 * rules come last to keep the opacity at 0.3 under the pointer.
 */
const IconButtonBox = styled('button', ownProps('size'))<IconButtonLook>`
  display: inline-flex;
  align-items: center;
  border: 1px solid transparent;
  border-radius: ${radius()};
  cursor: pointer;
  ${sizeStyle}
  ${colors}
  ${({ muted }) => muted && mutedStyle}
  ${({ size }) => size !== 'mini' && touchTarget}

  &:focus {
    background: ${colorAlpha('body', 0.125)};
    opacity: 1;
  }

  ${hoverMedia} {
    &:hover {
      background: linear-gradient(15deg, ${colorAlpha('body', 0.1, '200')}, ${colorAlpha('body', 0.1, '700')});
      color: ${({ variant = 'primary', theme }) => readableColor(variant)({ theme })};
      opacity: 1;
    }
  }

  &:disabled,
  &[aria-disabled] {
    opacity: 0.3;
    cursor: not-allowed;
    background: none;
    color: ${readableColor('muted')};
  }

  .badge {
    position: relative;
    top: -0.5em;
    margin: 0 -0.25em 0 -0.33em;
  }
`

const Count = styled.span`
  margin-left: ${space(1)};
  ${headingFontStyle}
  font-size: ${fontSize(1)};
  line-height: 1;
`
