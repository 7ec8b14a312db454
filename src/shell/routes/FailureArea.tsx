import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { space } from '@/ui/theme/styles'

/** The place of a page that can't be shown: in the middle, and to be scrolled where there is little room. */
export const FailureArea = ({ children }: { children: ReactNode }) => (
  <Area role="alert">
    <Middle>{children}</Middle>
  </Area>
)

const Area = styled.div`
  flex: 1 1 auto;
  display: flex;
  min-height: 0;
  padding: ${space(4)};
  overflow: auto;
`

const Middle = styled.div`
  width: 100%;
  margin: auto;
`
