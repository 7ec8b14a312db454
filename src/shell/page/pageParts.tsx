import { type ComponentType, createContext, type ReactNode, useContext, useMemo } from 'react'
import type { IconName } from '@/ui/icons/iconNames'

/** What the providers of a page's records have for its header. */
export interface PageParts {
  /** Absent where nothing tells whether the records are loading. */
  isLoading?: boolean
  /** Searches the records; absent when there is nothing to search in. */
  QuickSearch?: ComponentType<{ placeholder: string }>
  /** Takes the title's place, and sets the document title on large screens. */
  ViewsPageHeader?: ComponentType<{ pageTitle: string; pageIcon?: IconName }>
}

const PagePartsContext = createContext<PageParts>({})

export const usePageParts = (): PageParts => useContext(PagePartsContext)

/** Adds to the parts that the providers around it have given. Stands outside the `Page`. */
export function PagePartsProvider({
  isLoading,
  QuickSearch,
  ViewsPageHeader,
  children,
}: PageParts & { children: ReactNode }) {
  const outer = usePageParts()
  const parts = useMemo(
    () => ({
      isLoading: isLoading ?? outer.isLoading,
      QuickSearch: QuickSearch ?? outer.QuickSearch,
      ViewsPageHeader: ViewsPageHeader ?? outer.ViewsPageHeader,
    }),
    [outer, isLoading, QuickSearch, ViewsPageHeader],
  )
  return <PagePartsContext value={parts}>{children}</PagePartsContext>
}
