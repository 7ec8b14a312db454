/*
 * Lays out an illustration, an optional heading and free content in one centred column. The
 * theme's brand background colour becomes the drawing's accent; padding and margin go to the outer
 * Flex, while the inner Message limits the width. Picture sizes the svg through the className that
 * Illustration passes on with its other props.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { Flex } from '@/ui/primitives/layout/Flex'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { mobileMedia } from '../layout/breakpoints'
import { useThemeContext } from '../theme/context'
import type { SpaceProps } from '../theme/styles'
import { Illustration, type IllustrationName } from './Illustration'

interface IllustrationMessageProps extends Pick<SpaceProps, 'padding' | 'margin'> {
  image: IllustrationName
  title?: ReactNode
  titleColor?: ThemeColorName
  children?: ReactNode
}

/** A drawing in the tenant's colour with a heading and some content below: for empty states and errors. */
export function IllustrationMessage({
  image,
  title,
  titleColor = 'primary',
  children,
  padding,
  margin,
}: IllustrationMessageProps) {
  const { theme } = useThemeContext()
  return (
    <Flex vertical alignItems="center" padding={padding} margin={margin}>
      <Message vertical alignItems="center" gap={3}>
        <Picture name={image} primaryColor={theme.colors.brandBackground.base} />
        {title && (
          <PlainHeading element="h2" color={titleColor}>
            {title}
          </PlainHeading>
        )}
        {children}
      </Message>
    </Flex>
  )
}

/**
 * In a mobile window 400px wide the limit is 80vw, or 320px; with a 16px root, 35rem alone would
 * allow 560px.
 */
const Message = styled(Flex)`
  width: 100%;
  max-width: 35rem;
  text-align: center;
  ${mobileMedia} {
    max-width: min(35rem, 80vw);
  }
`

/**
 * The svg fits its viewBox into both limits, so the height cap shrinks the drawing without
 * distorting it: a window 600px high allows 240px.
 */
const Picture = styled(Illustration)`
  width: 80%;
  /* in a low window, as when zoomed in, what it says and its buttons are in sight too */
  max-height: min(25rem, 40vh);
`
