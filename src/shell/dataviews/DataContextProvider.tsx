/*
 * Turns the records of a provider into the context its children read. A quick search below puts
 * its hits into state here through `setQuickSearchRecords`, and while they are set they replace
 * the given records, their count and their order. The full list stays available beside them.
 */
import { atom } from 'jotai'
import { type ReactNode, useReducer, useState } from 'react'
import { hasSameMembers, useSteadyValue } from '@/core/util/useSteadyValue'
import type { FilterOption } from '@/domain/filters/option'
import { PagePartsProvider } from '../page/pageParts'
import { DataContext, type DataContextValue } from './dataContext'
import { QuickSearch } from './QuickSearch'
import { useFilterOptionGroups } from './useFilterOptionGroups'

type OwnFields =
  | 'unfilteredRecords'
  | 'allRecords'
  | 'isQuickSearching'
  | 'setQuickSearchRecords'
  | 'searchCount'
  | 'countSearch'
  | 'filterOptions'
  | 'filterOptionGroups'
  | 'filterBarAtom'

/** What a provider of records may tell about them. */
type DataContextFields = Omit<DataContextValue, OwnFields> & Partial<Pick<DataContextValue, 'allRecords'>>

export interface DataContextProviderProps extends DataContextFields {
  /** By default those of the `FilterProvider` around it. */
  filterOptions?: readonly FilterOption[]
  children?: ReactNode
}

/** What a provider that filters and sorts records passes on as it is. */
export type PassedFields = Partial<
  Omit<DataContextProviderProps, 'records' | 'sortedRecords' | 'recordCount' | 'sortBy' | 'setSortBy'>
>

/** Hands records to the tables, lists and filter screens below it, with a search through them. */
export function DataContextProvider({ filterOptions, children, ...given }: DataContextProviderProps) {
  const quickSearchAttributes = useSteadyValue(given.quickSearchAttributes)
  const [found, setQuickSearchRecords] = useState<readonly object[]>()
  // Each call of `countSearch` adds one, whatever it is given.
  const [searchCount, countSearch] = useReducer((count: number) => count + 1, 0)
  const options = useFilterOptionGroups(filterOptions)
  // Made once per provider, so two lists on one page do not share this state.
  const [filterBarAtom] = useState(() => atom(false))
  // An empty array is truthy: a search without hits shows no records, and only undefined brings
  // back the given ones. Hits keep the order they were found in, so sorting is withdrawn
  // meanwhile.
  const fixedOrder = Boolean(found) || given.disableSorting
  // The spreads come first so that the fields below win over the given ones. With 50 records and 3
  // hits, `records` and `recordCount` tell of 3, `unfilteredRecords` still of 50.
  const context: DataContextValue = {
    ...given,
    ...options,
    filterBarAtom,
    quickSearchAttributes,
    unfilteredRecords: given.records,
    allRecords: given.allRecords ?? given.records,
    records: found ?? given.records,
    sortedRecords: found ?? given.sortedRecords,
    recordCount: found?.length ?? given.recordCount,
    isQuickSearching: Boolean(found),
    setQuickSearchRecords,
    searchCount,
    countSearch,
    sortBy: fixedOrder ? undefined : given.sortBy,
    setSortBy: fixedOrder ? undefined : given.setSortBy,
  }
  // `context` is a new object on each render; keeping the former one while its members are the
  // same spares the consumers a redraw.
  return (
    <DataContext value={useSteadyValue(context, hasSameMembers)}>
      <PagePartsProvider
        isLoading={given.isLoading}
        QuickSearch={quickSearchAttributes?.length ? QuickSearch : undefined}
      >
        {children}
      </PagePartsProvider>
    </DataContext>
  )
}
