import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useSyncContext } from '@/core/store/context'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { PullToRefresh } from '../PullToRefresh'
import { usePageContext } from './context'
import { useIsContentDrawn } from './useIsContentDrawn'

/** The place of a page's content, which scrolls and centres as the page says. */
export function PageContent({ children }: { children?: ReactNode }) {
  const page = usePageContext()
  const { scroll = false, centered = false, pullUpToRefresh = false, isNested = false } = page ?? {}
  const isDrawn = useIsContentDrawn(isNested)
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const store = useSyncContext()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const isPullable = store !== null && isTouchOrSmall && Boolean(pullUpToRefresh)
  const hasInnerTitle = Boolean(page?.isNested && page.hasOwnTitle && !isTouchOrSmall)
  // the same elements on every screen: what was typed outlives a window that is made smaller
  return (
    <PullToRefresh
      {...(typeof pullUpToRefresh === 'object' && pullUpToRefresh)}
      isPullable={isPullable}
      scrolls={isPullable || scroll}
      onRefresh={async () => store?.sync(!isStaff)}
    >
      <BelowHeading hasHeading={hasInnerTitle}>
        {isDrawn && (centered ? <Middle>{children}</Middle> : children)}
      </BelowHeading>
    </PullToRefresh>
  )
}

/** Automatic margins keep the top within reach where the content is higher than its place. */
const Middle = styled.div`
  max-width: 100%;
  margin: auto;
`
