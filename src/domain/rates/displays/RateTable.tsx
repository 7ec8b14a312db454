import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { StyledTable } from '@/ui/table/StyledTable'
import { fontWeight } from '@/ui/theme/styles'

/** A table of hours and amounts, whose digits line up; scrolls where it is too wide. */
export const RateTable = (props: ComponentProps<typeof StyledTable>) => (
  <Scroller>
    <Table fluid compact {...props} />
  </Scroller>
)

const Scroller = styled.div`
  overflow-x: auto;
`

const Table = styled(StyledTable)`
  font-variant-numeric: tabular-nums;

  tbody th {
    font-weight: ${fontWeight('body')};
  }

  small {
    display: block;
    font-weight: ${fontWeight('body')};
  }
`
