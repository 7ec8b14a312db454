import styled from '@emotion/styled'
import { type ColorValue, ownProps, space, themeColor } from '@/ui/theme/styles'

/** A rule between sections. */
export const SectionDivider = styled('hr', ownProps('color'))<{ color?: ColorValue }>`
  flex: none;
  width: 100%;
  height: 2px;
  margin: ${space(3, 0)};
  border: none;
  background: ${({ color = 'border', theme }) => themeColor(color)({ theme })};
  opacity: 0.25;
`
