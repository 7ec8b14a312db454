import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import { IconGlyph } from '../icons/IconGlyph'
import { hoverMedia } from '../layout/breakpoints'
import { readableColor, space } from '../theme/styles'

/** Opens what lies under an input, for the mouse: the input does the same for the keyboard. */
export const ChevronButton = (props: ComponentProps<'button'>) => (
  <Chevron type="button" tabIndex={-1} aria-hidden {...props}>
    <IconGlyph icon="chevron-down" />
  </Chevron>
)

const Chevron = styled.button`
  flex: none;
  align-self: stretch;
  padding: ${space(0, 1)};
  color: ${readableColor('muted')};
  font-size: 0.85em;
  cursor: pointer;

  ${hoverMedia} {
    &:hover {
      color: ${readableColor('primary')};
    }
  }
`
