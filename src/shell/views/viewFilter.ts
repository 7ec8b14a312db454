import { useCallback } from 'react'
import { isSameFilter } from '@/core/filter/query'
import { useFilterContext } from '../dataviews/filterContext'
import { useViewsContext } from './viewsContext'

/** Whether the filter in force is another than that of the selected view. */
export function useIsViewFilterModified(): boolean {
  const views = useViewsContext()
  const filter = useFilterContext()?.filter
  return views !== null && !isSameFilter(filter, views.view?.filter)
}

/** Puts the selected view's own filter back. */
export function useResetViewFilter(): () => void {
  const hasView = Boolean(useViewsContext()?.view)
  const setFilter = useFilterContext()?.setFilter
  return useCallback(() => {
    if (hasView) setFilter?.()
  }, [hasView, setFilter])
}
