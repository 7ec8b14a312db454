import styled from '@emotion/styled'
import { space } from '@/ui/theme/styles'

/** The two ends of a range, below each other. */
export const RangeFields = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};
`
