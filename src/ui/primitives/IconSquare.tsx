import styled from '@emotion/styled'
import { type ColorValue, contrastColor, ownProps, radius, themeColor } from '../theme/styles'

/** Holds an icon, in the contrast colour; as large as the text around it. */
export const IconSquare = styled('span', ownProps('color'))<{ color: ColorValue }>`
  flex: none;
  display: flex;
  align-items: center;
  justify-content: center;
  width: 2em;
  height: 2em;
  border-radius: ${radius()};
  background: ${({ color, theme }) => themeColor(color)({ theme })};
  color: ${({ color, theme }) => contrastColor(color)({ theme })};
`
