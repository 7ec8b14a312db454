import styled from '@emotion/styled'
import type { ValueDisplayProps } from './valueDisplay'

/** The answer to a question. */
export const TextValueDisplay = ({ field }: ValueDisplayProps) => <Line>{field.value}</Line>

const Line = styled.div`
  font-size: 11px;
  line-height: 1.1;
`
