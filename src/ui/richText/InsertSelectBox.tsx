import styled from '@emotion/styled'
import { fontSize } from '../theme/styles'

/** The room of a select in the toolbar. */
export const InsertSelectBox = styled.div`
  display: flex;
  width: 240px;
  font-size: ${fontSize(1)};
`
