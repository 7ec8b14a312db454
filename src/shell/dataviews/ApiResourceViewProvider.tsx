import { type ReactNode, useCallback, useEffect, useRef } from 'react'
import type { ApiGetOptions } from '@/core/api/request'
import { useFeedback } from '@/core/feedback/context'
import type { FilterQuery } from '@/core/filter/query'
import { usePageStateKey } from '@/core/query/usePageStateKey'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { LoadingOverlay } from '@/ui/primitives/LoadingOverlay'
import { DataContextProvider } from './DataContextProvider'
import type { SortBy } from './dataContext'
import { fetchAllPages } from './fetchAllPages'
import { useFilterContext } from './filterContext'
import { requireAll } from './mergeFilters'
import { type PagedApiQuery, usePagedApiQuery } from './usePagedApiQuery'
import { useStoredSortBy } from './useStoredSortBy'

interface ApiResourceViewProviderProps {
  /** As "/resources/notes" or "/compositions/shifts/shift_table". */
  uri: string
  options?: ApiGetOptions
  /** Always applies, whatever the user filters by. */
  baseFilter?: FilterQuery
  /** Until the user chooses another order. */
  defaultSortBy?: SortBy
  /** Shows the skeleton in place of the children while a request runs. */
  showLoading?: boolean
  skeleton?: ReactNode
  /** For the cells. */
  context?: unknown
  children?: ReactNode
}

const noRecords: readonly object[] = []

/** For a long list that the server filters, sorts and cuts into pages. */
export function ApiResourceViewProvider({
  uri,
  options,
  baseFilter,
  defaultSortBy,
  showLoading = false,
  skeleton = <LoadingOverlay />,
  context,
  children,
}: ApiResourceViewProviderProps) {
  const pageFilter = useFilterContext()?.filter
  const [sortBy, setSortBy] = useStoredSortBy(usePageStateKey('sortBy'), defaultSortBy)
  const filter = requireAll(baseFilter, options?.filter, pageFilter)
  const listOptions = { ...options, filter, sort: sortBy }
  const query = usePagedApiQuery<object>(uri, listOptions)
  const { records = noRecords, pageInfo, isLoading, isFetching } = query
  const steadyOptions = useSteadyValue(listOptions)
  const fetchAll = useCallback(() => fetchAllPages(uri, steadyOptions), [uri, steadyOptions])
  useErrorDialog(query.error)
  useExistingPage(query)
  return (
    <DataContextProvider
      usesApi
      isPaginated
      records={records}
      sortedRecords={records}
      recordCount={pageInfo?.totalRecords ?? records.length}
      refetch={query.refetch}
      isLoading={isLoading}
      isFetching={isFetching}
      pageInfo={pageInfo}
      currentPage={query.currentPage}
      gotoPage={query.gotoPage}
      gotoNextPage={query.gotoNextPage}
      gotoPreviousPage={query.gotoPreviousPage}
      fetchAll={fetchAll}
      context={context}
      sortBy={sortBy}
      setSortBy={setSortBy}
    >
      {showLoading && isFetching ? skeleton : children}
    </DataContextProvider>
  )
}

/** Each failure shows once, however often the screen is drawn. */
function useErrorDialog(error: Error | null) {
  const feedback = useFeedback()
  const shown = useRef<Error>(null)
  useEffect(() => {
    if (!error || error === shown.current) return
    shown.current = error
    feedback?.showError(error)
  }, [error, feedback])
}

/** A filter may leave fewer pages than the one that shows: then the last one is next. */
function useExistingPage({ pageInfo, currentPage, gotoPage, isPlaceholderData }: PagedApiQuery<object>) {
  const lastPage = isPlaceholderData ? undefined : pageInfo?.totalPages
  useEffect(() => {
    if (lastPage && currentPage > lastPage) gotoPage(lastPage)
  }, [lastPage, currentPage, gotoPage])
}
