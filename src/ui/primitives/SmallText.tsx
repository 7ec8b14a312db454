import styled from '@emotion/styled'
import { type ColorValue, colorPropStyle, ownProps } from '../theme/styles'

export const SmallText = styled('small', ownProps('color'))<{ muted?: boolean; color?: ColorValue }>`
  ${({ muted, color, theme }) => colorPropStyle({ theme, color: muted ? 'muted' : color })}
`
