/*
 * Gives the selects of the quick filters one fixed width.
 */
import styled from '@emotion/styled'

export const SelectBox = styled.div`
  display: flex;
  width: 200px;
`
