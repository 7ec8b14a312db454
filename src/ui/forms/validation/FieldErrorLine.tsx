/*
 * Draws one validation problem as a line in the danger colour, an icon before its text. The
 * wording comes from `ValidationMessage`, and the baseline alignment keeps the icon level with
 * that text.
 */
import styled from '@emotion/styled'
import { IconGlyph } from '../../icons/IconGlyph'
import { fontSize, readableColor } from '../../theme/styles'
import type { FieldError } from '../engine/form'
import { ValidationMessage } from './ValidationMessage'

/** One problem, below its input. */
export const FieldErrorLine = ({ error }: { error: FieldError }) => (
  <Line>
    <IconGlyph icon="exclamation-circle" inline />
    <span>
      <ValidationMessage error={error} />
    </span>
  </Line>
)

const Line = styled.div`
  display: flex;
  align-items: baseline;
  font-size: ${fontSize(1)};
  color: ${readableColor('danger')};
`
