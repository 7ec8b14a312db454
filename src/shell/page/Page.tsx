/*
 * Puts the provider around the header, content and sidebar, because all three read the page from
 * its context. `pageHeader` goes into the header and `children` into the content, while the
 * remaining props configure the provider.
 */
import type { ReactNode } from 'react'
import { PageColumn, PageContentRow } from '@/ui/page/PageLayout'
import { PageContent } from './PageContent'
import { PageHeader } from './PageHeader'
import { PageProvider, type PageProviderProps } from './PageProvider'
import { PageSidebar } from './PageSidebar'

interface PageProps extends PageProviderProps {
  /** In the header, after the title. */
  pageHeader?: ReactNode
}

/** The frame that every screen draws itself in. */
export const Page = ({ pageHeader, children, ...props }: PageProps) => (
  <PageProvider {...props}>
    <PageColumn>
      <PageHeader>{pageHeader}</PageHeader>
      <PageContentRow>
        <PageContent>{children}</PageContent>
        <PageSidebar />
      </PageContentRow>
    </PageColumn>
  </PageProvider>
)
