import styled from '@emotion/styled'
import { StyledTable } from '@/ui/table/StyledTable'
import { fontWeight } from '@/ui/theme/styles'

/** A table of hours and amounts, whose digits line up. */
export const RateTable = styled(StyledTable)`
  font-variant-numeric: tabular-nums;

  tbody th {
    font-weight: ${fontWeight('body')};
  }

  small {
    display: block;
    font-weight: ${fontWeight('body')};
  }
`
