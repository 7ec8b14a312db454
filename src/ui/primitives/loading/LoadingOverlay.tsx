import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { type GlyphSize, IconGlyph } from '@/ui/icons/IconGlyph'
import { type ColorValue, ownProps, themeColor } from '@/ui/theme/styles'
import { TenantLogo } from '../TenantLogo'
import { LoadingColumn, LoadingMessage } from './LoadingScreen'

interface LoadingOverlayProps {
  message?: string
  size?: GlyphSize
  variant?: ColorValue
  /** Seconds before it shows. */
  delay?: number
  showTenantLogo?: boolean
}

/** Covers its positioned parent while that is busy. */
export const LoadingOverlay = ({
  message,
  size = '2x',
  variant = 'primary',
  delay = 0,
  showTenantLogo = true,
}: LoadingOverlayProps) => (
  <>
    <Veil delay={delay} />
    <Cover delay={delay} role="status">
      <LoadingColumn variant={variant}>
        {showTenantLogo && <TenantLogo height={70} margin={[0, 0, 2]} />}
        <IconGlyph icon="circle-notch" size={size} spin />
        {message && <LoadingMessage>{message}</LoadingMessage>}
      </LoadingColumn>
    </Cover>
  </>
)

const appear = keyframes`
  from {
    opacity: 0;
  }
`

const Layer = styled('div', ownProps())<{ delay: number }>`
  position: absolute;
  inset: 0;
  z-index: 100;
  border-radius: inherit;
  animation: ${appear} 300ms ${({ delay }) => delay}s backwards;
`

/** Stands apart from the content: only so it blends with the page behind it. */
const Veil = styled(Layer)`
  background: ${themeColor('pageBackground')};
  opacity: 0.77;
  mix-blend-mode: ${({ theme }) => (theme.isDarkMode ? 'darken' : 'lighten')};
`

const Cover = styled(Layer)`
  display: flex;
  align-items: center;
  justify-content: center;
`
