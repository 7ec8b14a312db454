import styled from '@emotion/styled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { fontWeight, ownProps, variantColor } from '@/ui/theme/styles'

/** Words that stand out in a text. */
export const Emphasis = styled('strong', ownProps())<{ variant?: ThemeColorName }>`
  color: ${variantColor()};
  font-weight: ${fontWeight('bold')};
`
