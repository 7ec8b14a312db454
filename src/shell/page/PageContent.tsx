import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useSyncContext } from '@/core/store/context'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { ownProps } from '@/ui/theme/styles'
import { PullToRefresh } from '../PullToRefresh'
import { usePageContext } from './context'

/** The place of a page's content, which scrolls and centres as the page says. */
export function PageContent({ children }: { children?: ReactNode }) {
  const { scroll = false, centered = false, pullUpToRefresh = false } = usePageContext() ?? {}
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const store = useSyncContext()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const content = centered ? <Middle>{children}</Middle> : children
  if (!store || !isTouchOrSmall || !pullUpToRefresh) return <Content scrolls={scroll}>{content}</Content>
  return (
    <PullToRefresh {...(pullUpToRefresh !== true && pullUpToRefresh)} onRefresh={() => store.sync(!isStaff)}>
      {content}
    </PullToRefresh>
  )
}

const Content = styled('div', ownProps())<{ scrolls: boolean }>`
  position: relative;
  flex: 1 1 0;
  display: flex;
  flex-direction: column;
  min-width: 0;
  min-height: 0;
  overflow: ${({ scrolls }) => (scrolls ? 'hidden auto' : 'hidden')};
`

/** Automatic margins keep the top within reach where the content is higher than its place. */
const Middle = styled.div`
  max-width: 100%;
  margin: auto;
`
