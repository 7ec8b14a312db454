import styled from '@emotion/styled'
import { space } from '@/ui/theme/styles'

/** A label with an icon or photo before its texts. */
export const LabelLine = styled.span`
  display: inline-flex;
  align-items: center;
  gap: ${space(1)};
  max-width: 100%;
  vertical-align: middle;
`

/** Texts below each other. */
export const LabelTexts = styled.span`
  display: flex;
  flex-direction: column;
  align-items: flex-start;
  min-width: 0;
`
