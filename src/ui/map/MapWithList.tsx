import styled from '@emotion/styled'
import { mobileMedia } from '../layout/breakpoints'
import { ownProps } from '../theme/styles'

/** A map and a list of what is on it, beside each other; on small screens the list is below the map. */
export const MapWithListContainer = styled('div', ownProps('inline'))<{
  /** A fixed height in place of the available space. */
  inline?: boolean
}>`
  display: flex;
  overflow: hidden;
  ${({ inline }) => (inline ? 'flex: none; height: 240px;' : 'flex: 1 1 auto; min-height: 0;')}

  ${mobileMedia} {
    flex-direction: column-reverse;
    ${({ inline }) => inline && 'height: auto; max-height: 480px;'}
  }
`

export const MapListBox = styled('div', ownProps('fill'))<{
  /** Takes the free width. */
  fill?: boolean
}>`
  flex: ${({ fill }) => (fill ? '1 1 auto' : '0 0 320px')};
  min-width: 0;
  overflow: hidden auto;

  ${mobileMedia} {
    flex: 1 1 auto;
  }
`

export const MapBox = styled.div`
  flex: 1 1 0;
  min-width: 0;

  ${mobileMedia} {
    flex: 0 0 240px;
  }
`
