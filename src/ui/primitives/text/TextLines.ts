import styled from '@emotion/styled'

/** A text on the lines on which someone wrote it. */
export const TextLines = styled.span`
  white-space: pre-line;
  overflow-wrap: anywhere;
`
