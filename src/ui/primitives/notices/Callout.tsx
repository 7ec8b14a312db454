/*
 * Draws a notice from an icon, texts, action buttons and an optional link or button that covers
 * the whole card. An error sets the defaults for the icon and the colour, makes the card an alert
 * and supplies a text. The covering control holds just an arrow, so it borrows its name from the
 * texts, and links and buttons within those texts are raised above it to keep their own clicks.
 */
import styled from '@emotion/styled'
import { type MouseEvent, type ReactNode, useId } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ActionButton } from '@/ui/actions/ActionButton'
import type { Action } from '@/ui/actions/action'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia } from '@/ui/layout/breakpoints'
import {
  fontSize,
  ownProps,
  radius,
  readableColor,
  type SpaceProps,
  space,
  spaceProp,
  surfaceBackground,
  type Themed,
  themeColor,
} from '@/ui/theme/styles'
import { IconSquare } from '../IconSquare'
import { coverStyle } from '../layout/coverStyle'
import { Flex } from '../layout/Flex'
import { RouterLink } from '../RouterLink'
import { Markdown } from '../text/Markdown'
import { PlainHeading } from '../text/PlainHeading'

interface CalloutProps extends Pick<SpaceProps, 'margin' | 'padding'> {
  icon?: IconName
  title?: ReactNode
  /** A text is read as markdown. */
  message?: ReactNode
  /** True for a notice that looks like an error but has its own texts. */
  error?: unknown
  /**
   * Left out, it is "danger" with an error and "info" without one; a given value wins over both.
   */
  variant?: ThemeColorName
  actions?: readonly Action[]
  /**
   * It wins over onClick: with both given, the link is drawn and onClick is not used.
   */
  linkTo?: string
  onClick?: (event: MouseEvent) => void
  children?: ReactNode
}

/** A coloured notice. */
export function Callout({
  error,
  icon = error ? 'exclamation-triangle' : undefined,
  variant = error ? 'danger' : 'info',
  title,
  message,
  actions,
  linkTo,
  onClick,
  margin,
  padding,
  children,
}: CalloutProps) {
  const textId = useId()
  // True carries no text of its own, so title and message are shown as usual. With another error
  // and no title, its text becomes the heading and message and children are dropped; with a title
  // it stands below them.
  const errorText = error && error !== true ? getErrorMessage(error) : undefined
  return (
    <Card variant={variant} margin={margin} padding={padding} role={error ? 'alert' : undefined}>
      {icon && (
        <Mark color={variant}>
          <IconGlyph icon={icon} />
        </Mark>
      )}
      <Texts id={textId}>
        {errorText && !title ? (
          <PlainHeading element="h5">{errorText}</PlainHeading>
        ) : (
          <>
            {title && <PlainHeading element="h3">{title}</PlainHeading>}
            {(message || children) && (
              <Body>
                {typeof message === 'string' ? <Markdown source={message} /> : message}
                {children}
              </Body>
            )}
            {errorText}
          </>
        )}
        {actions?.length ? (
          <Flex wrap gap={2} margin={[2, 0, 0]}>
            {actions.map((action, index) => (
              <ActionButton key={action.key ?? index} action={action} variant={variant} />
            ))}
          </Flex>
        ) : null}
      </Texts>
      {linkTo ? (
        <LinkOfCard to={linkTo} aria-labelledby={textId}>
          <IconGlyph icon="chevron-right" />
        </LinkOfCard>
      ) : (
        onClick && (
          <ButtonOfCard type="button" onClick={onClick} aria-labelledby={textId}>
            <IconGlyph icon="chevron-right" />
          </ButtonOfCard>
        )
      )}
    </Card>
  )
}

interface Variant {
  variant: ThemeColorName
}

/**
 * The position makes this card the box that the cover of the link or button fills; without it the
 * cover would spread over an outer positioned element. The underline looks at direct children
 * only, so hovering an action button doesn't trigger it.
 */
const Card = styled('div', ownProps())<Variant & SpaceProps>`
  position: relative;
  display: flex;
  flex-wrap: wrap;
  align-items: flex-start;
  gap: ${space(2)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding', 3)};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  color: ${({ variant, theme }) => readableColor(variant)({ theme })};

  ${hoverMedia} {
    &:has(> :is(a, button):hover) :is(h1, h2, h3, h4, h5, h6) {
      text-decoration: underline;
    }
  }
`

const Mark = styled(IconSquare)`
  font-size: ${fontSize(4)};
`

const Texts = styled.div`
  /* below the icon where there is no room for words beside it */
  flex: 1 1 min(6rem, 100%);
  min-width: 0;
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  font-size: ${fontSize(2)};

  /* one line stands beside the middle of the icon */
  * + & {
    justify-content: center;
    min-height: 2.25rem;
  }

  a,
  button {
    position: relative;
    z-index: 1;
  }
`

const Body = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
  color: ${themeColor('body')};
`

/**
 * Give this no position of its own: the cover would then be measured from the small control and no
 * longer from the card.
 */
const ofCardStyle = (props: Themed) => `
  align-self: center;
  border: none;
  background: none;
  color: inherit;
  cursor: pointer;
  ${coverStyle(props)}
`

const LinkOfCard = styled(RouterLink)(ofCardStyle)
const ButtonOfCard = styled.button(ofCardStyle)
