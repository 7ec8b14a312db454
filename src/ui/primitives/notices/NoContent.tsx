import styled from '@emotion/styled'
import type { ComponentProps, ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { fontSize, ownProps, radius, readableColor, space, surfaceBackground } from '@/ui/theme/styles'
import { Box } from '../layout/Box'

interface NoContentProps extends Omit<ComponentProps<typeof Box>, 'minHeight'> {
  message?: ReactNode
  icon?: IconName
  iconColor?: ThemeColorName
  /** In pixels. */
  minHeight?: number
  isLoading?: boolean
}

/** Says that there is nothing to show here, or not yet. */
export const NoContent = ({
  message,
  icon = 'inbox',
  iconColor = 'muted',
  minHeight,
  isLoading = false,
  children,
  ...box
}: NoContentProps) => (
  <Box {...box}>
    <Column pixels={minHeight}>
      <IconGlyph icon={isLoading ? 'circle-notch' : icon} color={iconColor} size="2x" spin={isLoading} />
      {message}
      {children}
    </Column>
  </Box>
)

const Column = styled('div', ownProps())<{ pixels?: number }>`
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  gap: ${space(1)};
  ${({ pixels }) => pixels !== undefined && `min-height: ${pixels}px;`}
  padding: ${space(3)};
  border-radius: ${radius()};
  background: ${surfaceBackground('NoContentYet')};
  color: ${readableColor('muted')};
  font-size: ${fontSize(1)};
  text-align: center;
`
