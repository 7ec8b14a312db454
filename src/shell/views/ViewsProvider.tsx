import { type ReactNode, useCallback, useEffect, useMemo, useState } from 'react'
import { isEmptyFilter, isSameFilter } from '@/core/filter/query'
import { keepShownParam, replaceQueryParam } from '@/core/query/replaceQueryParam'
import { usePersistedQueryParam } from '@/core/query/usePersistedQueryParam'
import { useQueryParam } from '@/core/query/useQueryParam'
import { useHistory, useLocation } from '@/core/router/context'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useTenant } from '@/core/tenant/context'
import type { ViewType } from '@/domain/records/enumKeys'
import { PagePartsProvider } from '../page/pageParts'
import { useSavedViews } from './useSavedViews'
import { ViewsPageHeader } from './ViewsPageHeader'
import { ViewsContext, type ViewsContextValue } from './viewsContext'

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
  const history = useHistory()
  const { pathname } = useLocation()
  const [filter] = useQueryParam({ name: 'filter', castAs: 'Filter' })
  const [selectedId, setSelectedId] = usePersistedQueryParam({
    key: `T${tenant.id}:views:${viewKey ?? pageKey ?? 'unknown'}`,
    name: 'view',
    castAs: 'number',
    // the link of a filter says nothing about the next visit
    isEmptyChosen: isEmptyFilter(filter),
    isKnown: (id) => saved.views.some((each) => each.id === id),
  })
  const isFilterSaved = isEmptyFilter(filter) || saved.views.some((each) => isSameFilter(each.filter, filter))
  const selectView = useCallback<ViewsContextValue['selectView']>(
    (id, { isSaved = isFilterSaved } = {}) => {
      // while a view is being saved the user may go on to another page
      if (history.location.pathname !== pathname) return
      setSelectedId(id)
      // the previous view's filter would apply to this one, and be saved in it
      if (isSaved) replaceQueryParam(history, 'filter')
    },
    [setSelectedId, isFilterSaved, history, pathname],
  )
  const view = saved.views.find(({ id }) => id === selectedId)
  useShownInAddress(view?.id)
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

/** Whoever gets the link of the page sees the same view, whatever they chose last themselves. */
function useShownInAddress(viewId: number | undefined) {
  const history = useHistory()
  const { pathname, search } = useLocation()
  const [ownPath] = useState(pathname)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the menu leads to the page's bare address again
  useEffect(() => {
    // the page still shows while the next one is on its way
    if (viewId && history.location.pathname === ownPath) keepShownParam(history, 'view', String(viewId))
  }, [viewId, history, ownPath, search])
}
