import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { Paragraph } from '@/ui/primitives/text/Text'
import { type GlyphSize, IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { leavesTo } from '../layout/leaveAnimation'
import { fontSize, ownProps, readableColor, space, themeColor } from '../theme/styles'

interface WindowBannerProps {
  variant?: ThemeColorName
  /** Its message is shown in place of the title and the message. */
  error?: unknown
  title?: ReactNode
  message?: ReactNode
  icon?: IconName
  iconSize?: GlyphSize
}

/** A notice across the foot of a window. */
export function WindowBanner({
  error,
  variant = error ? 'danger' : 'info',
  title,
  message,
  icon = error ? 'exclamation-triangle' : undefined,
  iconSize = '2x',
}: WindowBannerProps) {
  return (
    <Banner ref={leavesDownwards} role={error ? 'alert' : 'note'}>
      <Notice variant={variant}>
        {icon && <IconGlyph icon={icon} size={iconSize} color={variant} />}
        {error ? (
          <PlainHeading element="h5" color="inherit">
            {getErrorMessage(error)}
          </PlainHeading>
        ) : (
          <div>
            {title && (
              <PlainHeading element="h5" color="inherit">
                {title}
              </PlainHeading>
            )}
            {message && <Paragraph>{message}</Paragraph>}
          </div>
        )}
      </Notice>
      <Line variant={variant} />
    </Banner>
  )
}

const leavesDownwards = leavesTo({ opacity: 0, transform: 'translateY(100px)' }, 200)

const enterFromAbove = keyframes`
  from {
    opacity: 0;
    transform: translateY(-30px);
  }
`

const enterFromBelow = keyframes`
  from {
    opacity: 0;
    transform: translateY(20px);
  }
`

const Banner = styled.div`
  flex: none;
  margin-top: ${space(2)};
`

const Notice = styled('div', ownProps())<{ variant: ThemeColorName }>`
  display: flex;
  align-items: flex-start;
  gap: ${space(2)};
  padding: ${space(3)};
  background: ${themeColor('background', '200')};
  color: ${({ variant, theme }) => readableColor(variant)({ theme })};
  font-size: ${fontSize(2)};
  animation: ${enterFromAbove} 200ms ease-out;

  > :last-child {
    flex: 1 1 0;
  }
`

const Line = styled('div', ownProps())<{ variant: ThemeColorName }>`
  height: 2px;
  background: ${({ variant, theme }) => themeColor(variant)({ theme })};
  animation: ${enterFromBelow} 200ms ease-out;
`
