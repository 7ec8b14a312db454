import styled from '@emotion/styled'
import { fontSize, ownProps, type SpaceProps, spaceProp } from '../theme/styles'

interface ToolbarRowProps extends SpaceProps {
  /** Takes the free space, and scrolls sideways when that is too little. */
  grow?: boolean
  wrap?: boolean
  column?: boolean
}

/** A row of controls. */
export const ToolbarRow = styled('div', ownProps('wrap'))<ToolbarRowProps>`
  display: flex;
  flex-flow: ${({ column, wrap }) => `${column ? 'column' : 'row'} ${wrap ? 'wrap' : 'nowrap'}`};
  align-items: ${({ column }) => (column ? 'flex-start' : 'center')};
  gap: ${spaceProp('gap', 2)};
  margin: ${spaceProp('margin')};
  padding: ${spaceProp('padding', [2, 0])};
  font-size: ${fontSize(1)};
  ${({ grow }) => (grow ? 'flex: 1 1 auto; min-width: 0; overflow: auto hidden;' : 'overflow: visible;')}
`
