import styled from '@emotion/styled'
import { Suspense, useEffect } from 'react'
import type { PageDefinition } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'
import { lowMedia } from '@/ui/layout/breakpoints'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'
import { ownProps } from '@/ui/theme/styles'
import { scrollAboveSelectionBar } from '../dataviews/selection/selectionAction'
import { usePageContext } from '../page/context'
import { PageErrorBoundary } from '../routes/PageErrorBoundary'
import { PageScreen } from '../routes/PageScreen'
import { usePageTitle } from '../routes/usePageTitle'

/** Adds the title of a sub-page to that of the page around it, while it shows. */
function useSubTitle(title: string | null | undefined | false) {
  const { setSubTitle, unsetSubTitle } = usePageContext() ?? {}
  useEffect(() => {
    if (!title) return
    setSubTitle?.(title)
    return () => unsetSubTitle?.(title)
  }, [title, setSubTitle, unsetSubTitle])
}

/** One sub-page, which gets the records of the page around it. */
export function SubPage({ page }: { page: PageDefinition }) {
  const pageTitle = usePageTitle(page.titleKey ?? page.key)
  useSubTitle(!page.hideSubPageTitle && (page.title ?? pageTitle))
  const resources = usePageRoute()?.resources
  return (
    <SubPageBox scrolls={page.scroll}>
      <PageErrorBoundary>
        <Suspense fallback={<LoadingScreen />}>
          <PageScreen page={page} resources={resources} />
        </Suspense>
      </PageErrorBoundary>
    </SubPageBox>
  )
}

const SubPageBox = styled('div', ownProps())<{ scrolls?: boolean }>`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
  overflow: ${({ scrolls }) => (scrolls ? 'hidden auto' : 'hidden')};

  ${lowMedia} {
    overflow-y: auto;
    ${scrollAboveSelectionBar}
  }
`
