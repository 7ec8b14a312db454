/*
 * Cuts a text into plain and marked pieces by pairs of indices, both ends included.
 */
import styled from '@emotion/styled'
import { readableColor } from '../theme/styles'
import type { MatchRange } from './option'

interface HighlightedTextProps {
  text: string
  ranges?: readonly MatchRange[]
}

/** A text with stretches of it marked. */
export function HighlightedText({ text, ranges = [] }: HighlightedTextProps) {
  // Each gap starts just after the range before it, so ranges must rise without overlapping:
  // 'Barman' with [[0, 2]] gives '', a marked 'Bar' and 'man'.
  return (
    <>
      {ranges.map(([first, last], index) => [
        text.slice((ranges[index - 1]?.[1] ?? -1) + 1, first),
        <Mark key={first}>{text.slice(first, last + 1)}</Mark>,
      ])}
      {text.slice((ranges.at(-1)?.[1] ?? -1) + 1)}
    </>
  )
}

const Mark = styled.mark`
  background: none;
  color: ${readableColor('primary')};
  font-weight: 600;
`
