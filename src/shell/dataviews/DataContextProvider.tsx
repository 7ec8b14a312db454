import { type ReactNode, useMemo, useState } from 'react'
import type { FilterOption } from '@/domain/filters/option'
import { PagePartsProvider } from '../page/pageParts'
import { DataContext, type DataContextValue } from './dataContext'
import { QuickSearch } from './QuickSearch'
import { useFilterOptionGroups } from './useFilterOptionGroups'

type OwnFields =
  | 'unfilteredRecords'
  | 'isQuickSearching'
  | 'setQuickSearchRecords'
  | 'filterOptions'
  | 'filterOptionGroups'

/** What a provider of records may tell about them. */
export type DataContextFields = Omit<DataContextValue, OwnFields>

export interface DataContextProviderProps extends DataContextFields {
  /** By default those of the `FilterProvider` around it. */
  filterOptions?: readonly FilterOption[]
  children?: ReactNode
}

/** Hands records to the tables, lists and filter screens below it, with a search through them. */
export function DataContextProvider({ filterOptions, children, ...given }: DataContextProviderProps) {
  const { quickSearchAttributes, isLoading } = given
  const [found, setQuickSearchRecords] = useState<readonly object[]>()
  const options = useFilterOptionGroups(filterOptions)
  const fixedOrder = Boolean(found) || given.disableSorting
  const context: DataContextValue = {
    ...given,
    ...options,
    unfilteredRecords: given.records,
    records: found ?? given.records,
    sortedRecords: found ?? given.sortedRecords,
    recordCount: found?.length ?? given.recordCount,
    isQuickSearching: Boolean(found),
    setQuickSearchRecords,
    sortBy: fixedOrder ? undefined : given.sortBy,
    setSortBy: fixedOrder ? undefined : given.setSortBy,
  }
  return (
    <DataContext value={useSameWhileEqual(context)}>
      <PagePartsProvider
        isLoading={isLoading}
        QuickSearch={quickSearchAttributes?.length ? QuickSearch : undefined}
      >
        {children}
      </PagePartsProvider>
    </DataContext>
  )
}
