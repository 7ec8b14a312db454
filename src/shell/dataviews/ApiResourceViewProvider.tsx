import { camelCase } from 'es-toolkit'
import { type ReactNode, useCallback, useEffect, useMemo, useRef } from 'react'
import type { ApiGetOptions } from '@/core/api/request'
import { useFeedback } from '@/core/feedback/context'
import type { FilterQuery } from '@/core/filter/query'
import { usePageStateKey } from '@/core/query/usePageStateKey'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { LoadingOverlay } from '@/ui/primitives/loading/LoadingOverlay'
import { DataContextProvider } from './DataContextProvider'
import type { RecordSource, SortBy } from './dataContext'
import { fetchAllPages, fetchRecords } from './fetchAllPages'
import { useFilterContext } from './filterContext'
import { requireAll } from './mergeFilters'
import { type PagedApiQuery, usePagedApiQuery } from './usePagedApiQuery'
import { useReadAfterChanges } from './useReadAfterChanges'
import { useStoredSortBy } from './useStoredSortBy'

interface ApiResourceViewProviderProps {
  /** As "/resources/notes" or "/compositions/shifts/shift_table". */
  uri: string
  options?: ApiGetOptions
  /** Always applies, whatever the user filters by. */
  baseFilter?: FilterQuery
  /** The store's names for what the list shows; by default what its address begins with. */
  resources?: readonly string[]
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

/** "/resources/shift_alerts" is about "shiftAlerts". */
const listResources = (uri: string) => [camelCase(uri.split('/')[2] ?? '')]

/** For a long list that the server filters, sorts and cuts into pages. */
export function ApiResourceViewProvider({
  uri,
  options,
  baseFilter,
  resources,
  defaultSortBy,
  showLoading = false,
  skeleton = <LoadingOverlay />,
  context,
  children,
}: ApiResourceViewProviderProps) {
  const pageFilter = useFilterContext()?.filter
  const [sortBy, setSortBy] = useStoredSortBy(usePageStateKey('sortBy'), defaultSortBy)
  const ownFilter = requireAll(baseFilter, options?.filter)
  const filter = requireAll(ownFilter, pageFilter)
  const listOptions = { ...options, filter, sort: sortBy }
  const query = usePagedApiQuery<object>(uri, listOptions)
  const { records = noRecords, pageInfo, isLoading, isFetching } = query
  const steadyOptions = useSteadyValue(listOptions)
  const fetchAll = useCallback(() => fetchAllPages(uri, steadyOptions), [uri, steadyOptions])
  const source = useRecordSource(uri, { ...options, filter: ownFilter, search: undefined }, resources)
  useReadAfterChanges({ read: query.read, resources: source.resources, isPaused: isFetching })
  useErrorDialog(query.error)
  useExistingPage(query)
  return (
    <DataContextProvider
      usesApi
      isPaginated
      records={records}
      sortedRecords={records}
      source={source}
      recordCount={pageInfo?.totalRecords ?? records.length}
      refetch={query.refetch}
      isLoading={isLoading && !query.isOutdated}
      isFetching={isFetching}
      isOutdated={query.isOutdated}
      error={query.error}
      pageInfo={pageInfo}
      shownList={query.shownList}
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

function useRecordSource(
  uri: string,
  givenOptions: ApiGetOptions,
  givenResources: readonly string[] = listResources(uri),
): RecordSource {
  const options = useSteadyValue(givenOptions)
  const resources = useSteadyValue(givenResources)
  return useMemo(
    () => ({
      resources,
      describeRead: (ids) => ({
        queryKey: ['records', uri, options, ids],
        queryFn: () => fetchRecords(uri, options, ids),
      }),
    }),
    [uri, options, resources],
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
function useExistingPage({ pageInfo, currentPage, gotoPage, isOutdated }: PagedApiQuery<object>) {
  const lastPage = isOutdated ? undefined : pageInfo?.totalPages
  useEffect(() => {
    if (lastPage && currentPage > lastPage) gotoPage(lastPage)
  }, [lastPage, currentPage, gotoPage])
}
