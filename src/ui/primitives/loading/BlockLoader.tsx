import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { fontSize, ownProps, radius, readableColor, space, surfaceBackground } from '@/ui/theme/styles'
import { Box } from '../layout/Box'

interface BlockLoaderProps extends Omit<ComponentProps<typeof Box>, 'children'> {
  message?: string
  /** In pixels. */
  height?: number
}

/** Holds the place of a block that is being loaded. */
export function BlockLoader({ message, height = 120, ...props }: BlockLoaderProps) {
  const { t } = useI18n('components.block-loader')
  return (
    <Block role="status" pixels={height} {...props}>
      <IconGlyph icon="circle-notch" size="2x" spin />
      {message ?? t('message')}
    </Block>
  )
}

const Block = styled(Box, ownProps('fill', 'fontSize', 'border'))<{ pixels: number }>`
  display: flex;
  flex-direction: column;
  align-items: center;
  justify-content: center;
  gap: ${space(1)};
  flex: 0 0 ${({ pixels }) => pixels}px;
  height: ${({ pixels }) => pixels}px;
  min-height: 120px;
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  color: ${readableColor('muted')};
  font-size: ${fontSize(1)};
`
