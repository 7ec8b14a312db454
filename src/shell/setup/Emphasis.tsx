import styled from '@emotion/styled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { fontWeight, ownProps, readableColor } from '@/ui/theme/styles'

/** Words that stand out in a text. */
export const Emphasis = styled('strong', ownProps())<{ variant?: ThemeColorName }>`
  color: ${({ variant, theme }) => (variant ? readableColor(variant)({ theme }) : 'inherit')};
  font-weight: ${fontWeight('bold')};
`
