import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useIsLowWindow } from '@/ui/layout/useIsLowWindow'
import { ownProps, type SpaceProps, spaceProp } from '@/ui/theme/styles'

interface PanelProps extends Pick<SpaceProps, 'padding' | 'gap'> {
  header?: ReactNode
  footer?: ReactNode
  /** The footer comes after the rest, where it would leave that no room; by default in a very low window. */
  footerScrolls?: boolean
  children?: ReactNode
}

/** Fills its parent: the header and the footer stay in sight, what is between them scrolls. */
export function Panel({ header, footer, footerScrolls, children, ...body }: PanelProps) {
  const isVeryLow = useIsLowWindow(320)
  const scrolls = footerScrolls ?? isVeryLow
  return (
    <Column>
      {header && <Edge>{header}</Edge>}
      <Body {...body}>
        {children}
        {scrolls && footer}
      </Body>
      {footer && !scrolls && <Edge data-foot-buttons>{footer}</Edge>}
    </Column>
  )
}

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  height: 100%;
  min-height: 0;
  min-width: 0;
`

const Edge = styled.div`
  flex: none;
`

const Body = styled('div', ownProps())<SpaceProps>`
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  gap: ${spaceProp('gap')};
  min-height: 0;
  padding: ${spaceProp('padding')};
  overflow: auto;

  > * {
    flex-shrink: 0;
  }
`
