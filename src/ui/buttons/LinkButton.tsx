/*
 * Draws a button that looks like a link, with room for icons on both sides of the label and a hint
 * of its shortcut. Presses and the shortcut share one handler from useClickHandler, and
 * withoutBusyPress puts one that ignores presses on the button while it loads. The styled box
 * works out size and colour from the theme, and takes the size of the text around it when none is
 * given.
 */
import styled from '@emotion/styled'
import type { ComponentProps, ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { KeyboardShortcutHint } from '../keyboard/KeyboardShortcutHint'
import { type ClickTarget, useClickHandler } from '../keyboard/useClickHandler'
import { hoverMedia } from '../layout/breakpoints'
import { touchTarget } from '../layout/touchTarget'
import { fontFamily, fontSize, ownProps, readableColor, space, type Themed } from '../theme/styles'
import { withoutBusyPress } from './busyPress'

interface LinkLook {
  color?: ThemeColorName
  size?: 'small' | 'medium' | 'large'
  /** For running text: takes its colour, with a dotted line under it. */
  inline?: boolean
  muted?: boolean
}

export interface LinkButtonProps
  extends ClickTarget,
    LinkLook,
    Omit<ComponentProps<'button'>, keyof ClickTarget | 'color'> {
  label?: ReactNode
  icon?: IconName
  rightIcon?: IconName
  iconColor?: ThemeColorName
  isLoading?: boolean
}

/** A button that reads as a link. */
export function LinkButton({
  label,
  icon,
  rightIcon,
  iconColor,
  isLoading = false,
  onClick,
  href,
  linkTo,
  openLinkInNewWindow,
  openLinkInNewTab,
  keyboardShortcut,
  disabled,
  children,
  ...props
}: LinkButtonProps) {
  // Loading counts as disabled here as well, since a keyboard shortcut doesn't pass through the
  // button and its attributes can't hold it back.
  const handleClick = useClickHandler({
    onClick,
    href,
    linkTo,
    openLinkInNewWindow,
    openLinkInNewTab,
    keyboardShortcut,
    disabled: disabled || isLoading,
  })
  // A loading button shows the spinner even if it was given no icon; the right icon stays as it
  // is.
  const shownIcon = isLoading ? 'circle-notch' : icon
  // The type comes after the caller's props, so that the button can't submit a form around it.
  return (
    <LinkBox {...props} type="button" {...withoutBusyPress(isLoading, { disabled, onClick: handleClick })}>
      {shownIcon && <IconGlyph icon={shownIcon} spin={isLoading} color={iconColor} />}
      <span className="label">{label ?? children}</span>
      {keyboardShortcut && <KeyboardShortcutHint keys={keyboardShortcut} />}
      {rightIcon && <IconGlyph icon={rightIcon} color={iconColor} />}
    </LinkBox>
  )
}

const sizes = { small: 1, medium: 2, large: 3 }

/**
 * Muted wins over the other looks: a muted inline link takes the muted colour, not that of the
 * text around it.
 */
const textColor = ({ color = 'primary', inline, muted, theme }: LinkLook & Themed) => {
  if (muted) return readableColor('muted')({ theme })
  return inline ? 'inherit' : readableColor(color)({ theme })
}

/**
 * The not-allowed cursor is there for a busy button, which has aria-disabled only; a really
 * disabled one gets no pointer events.
 */
const LinkBox = styled('button', ownProps('color', 'size'))<LinkLook>`
  display: inline-flex;
  align-items: center;
  gap: ${space(1)};
  /* a column would stretch it, and with it where a click goes */
  width: fit-content;
  border: none;
  background: none;
  font-family: ${fontFamily('body')};
  font-weight: inherit;
  font-size: ${({ size, theme }) => (size ? fontSize(sizes[size])({ theme }) : 'inherit')};
  text-align: left;
  color: ${textColor};
  cursor: pointer;
  ${({ inline }) => (inline ? '> .label { text-decoration: underline dotted; }' : touchTarget)}

  &:focus-visible > .label {
    text-decoration: underline;
  }

  ${hoverMedia} {
    &:hover {
      ${({ inline, color = 'primary', theme }) => inline && `color: ${readableColor(color)({ theme })};`}

      > .label {
        text-decoration: underline;
      }
    }
  }

  &:disabled {
    pointer-events: none;
  }

  &:disabled,
  &[aria-disabled] {
    opacity: 0.4;
    cursor: not-allowed;
  }
`
