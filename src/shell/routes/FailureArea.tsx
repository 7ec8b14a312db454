import styled from '@emotion/styled'
import { type ReactNode, useEffect } from 'react'
import { space } from '@/ui/theme/styles'
import { usePageContext } from '../page/context'
import { useSetDocumentTitle } from '../page/documentTitle'
import { UnseenPageTitle } from '../page/UnseenPageTitle'
import { usePageTitle } from './usePageTitle'

/** The place of a page that can't be shown: in the middle, and to be scrolled where there is little room. */
export function FailureArea({ children }: { children: ReactNode }) {
  const setDocumentTitle = useSetDocumentTitle()
  const isInPage = usePageContext() !== null
  // what only the screen could have named stays out
  const title = usePageTitle()?.replace(/:? *\{\{\w+\}\}/g, '') || 'Foutmelding'
  useEffect(() => {
    // a page around it has named the tab, and doesn't do so again once its content is there
    if (!isInPage) setDocumentTitle(title, 'exclamation-triangle')
  }, [isInPage, setDocumentTitle, title])
  return (
    <>
      {!isInPage && <UnseenPageTitle title={title} />}
      <Area role="alert">
        <Middle>{children}</Middle>
      </Area>
    </>
  )
}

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
