/*
 * Draws a quote as a blockquote between two quote glyphs, with the photo of the person before it
 * when a user is given. The remaining props go to the surrounding Flex, and the styles find the
 * quoted text by its class.
 */
import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import type { User } from '@/core/auth/user'
import { mark } from '@/core/text/labelled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { IconGlyph } from '../icons/IconGlyph'
import { largeLettersOnPhoneMedia } from '../layout/breakpoints'
import { Avatar } from '../primitives/Avatar'
import { fontSize, space } from '../theme/styles'

/**
 * Flex's own color is left out, since color here goes to the glyphs and never reaches the box.
 */
interface UserQuoteProps extends Omit<ComponentProps<typeof Flex>, 'color'> {
  user?: User | null
  /**
   * Given without a colon, which is added when it is drawn.
   */
  label?: string
  /** Of the quote marks. */
  color?: ThemeColorName
}

/** What a person remarked. */
export const UserQuote = ({ user, label, color = 'muted', children, ...box }: UserQuoteProps) => (
  <Flex gap={2} {...box}>
    {/* only the photo tells who said it */}
    {user && <Avatar user={user} size="small" aria-hidden={false} />}
    <Quote>
      {label && <SmallText muted>{label + mark(':')}</SmallText>}
      <IconGlyph icon="quote-left-alt" size="sm" color={color} />
      <span className="said">{children}</span>
      <IconGlyph icon="quote-right-alt" size="sm" color={color} />
    </Quote>
  </Flex>
)

/**
 * Only the text may shrink. With large letters on a phone, its zero basis keeps it on one line
 * with the glyphs.
 */
const Quote = styled.blockquote`
  display: flex;
  align-items: baseline;
  gap: ${space(1)};
  min-width: 0;
  margin: 0;
  font-size: ${fontSize(2)};

  > * {
    flex: none;
  }

  > .said {
    flex: 0 1 auto;
    min-width: 0;
    overflow-wrap: anywhere;
    white-space: pre-line;
  }

  /* the label stands above it, where it would leave it no room */
  ${largeLettersOnPhoneMedia} {
    flex-wrap: wrap;

    > .said {
      flex: 1 1 0;
    }

    > :not(.icon, .said) {
      flex-basis: 100%;
    }
  }
`
