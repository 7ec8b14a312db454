import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { desktopMedia, lowMedia } from '@/ui/layout/breakpoints'
import { borderLine, space, themeColor } from '@/ui/theme/styles'

interface ToolbarLayoutProps {
  toolbar: ReactNode
  /** In a bar below the content. */
  actions?: ReactNode
  children?: ReactNode
}

/**
 * Fills the height there is with a toolbar, the content and a bar of actions. Only the content scrolls; in a low
 * window all of it does, and on a laptop the actions stay in sight.
 */
export const ToolbarLayout = ({ toolbar, actions, children }: ToolbarLayoutProps) => (
  <Column>
    {toolbar}
    {children}
    {actions && <ActionBar>{actions}</ActionBar>}
  </Column>
)

const Column = styled.div`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-height: 0;
  height: 100%;
  overflow: hidden;

  ${lowMedia} {
    overflow-y: auto;

    /* what gets the focus isn't behind the actions */
    ${desktopMedia('lg')} {
      scroll-padding-bottom: 4.5rem;
    }
  }
`

const ActionBar = styled.div`
  flex: none;
  display: flex;
  flex-wrap: wrap;
  align-items: center;
  gap: ${space(2)};
  margin-top: auto;
  padding: ${space(2, 3)};
  border-top: ${borderLine};

  ${lowMedia} {
    ${desktopMedia('lg')} {
      position: sticky;
      bottom: 0;
      z-index: 1;
      background: ${themeColor('pageBackground')};
    }
  }
`
