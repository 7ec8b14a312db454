import styled from '@emotion/styled'
import { ownProps } from '../theme/styles'

/** A map and a list of what is on it, beside each other. */
export const MapWithListContainer = styled('div', ownProps('inline'))<{
  /** A fixed height in place of the available space. */
  inline?: boolean
}>`
  display: flex;
  overflow: hidden;
  ${({ inline }) => (inline ? 'flex: none; height: 240px;' : 'flex: 1 1 auto; min-height: 0;')}
`

export const MapListBox = styled('div', ownProps('fill'))<{
  /** Takes the free width. */
  fill?: boolean
}>`
  flex: ${({ fill }) => (fill ? '1 1 auto' : '0 0 320px')};
  min-width: 0;
  overflow: hidden auto;
`

export const MapBox = styled.div`
  flex: 1 1 0;
  min-width: 0;
`
