import type { PrimitiveAtom } from 'jotai'
import { createContext, useContext } from 'react'
import type { PageInfo } from '@/core/api/response'
import type { SelectionKey } from '@/ui/selection/selectionRules'
import type { FilterOptionGroup, LabeledFilterOption } from './filterContext'

/** How records of a list are read again of which the page holds a part. */
export interface RecordSource<Row extends object = object> {
  /** The names that the store has for what they show. */
  resources: readonly string[]
  /** Reads records by their ids, whatever page and filter show. */
  describeRead: (ids: readonly SelectionKey[]) => {
    queryKey: readonly unknown[]
    queryFn: () => Promise<readonly Row[]>
  }
}

export interface SortBy {
  /** Dotted path into the record. */
  attribute: string
  direction: 'asc' | 'desc'
}

/** What lists, tables and filter screens show; a provider above them fills it. */
export interface DataContextValue<Row extends object = object> {
  /** While searching, what was found. */
  records: readonly Row[]
  /** In the order of the screen. */
  sortedRecords: readonly Row[]
  /** What a search looks through. */
  unfilteredRecords: readonly Row[]
  /** What the page holds, whatever the user filters by; by default `unfilteredRecords`. */
  allRecords: readonly Row[]
  /** Absent where the page holds all there are. */
  source?: RecordSource<Row>
  /** All there are, also on the other pages. */
  recordCount: number
  isQuickSearching: boolean
  /** Shows these in place of the provider's records, until called with none. */
  setQuickSearchRecords: (records: readonly object[] | undefined) => void
  /** Another number after each search that the user typed. */
  searchCount: number
  countSearch: () => void
  sortBy?: SortBy
  /** Absent where the order can't be changed now. */
  setSortBy?: (sortBy: SortBy | undefined) => void
  filterOptions: readonly LabeledFilterOption[]
  filterOptionGroups: readonly FilterOptionGroup[]
  /** Whether a bar of small inputs tells what the records are filtered by. No row has to know, so an atom. */
  filterBarAtom: PrimitiveAtom<boolean>
  /** Dotted paths of the fields that a search looks in. */
  quickSearchAttributes?: readonly string[]
  disableSorting?: boolean
  /** There are no records yet. */
  isLoading?: boolean
  /** The records are of another filter, order or page, until their own are there. */
  isOutdated?: boolean
  /** Why the last read brought none; what was read before may still show. */
  error?: Error | null
  isFetching?: boolean
  refetch?: () => unknown
  usesApi?: boolean
  isPaginated?: boolean
  pageInfo?: PageInfo
  /** Another text once the records of another search, order or filter show. */
  shownList?: string
  /** From 1. */
  currentPage?: number
  gotoPage?: (page: number) => void
  /** Absent on the last page. */
  gotoNextPage?: () => void
  gotoPreviousPage?: () => void
  /** Reads the records of all pages, in their order; for records that come in pages. */
  fetchAll?: () => Promise<readonly Row[]>
  /** Something that the page hands to its cells. */
  context?: unknown
}

export const DataContext = createContext<DataContextValue | null>(null)

/** The records around a component, of the type it knows them to have; null outside a provider. */
export const useDataContext = <Row extends object = object>(): DataContextValue<Row> | null =>
  useContext(DataContext) as DataContextValue<Row> | null

/** The same, for components that also stand where there are no records. */
export const useDataContextOptional = useDataContext
