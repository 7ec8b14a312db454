import { useMemo } from 'react'
import { useToday } from '@/core/dates/useToday'
import type { FilterQuery } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { usePageStateKey } from '@/core/query/usePageStateKey'
import { useSyncResource } from '@/core/store/readers'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { isSameValue } from '@/core/util/lists'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import { DataContextProvider, type PassedFields } from './DataContextProvider'
import type { SortBy } from './dataContext'
import { useFilterContext } from './filterContext'
import { filterRecords, sortRecords } from './sortRecords'
import { useNamesOfIds } from './useNamesOfIds'
import { useStoredSortBy } from './useStoredSortBy'

interface ResourceViewProviderProps<Name extends SyncedResourceName> extends PassedFields {
  resource: Name
  /** Always applies, whatever the user filters by. */
  baseFilter?: FilterQuery
  /** Adds to each record what the list shows beside its own fields. Keep the function the same. */
  enrich?: (record: SyncedRecords[Name]) => object
  /** Until the user chooses another order. */
  defaultSortBy?: SortBy
}

/** For the records of a resource in the store: filters and sorts them here. */
export function ResourceViewProvider<Name extends SyncedResourceName>({
  resource,
  baseFilter: givenBaseFilter,
  enrich,
  defaultSortBy,
  ...context
}: ResourceViewProviderProps<Name>) {
  const all = useSyncResource(resource)
  const filter = useFilterContext()?.filter
  const baseFilter = useSteadyValue(givenBaseFilter)
  const [sortBy, setSortBy] = useStoredSortBy(
    `${usePageStateKey('sync-resource-view')}:sortBy`,
    defaultSortBy,
  )
  const today = useToday()
  // apart, so that typing in a filter doesn't enrich the records again
  // biome-ignore lint/correctness/useExhaustiveDependencies: a filter may say "today"
  const filtered = useMemo(() => filterRecords(all, baseFilter), [all, baseFilter, today])
  // most changes in the store are of other records
  const base = useSteadyValue(filtered, isSameValue)
  const enriched = useMemo((): readonly object[] => (enrich ? base.map(enrich) : base), [base, enrich])
  // biome-ignore lint/correctness/useExhaustiveDependencies: a filter may say "today"
  const records = useMemo(() => filterRecords(enriched, filter), [enriched, filter, today])
  const getName = useNamesOfIds(sortBy?.attribute)
  const { locale } = useLocale()
  const sortedRecords = useMemo(
    () => sortRecords(records, sortBy, getName, locale),
    [records, sortBy, getName, locale],
  )
  return (
    <DataContextProvider
      allRecords={enriched}
      records={records}
      recordCount={records.length}
      sortedRecords={sortedRecords}
      sortBy={sortBy}
      setSortBy={setSortBy}
      {...context}
    />
  )
}
