/*
 * Draws an explanatory message in one of two forms: a callout in a card of limited width, or a
 * muted line of small print with an icon before it. The text and the icon are settled first and
 * serve both forms. The remaining box props go to the outer element of whichever form is drawn.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { Box, type BoxProps } from '@/ui/primitives/layout/Box'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { fontSize, space, themeColor } from '@/ui/theme/styles'

interface InfoMessageProps extends Omit<BoxProps, 'flex'> {
  message?: string
  /** Reads the message as markdown. */
  markdown?: boolean
  /** A line of small print in place of a card. */
  unimportant?: boolean
  icon?: IconName
  /**
   * Also picks the default icon: 'warning' gives 'exclamation-triangle', another colour or none
   * gives 'info-circle'. An `icon` that is passed wins.
   */
  iconColor?: ThemeColorName
  children?: ReactNode
}

/** Tells what a form or a page is about. */
export function InfoMessage({
  message,
  markdown = false,
  unimportant = false,
  iconColor,
  icon = iconColor === 'warning' ? 'exclamation-triangle' : 'info-circle',
  children,
  ...box
}: InfoMessageProps) {
  // In small print the text lands inside a span, so markdown is asked for inline there.
  const text = markdown ? <Markdown source={message} inline={unimportant} /> : message
  if (unimportant) {
    return (
      <Box {...box}>
        <SmallPrint>
          <IconGlyph icon={icon} color={iconColor ?? 'muted'} />
          <span>
            {text} {children}
          </span>
        </SmallPrint>
      </Box>
    )
  }
  return (
    <Card {...box}>
      <Callout icon={icon} variant={iconColor ?? 'info'} message={<div>{text}</div>}>
        {children}
      </Callout>
    </Card>
  )
}

const Card = styled(Box)`
  max-width: 750px;
`

const SmallPrint = styled.div`
  display: flex;
  gap: ${space(1)};
  font-size: ${fontSize(1)};
  color: ${themeColor('muted')};

  > :first-of-type {
    flex: none;
    font-size: 1.25em;
  }

  a {
    text-decoration: underline;
  }
`
