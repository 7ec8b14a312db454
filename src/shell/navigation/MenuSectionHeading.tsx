import styled from '@emotion/styled'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { fontSize, headingFontStyle, space } from '@/ui/theme/styles'

/** Above a group of entries in a sub-menu. */
export const MenuSectionHeading = styled(LevelledHeading)`
  margin: ${space(3, 0, 0)};
  ${headingFontStyle}
  font-size: ${fontSize(0)};
  letter-spacing: 0.03em;
  text-transform: uppercase;
  opacity: 0.9;
`
