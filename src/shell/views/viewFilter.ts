import { isEqual } from 'es-toolkit'
import { useCallback } from 'react'
import { isEmptyFilter } from '@/core/filter/query'
import { useFilterContext } from '../dataviews/filterContext'
import { useViewsContext } from './viewsContext'

/** Whether the filter in force is another than that of the selected view. */
export function useIsViewFilterModified(): boolean {
  const views = useViewsContext()
  const filter = useFilterContext()?.filter
  if (!views) return false
  // without conditions all filters are the same
  if (isEmptyFilter(filter)) return !isEmptyFilter(views.view?.filter)
  return !isEqual(filter, views.view?.filter)
}

/** Puts the selected view's own filter back. */
export function useResetViewFilter(): () => void {
  const hasView = Boolean(useViewsContext()?.view)
  const setFilter = useFilterContext()?.setFilter
  return useCallback(() => {
    if (hasView) setFilter?.()
  }, [hasView, setFilter])
}
