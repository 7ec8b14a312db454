import styled from '@emotion/styled'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { type ColorValue, fontSize, ownProps, readableColor, space } from '@/ui/theme/styles'
import { CenteredContent } from '../layout/CenteredContent'
import { TenantLogo } from '../TenantLogo'

interface LoadingScreenProps {
  message?: string
  variant?: ColorValue
}

/** Fills its parent while there is nothing else to show. */
export const LoadingScreen = ({ message, variant = 'primary' }: LoadingScreenProps) => (
  <CenteredContent>
    <LoadingColumn variant={variant} role="status">
      <TenantLogo height={50} margin={[0, 0, 2]} />
      <IconGlyph icon="circle-notch" size="2x" spin />
      <LoadingMessage muted>{message}</LoadingMessage>
    </LoadingColumn>
  </CenteredContent>
)

export const LoadingColumn = styled('div', ownProps())<{ variant: ColorValue }>`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(2)};
  color: ${({ variant, theme }) => readableColor(variant)({ theme })};
`

/** Keeps its place while the message changes. */
export const LoadingMessage = styled('div', ownProps())<{ muted?: boolean }>`
  width: max-content;
  min-width: 160px;
  max-width: min(320px, 90vw);
  min-height: 2em;
  text-align: center;
  font-size: ${fontSize(1)};
  ${({ muted, theme }) => muted && `color: ${readableColor('muted')({ theme })};`}
`
