import styled from '@emotion/styled'
import { type ColorValue, ownProps, readableColorPropStyle } from '@/ui/theme/styles'

export const SmallText = styled('small', ownProps('color'))<{ muted?: boolean; color?: ColorValue }>`
  ${({ muted, color, theme }) => readableColorPropStyle({ theme, color: muted ? 'muted' : color })}
`
