/*
 * Renders a button whose clicks, links and keyboard shortcut go through one click handler, and
 * whose colours and sizes come from the theme. Loading changes several things together: the
 * handler is disabled, the icon becomes a spinner, and after two seconds the label gives way to a
 * request for patience. The styles are built by small functions that return CSS text, with a
 * filled and a plain look that share the same base.
 */
import styled from '@emotion/styled'
import { type ComponentProps, isValidElement, type ReactNode, useEffect, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { KeyboardShortcutHint } from '../keyboard/KeyboardShortcutHint'
import { type ClickTarget, useClickHandler } from '../keyboard/useClickHandler'
import { hoverMedia, largeLettersOnPhoneMedia } from '../layout/breakpoints'
import { Badge } from '../primitives/Badge'
import {
  colorAlpha,
  contrastColor,
  fontFamily,
  fontSize,
  fontWeight,
  lineHeight,
  ownProps,
  radius,
  readableColor,
  solidColor,
  space,
  type Themed,
} from '../theme/styles'
import { withoutBusyPress } from './busyPress'

/** Neither a disabled button nor a busy one. */
const isPressable = ':not(:disabled, [aria-disabled])'

type ButtonSize = 'small' | 'medium' | 'large'

/**
 * These props only steer the styling; they reach the styled element through the remaining props.
 */
interface ButtonLook {
  size?: ButtonSize
  variant?: ThemeColorName
  plain?: boolean
  /** The plain look without background. */
  transparent?: boolean
  muted?: boolean
  square?: boolean
  textAlign?: 'left' | 'center' | 'right'
}

/**
 * The native button props are taken without the keys of ClickTarget, so that for shared names such
 * as onClick the types of ClickTarget hold.
 */
export interface ButtonProps
  extends Omit<ClickTarget, 'openLinkInNewTab'>,
    ButtonLook,
    Omit<ComponentProps<'button'>, keyof ClickTarget> {
  label?: ReactNode
  icon?: IconName
  rightIcon?: IconName
  count?: ReactNode
  badge?: ReactNode
  isLoading?: boolean
  outline?: boolean
}

/** The main button. */
export function Button({
  label,
  icon,
  rightIcon,
  count,
  badge,
  isLoading = false,
  type = 'button',
  outline: _,
  onClick,
  href,
  linkTo,
  openLinkInNewWindow,
  keyboardShortcut,
  disabled,
  children,
  ...props
}: ButtonProps) {
  // Loading counts as disabled here, so the handler is told to hold back during a run even though
  // the disabled prop itself is unchanged.
  const handleClick = useClickHandler({
    onClick,
    href,
    linkTo,
    openLinkInNewWindow,
    keyboardShortcut,
    disabled: disabled || isLoading,
  })
  const { word } = useI18n()
  const asksPatience = useIsSlow(isLoading)
  // The spinner also appears on a button that has no icon of its own.
  const shownIcon = isLoading ? 'circle-notch' : icon
  return (
    <ButtonBox
      {...props}
      type={type}
      {...withoutBusyPress(isLoading, { disabled, onClick: handleClick })}
      data-link-to={linkTo}
    >
      {shownIcon && <IconGlyph icon={shownIcon} spin={isLoading} size="lg" />}
      <span>
        {asksPatience ? word('please-be-patient') : (label ?? children)}
        {count !== undefined && count !== null && <Count>({count})</Count>}
      </span>
      {keyboardShortcut && <KeyboardShortcutHint keys={keyboardShortcut} />}
      {rightIcon && <IconGlyph icon={rightIcon} />}
      {isValidElement(badge) ? badge : isShown(badge) && <Badge value={badge} />}
    </ButtonBox>
  )
}

/**
 * Zero is a value worth showing, so a plain truth test would not do: a badge of 0 is drawn, while
 * undefined, null and false are not.
 */
const isShown = (badge: ReactNode) => badge !== undefined && badge !== null && badge !== false

/**
 * In milliseconds.
 */
const patienceDelay = 2000

/** Whether something has been loading for so long that it needs a word. */
function useIsSlow(isLoading: boolean): boolean {
  const [isSlow, setIsSlow] = useState(false)
  useEffect(() => {
    if (!isLoading) return
    const timer = setTimeout(() => setIsSlow(true), patienceDelay)
    // Runs when loading ends or the button unmounts. Loading that ends after 1500 ms cancels the
    // timer, so the request never appears; after 3000 ms the reset brings the label back, and the
    // next loading period starts counting from zero.
    return () => {
      clearTimeout(timer)
      setIsSlow(false)
    }
  }, [isLoading])
  return isSlow
}

/**
 * Builds the text for all three sizes and picks one by name, so a new ButtonSize needs an entry
 * here as well.
 */
const sizeStyle = ({ size = 'medium', theme }: ButtonLook & Themed) =>
  ({
    small: `font-size: ${fontSize(1)({ theme })}; padding: ${space(3)({ theme })};`,
    medium: `font-size: ${fontSize(2)({ theme })}; padding: ${space(3, 4)({ theme })};`,
    large: `font-size: ${fontSize(3)({ theme })}; padding: ${space(4)({ theme })};`,
  })[size]

/**
 * The hover gradient applies only within the hover media query and only to a pressable button, so
 * a disabled or busy one keeps its resting colours.
 */
const filledLook = ({ variant = 'primary', theme }: ButtonLook & Themed) => {
  const shade = (number: '100' | '300' | '700' | '900') => solidColor(variant, number)({ theme })
  return `
    color: ${contrastColor(variant)({ theme })};
    background: linear-gradient(-15deg, ${shade('300')} 0%, ${shade('700')} 100%);

    ${hoverMedia} {
      &:hover${isPressable} {
        background: linear-gradient(-105deg, ${shade('100')} 0%, ${shade('900')} 100%);
      }
    }
  `
}

/**
 * The variant colours only the text here, and muted overrules it. The transparent form leaves out
 * the background and inner shadow at rest, but still gets the full gradient on hover.
 */
const plainLook = ({ variant = 'primary', muted, transparent, theme }: ButtonLook & Themed) => {
  // The opacity is the only difference between the states: 0.4 at rest and 1 on hover.
  const gradient = (opacity: number) => `linear-gradient(-15deg,
    ${colorAlpha('background', opacity, '300')({ theme })}, ${colorAlpha('background', opacity, '700')({ theme })})`
  return `
    color: ${readableColor(muted ? 'muted' : variant)({ theme })};
    ${transparent ? '' : `background: ${gradient(0.4)}; box-shadow: inset 0 1px ${colorAlpha('body', 0.1)({ theme })};`}

    ${hoverMedia} {
      &:hover${isPressable} {
        background: ${gradient(1)};
      }
    }
  `
}

/**
 * Either plain or transparent selects the plain look. The hover and press effects rely on the
 * pressable selector and the faded look on its opposite, so an element marked aria-disabled looks
 * disabled without having the native attribute. The forced-colors border gives the button a
 * visible edge where its background is dropped.
 */
const ButtonBox = styled('button', ownProps('size'))<ButtonLook>`
  display: inline-flex;
  align-items: center;
  justify-content: center;
  gap: ${space(2)};
  border: none;
  border-radius: ${({ square, theme }) => (square ? '0' : radius()({ theme }))};
  font-family: ${fontFamily('body')};
  font-weight: ${fontWeight('body')};
  line-height: ${lineHeight('narrow')};
  text-align: ${({ textAlign = 'center' }) => textAlign};
  cursor: pointer;
  transition: 100ms;
  transition-property: background, transform;
  ${sizeStyle}
  ${(props) => (props.plain || props.transparent ? plainLook(props) : filledLook(props))}

  ${largeLettersOnPhoneMedia} {
    gap: ${space(1)};
    max-width: 100%;
    padding-inline: ${space(2)};

    > :not(.icon, .badge) {
      min-width: 0;
      overflow-wrap: break-word;
    }
  }

  /* what is higher than the text doesn't make the button higher */
  > .icon,
  > .badge {
    margin-block: -0.5em;
  }

  &:active${isPressable} {
    transform: scale(0.97);
  }

  /* backgrounds go then */
  @media (forced-colors: active) {
    border: 1px solid;
  }

  &:disabled,
  &[aria-disabled] {
    opacity: 0.6;
    cursor: not-allowed;
  }
`

/**
 * Sized in em, so the count stays at 85 percent of the label in each button size.
 */
const Count = styled.span`
  margin-left: ${space(1)};
  font-size: 0.85em;
`
