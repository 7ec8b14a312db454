import { useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { usePageStateKey } from '@/core/query/usePageStateKey'
import { DataContextProvider, type PassedFields } from './DataContextProvider'
import type { SortBy } from './dataContext'
import { useFilterContext } from './filterContext'
import { filterRecords, sortRecords } from './sortRecords'
import { useNamesOfIds } from './useNamesOfIds'
import { useStoredSortBy } from './useStoredSortBy'
import { FilterProblemsContext } from './ValidFilterProvider'

interface DataProviderProps extends PassedFields {
  records: readonly object[]
  /** Until the user chooses another order. */
  defaultSortBy?: SortBy
  /** Shows all records, whatever the page's filter is. */
  disableFilters?: boolean
}

/** For a list of records that the page holds: filters and sorts them here. */
export function DataProvider({ records, defaultSortBy, disableFilters, ...context }: DataProviderProps) {
  const { disableSorting } = context
  const pageFilter = useFilterContext()?.filter
  const filter = disableFilters ? undefined : pageFilter
  const [sortBy, setSortBy] = useStoredSortBy(`${usePageStateKey('data-view')}:sortBy`, defaultSortBy)
  const today = useToday()
  // biome-ignore lint/correctness/useExhaustiveDependencies: a filter may say "today"
  const filtered = useMemo(() => filterRecords(records, filter), [records, filter, today])
  const getName = useNamesOfIds(sortBy?.attribute)
  const { locale } = useLocale()
  const sorted = useMemo(
    () => (disableSorting ? filtered : sortRecords(filtered, sortBy, getName, locale)),
    [filtered, sortBy, getName, locale, disableSorting],
  )
  const provider = (
    <DataContextProvider
      {...context}
      allRecords={records}
      records={sorted}
      sortedRecords={sorted}
      recordCount={sorted.length}
      sortBy={sortBy}
      setSortBy={setSortBy}
    />
  )
  // what is wrong with a filter is told where it applies
  return disableFilters ? <FilterProblemsContext value={null}>{provider}</FilterProblemsContext> : provider
}
