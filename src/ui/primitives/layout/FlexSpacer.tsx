import styled from '@emotion/styled'

/** Takes the space that is left in a row. */
export const FlexSpacer = styled.div`
  flex: 1 1 auto;
`
