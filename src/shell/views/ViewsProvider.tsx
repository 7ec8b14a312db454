import { type ReactNode, useMemo } from 'react'
import { usePersistedQueryParam } from '@/core/query/usePersistedQueryParam'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useTenant } from '@/core/tenant/context'
import type { ViewType } from '@/domain/records/enumKeys'
import { PagePartsProvider } from '../page/pageParts'
import { useSavedViews } from './useSavedViews'
import { ViewsPageHeader } from './ViewsPageHeader'
import { ViewsContext } from './viewsContext'

interface ViewsProviderProps {
  type: ViewType
  /** Where the last selected view is kept; by default apart for each page. */
  viewKey?: string
  children?: ReactNode
}

/** Gives a page its saved views, with a select for them in the page's header. Stands outside the `Page`. */
export function ViewsProvider({ type, viewKey, children }: ViewsProviderProps) {
  const { tenant } = useTenant()
  const pageKey = usePageRoute()?.route.key
  const saved = useSavedViews(type)
  const [selectedId, selectView] = usePersistedQueryParam({
    key: `T${tenant.id}:views:${viewKey ?? pageKey ?? 'unknown'}`,
    name: 'view',
    castAs: 'number',
  })
  const view = saved.views.find(({ id }) => id === selectedId)
  const context = useMemo(
    () => ({ viewType: type, viewKey, selectView, saved, view }),
    [type, viewKey, selectView, saved, view],
  )
  return (
    <ViewsContext value={context}>
      <PagePartsProvider ViewsPageHeader={ViewsPageHeader}>{children}</PagePartsProvider>
    </ViewsContext>
  )
}
