import styled from '@emotion/styled'
import { navigationRailWidth } from './measures'

/** The column of top-level pages. */
export const NavigationRail = styled.ul`
  flex: none;
  display: flex;
  flex-direction: column;
  gap: 2px;
  width: ${navigationRailWidth}rem;
  margin: 0;
  padding: 0.25rem 0;
  overflow: hidden auto;
  overscroll-behavior: contain;
  scrollbar-width: none;
  list-style: none;

  > li {
    flex: none;
    position: relative;
  }
`
