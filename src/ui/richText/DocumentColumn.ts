import styled from '@emotion/styled'
import { fontFamily, ownProps, readableColor, type SpaceProps, spaceProp } from '../theme/styles'
import { richTextStyles } from './styles'

/** The blocks of a formatted text that is shown. */
export const DocumentColumn = styled('div', ownProps())<SpaceProps>`
  display: flex;
  flex-direction: column;
  gap: ${spaceProp('gap', 2)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding')};
  ${richTextStyles}

  .data-field {
    font-family: ${fontFamily('fixedWidth')}, monospace;
    font-size: 0.9em;
    line-height: 1;
    color: ${readableColor('tertiary')};

    &::before {
      content: '{';
    }

    &::after {
      content: '}';
    }
  }
`
