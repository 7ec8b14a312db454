import { type ComponentType, createContext, type ReactNode, useContext, useMemo } from 'react'
import type { IconName } from '@/ui/icons/iconNames'

/** What the providers of a page's records have for its header. */
export interface PageParts {
  /** Searches the records; absent when there is nothing to search in. */
  QuickSearch?: ComponentType<{ placeholder: string }>
  /** Takes the title's place, and sets the document title on large screens. */
  ViewsPageHeader?: ComponentType<{ pageTitle: string; pageIcon?: IconName }>
}

const PagePartsContext = createContext<PageParts>({})

export const usePageParts = (): PageParts => useContext(PagePartsContext)

/** Apart from the rest, which stays as it is while records come and go. */
const PageIsLoadingContext = createContext<boolean | undefined>(undefined)

/** Whether the page's records are on their way; undefined where nothing tells. */
export const usePageIsLoading = (): boolean | undefined => useContext(PageIsLoadingContext)

/** Adds to the parts that the providers around it have given. Stands outside the `Page`. */
export function PagePartsProvider({
  isLoading,
  QuickSearch,
  ViewsPageHeader,
  children,
}: PageParts & { isLoading?: boolean; children: ReactNode }) {
  const outer = usePageParts()
  const outerIsLoading = usePageIsLoading()
  const parts = useMemo(
    () => ({
      QuickSearch: QuickSearch ?? outer.QuickSearch,
      ViewsPageHeader: ViewsPageHeader ?? outer.ViewsPageHeader,
    }),
    [outer, QuickSearch, ViewsPageHeader],
  )
  return (
    <PageIsLoadingContext value={isLoading ?? outerIsLoading}>
      <PagePartsContext value={parts}>{children}</PagePartsContext>
    </PageIsLoadingContext>
  )
}
